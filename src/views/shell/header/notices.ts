import { openFactionQuests } from '../../../app/factions';
import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import { hide, setText } from '../../../ui/dom';

/** In milliseconds. */
const MATCH_WAITS = 20_000;

/** A match that the player has joined begins while they are elsewhere. Whatever is open there, it takes its tap. */
export function flashBattleRoyaleNotif(): void {
  for (const part of ['title', 'desc'] as const) {
    const text = QorLanguage.fetch(`battle_royale_notifs.game_starting_${part}`);
    setText(`battle_royale_header_notif_${part}`, text);
  }
  const strip = document.querySelector<HTMLElement>('.battle-royale-header-notif')!;
  const hide = () => strip.classList.remove('show');
  strip.classList.add('show');
  strip.onclick = () => {
    hide();
    openScreen('battle_royale_view');
  };
  setTimeout(hide, MATCH_WAITS);
}

function openSupportMessages(): void {
  hide('support_pm_icon');
  openScreen('msg_view', { data: { tab: 'admin' } });
}

/** What hangs below the header: a letter, and strips that come for a moment. */
export const noticeTaps = {
  'click #support_pm_icon': openSupportMessages,
  'click .faction-quest-progress-header': (_event: Event, strip: HTMLElement) => {
    strip.classList.remove('show');
    openFactionQuests();
  },
};
