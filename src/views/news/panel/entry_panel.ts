import type { TextOf, Words } from '../../../plugins/qor_language';
import { integer } from '../../../ui/numbers';

/** What a panel is about: an entry of the game history, a player in the feed, or the whole history. */
export interface NewsPanelOptions {
  /** The action of the main button. */
  button_class?: string;
  /** Its parts, separated by "_", carry what the action needs. For the history it is also the row's id. */
  button_id?: string;
  /** The kind and the time key by which the server knows an entry of the history. */
  action_type?: string;
  ts?: string | number;
  type?: 'history' | 'social';
  /** Whose profile the panel offers besides. */
  u_id?: string | number;
  /** Whom an attack would be on. */
  tu_id?: string | number;
  is_own?: boolean;
  disabled?: boolean;
  clear_all?: boolean;
}

type Texts = Words<'news'>;

/** The names of the main button's texts, by its action. */
const LABELS: Record<string, TextOf<'news'> | undefined> = {
  'view-profile-action': 'profile_button',
  'user-profile-action': 'profile_button',
  'request-boost-action': 'boost_button',
  'boost-action': 'use_attack_boost',
  'contract-help-action': 'contract_button',
  'attack-user-action': 'attack_button',
  'quest-help-action': 'job_button',
  'punch-help-action': 'punch_button',
  'attack-help-action': 'help_attack_button',
  'clear-all-action': 'clear_all_button',
};
const BOOSTS: Record<string, TextOf<'news'> | undefined> = {
  energy_boosts_send: 'use_energy_boost',
  stamina_boosts_send: 'use_stamina_boost',
};

/** The buttons of a panel. An entry that nothing can be done about has no main button. */
export function entryPanel(options: NewsPanelOptions, texts: Texts) {
  const { button_class = '', button_id, action_type = '', type, is_own, disabled, clear_all } = options;
  const boost = button_class === 'boost-action' && BOOSTS[action_type];
  const text = boost || LABELS[button_class];
  const label = text && texts[text];
  const leadsToProfile = button_class.endsWith('-profile-action');
  return {
    disabled,
    main: !is_own && label ? { id: button_id, button_class, label, leadsToProfile } : undefined,
    profile: !is_own && !leadsToProfile && integer(options.u_id) ? { u_id: options.u_id } : undefined,
    // The server knows an entry by its time.
    can_delete: type === 'history' && !clear_all && options.ts !== undefined,
  };
}
