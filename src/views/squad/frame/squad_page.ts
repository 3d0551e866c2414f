import { playerField } from '../../../app/loaded_player';
import type { ActionPath, AnswerTo } from '../../../contract';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { QUIETLY } from '../../../ui/action';
import { html, type Markup } from '../../../ui/markup';
import { showPage } from '../../../ui/page';
import { findView } from '../../../ui/registered';

/** The pages that stand side by side, and what opens them. */
const TABS = {
  invite: 'showInvite',
  referrals: 'showReferrals',
  hired: 'showHired',
  captains: 'showCaptains',
} as const;
type Tab = keyof typeof TABS;

export type SquadTaps = Record<string, (event: Event, control: HTMLElement) => unknown>;

/** What the pages of the squad share. A page adds its taps: `events = { ...squadTaps, 'click .hire': 'hire' }`. */
export const squadTaps: SquadTaps = {
  'click .squad-tab': (_event, { dataset }) => findView('clan_view')[TABS[dataset.tab as Tab]](),
};

export abstract class SquadPage<Path extends ActionPath> extends QorView {
  override events = squadTaps;

  /** The request that brings the page. */
  protected abstract readonly source: Path;

  /** Puts the page into the squad's frame. Newcomers see no tab as the one that they are on. */
  protected showInSquad(content: Markup, tab: Tab | false): void {
    const tabs = (Object.keys(TABS) as Tab[])
      .filter((name) => name !== 'referrals' || playerField('admin'))
      .map((name) => ({ name, label: QorLanguage.fetch(`clan.${name}`), selected: name === tab }));
    showPage(this, QorLanguage.fetch('header.clan'), html('clan_view_template', { content, tabs }));
  }

  /** Asks again once the squad has changed, if the player still looks at the page. */
  refresh = async (): Promise<void> => {
    const reply = await this.framework.ask(this.source, QUIETLY);
    if (reply.state === 'answered' && this.el.isConnected) this.renew(reply.answer);
  };

  protected renew(answer: AnswerTo<Path>): void {
    this.render(answer);
  }
}
