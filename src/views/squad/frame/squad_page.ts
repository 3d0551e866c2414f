import { loadedPlayer } from '../../../app/loaded_player';
import { isBuilt, openScreen } from '../../../app/open_screen';
import type { ScreenName } from '../../../app/screens';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { html, type Markup } from '../../../ui/markup';
import { showPage } from '../../../ui/page';

/** The pages that stand side by side. */
const TABS = {
  invite: 'squad_view',
  referrals: 'referrals_view',
  hired: 'hired_squad_view',
  captains: 'captains_view',
} satisfies Record<string, ScreenName>;
type Tab = keyof typeof TABS;

const openTab = (_event: Event, { dataset }: HTMLElement): void => {
  openScreen(TABS[dataset.tab as Tab]);
};

/** What the pages of the squad share. A page adds its taps: `events = { ...squadTaps, 'click .hire': 'hire' }`. */
export const squadTaps = { 'click .squad-tab': openTab };

export abstract class SquadPage extends QorView {
  override events: QorView['events'] = squadTaps;

  /** The request that brings the page. */
  protected abstract readonly source: string;

  /** Puts the page into the squad's frame. Newcomers see no tab as the one that they are on. */
  protected showInSquad(content: Markup, tab: Tab | false): void {
    const player = loadedPlayer();
    const tabs = (Object.keys(TABS) as Tab[])
      .filter((name) => isBuilt(TABS[name]) && (name !== 'referrals' || (player && player.get('admin'))))
      .map((name) => ({ name, label: QorLanguage.fetch(`clan.${name}`), selected: name === tab }));
    showPage(this, QorLanguage.fetch('header.clan'), html('clan_view_template', { content, tabs }));
  }

  /** Asks again once the squad has changed, if the player still looks at the page. */
  refresh = async (): Promise<void> => {
    const reply = await this.framework.ask(this.source, { ignore_lock: true, suppress_load_fn: true });
    if (reply.state === 'answered' && this.el.isConnected) this.renew(reply.answer);
  };

  protected renew(answer: object): void {
    this.render(answer);
  }
}
