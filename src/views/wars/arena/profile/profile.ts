import type { ArenaProfile } from '../../../../contract/wars';
import { QorLanguage, type TextOf } from '../../../../plugins/qor_language';
import { act } from '../../../../ui/action';
import type { Card, CardKind } from '../../../../ui/card_kind';
import { html } from '../../../../ui/markup';
import { trueLike } from '../../../../ui/outcome';
import { toast } from '../../../../ui/toast';
import { withTexts } from '../../base/region';
import type { BattleArena } from '../battle_arena';
import { profilePage } from './profile_page';

const KEEP = {
  id: 'ba_profile_save_target_btn',
  save: 'ba_profile_save_target',
  drop: 'ba_profile_drop_target',
  whole: true,
} as const;

interface Profile {
  war: BattleArena;
  profile: ArenaProfile;
}

/** A competitor, or the player as one. */
export const arena_profile: CardKind<Profile> = {
  draw({ data: { war, profile } }) {
    const { eu_id, saved } = profile;
    if (eu_id) war.saved.mark(eu_id, saved);
    const page = profilePage(profile);
    const named = <T extends { label: TextOf<'battle_arena'> }>(lines: T[]) =>
      lines.map((line) => ({ ...line, label: QorLanguage.fetch(`battle_arena.${line.label}`) }));
    const lines = {
      perks: named(page.perks),
      totals: named(page.totals),
      strengths: named(page.strengths),
      has_perks: page.perks.length > 0,
      has_totals: page.totals.length > 0,
      has_strengths: page.strengths.length > 0,
      keep: page.own || !eu_id || !war.fights ? '' : war.saved.button(eu_id, KEEP),
    };
    return html('battle_arena_user_profile_template', withTexts('battle_arena', { ...page, ...lines }));
  },
  taps: {
    'click .war-save': keepTarget,
    'click .war-drop': keepTarget,
    'click #identity_toggle': (_card, knob) => toggleIdentity(knob),
  },
};

function keepTarget({ data }: Card<Profile>, button: HTMLElement): void {
  data.war.saved.toggle(button, button.dataset.enid!);
}

/** Shows the player's real name to the others, or hides it again. */
async function toggleIdentity(knob: HTMLElement): Promise<void> {
  const toggled = await act(knob, 'toggle_battle_arena_identity/', {
    success: ['txn', trueLike],
    req_id: 'BattleArenaProfile.toggleIdentity',
  });
  if (toggled?.success) knob.ariaChecked = String(trueLike(toggled.answer.hidden));
  else if (toggled) toast.outcome(toggled, QorLanguage.fetch('battle_arena.unable_to_reveal'));
}
