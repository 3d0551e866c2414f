import type { UserFields } from '../../../app/models/user_fields';
import type { NetworkKey } from '../../../framework/types';
import { QorLanguage, type Token } from '../../../plugins/qor_language';
import { byId, setFittedText, toggle } from '../../../ui/dom';

type Player = Partial<UserFields>;

/** What the header asks of the player in one line. Its class says what a tap on it does. */
interface Warning {
  applies(player: Player, network: NetworkKey | false): boolean;
  text: Token;
  tap: string;
  look?: 'blue' | 'sent';
}

/** The most urgent first: only one is shown. */
const warnings: Warning[] = [
  {
    applies: ({ upgrade_pending }) => upgrade_pending === true,
    text: 'header.upgrade_avail',
    tap: 'header_upgrade_warning',
  },
  {
    applies: ({ render_nps }) => Boolean(render_nps),
    text: 'header.nps_banner',
    tap: 'header_nps_warning_warning',
    look: 'blue',
  },
  {
    applies: ({ warning_message }) => Boolean(warning_message),
    text: 'header.warning_banner',
    tap: 'header_warning_message',
  },
  {
    applies: ({ has_email }, network) => has_email === false && network !== 'fb',
    text: 'header.connect_prompt',
    tap: 'header_unsecured_acct_warning',
  },
  {
    applies: ({ tp_pending }) => tp_pending === true,
    text: 'header.link_sent',
    tap: 'header_unsecured_acct_warning',
    look: 'sent',
  },
];

/** Beginners have enough to look at. */
const FROM_LEVEL = 11;

export function warningFor(player: Player, network: NetworkKey | false): Warning | undefined {
  if ((player.lvl ?? 0) < FROM_LEVEL) return undefined;
  return warnings.find(({ applies }) => applies(player, network));
}

export function drawWarning(warning: Warning | false | undefined): void {
  const row = byId('header_warning');
  if (!row) return;
  row.hidden = !warning;
  if (!warning) return;
  const { text, tap, look = '' } = warning;
  row.className = `button ${tap} ${look}`;
  setFittedText('header_warning_text', QorLanguage.fetch(text));
  toggle('header_nps_icon', look === 'blue');
  toggle('header_warning_icon', look !== 'blue');
}
