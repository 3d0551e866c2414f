import type { Minigame } from '../../../contract/minigames';
import { framework } from '../../../plugins/framework';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { removeInfoModal, showInfoModal } from '../../../ui/info_modal';
import { draw, html, type Markup } from '../../../ui/markup';
import { rewardTiles } from '../../../ui/rewards';
import { toggleSection } from '../../../ui/section';
import { markTab } from '../../../ui/tabs';
import type { Table } from '../kind';
import { part, text } from '../texts';
import { bonuses, feedRows, passages, payoutLists } from './guide';

export type GuidePage = 'feed' | 'rewards' | 'how_to';

const drawPayouts = (payouts: ReturnType<typeof payoutLists>[number] = []): Markup =>
  html('minigame_payouts_template', { payouts });

const explained = ({ id }: Minigame): string => `minigame_${id}`;

/** Whether a player has read on this device how a game is played. */
export const isExplained = (game: Minigame): boolean => framework.isFlagSet(explained(game));

/** What has happened in a game, what there is to win, and how it's played. */
export class MinigameGuideView extends QorView {
  override events: Taps<MinigameGuideView> = {
    'click .modal_close_button': 'close',
    'click .tab': 'turn',
    'click .toggle-div': 'fold',
    'change #bb_minigame_card_payout_select': 'chooseWager',
  };

  private table!: Table;
  private page: GuidePage = 'feed';
  private payouts: ReturnType<typeof payoutLists> = [];

  private readonly pages: Record<GuidePage, () => Promise<Markup | undefined>> = {
    feed: async () => {
      const { guide, icon } = this.table.kind;
      const answer = await this.table.ask('do_minigame_feed', { req_id: guide.feed });
      const entries = answer && feedRows(answer);
      return entries && part('minigame_feed_template', { entries, some: entries.length > 0, icon });
    },
    rewards: async () => {
      const { rewards, bonus, guide } = this.table.kind;
      const answer = await this.table.ask(rewards, { req_id: guide.rewards });
      if (!answer) return undefined;
      this.payouts = payoutLists(answer);
      const cleared = bonuses(answer);
      const page = {
        clears: cleared.length > 0,
        bonus: bonus && text(bonus),
        bonuses: cleared.map(({ things, rows }) => ({ rows, tiles: rewardTiles(things) })),
        single_payout_title: answer.single_payout_title,
        by_wager: this.payouts.length > 1,
        payouts: drawPayouts(this.payouts.at(-1)),
      };
      return part('minigame_rewards_template', page);
    },
    how_to: async () => {
      const { how_to, guide } = this.table.kind;
      const answer = await this.table.ask(how_to, { req_id: guide.how_to });
      if (answer) this.framework.setFlag(explained(this.table.game));
      return answer && part('minigame_how_to_template', { passages: passages(answer) });
    },
  };

  override postInit({ table }: { table?: Table } = {}): void {
    if (table) this.table = table;
  }

  override render(page: GuidePage): void {
    const tabs = (Object.keys(this.pages) as GuidePage[]).map((name) => ({ name, title: text(name) }));
    const frame = part('minigame_guide_template', { tabs });
    const box = showInfoModal(
      this.table.game.game_name,
      frame,
      () => this.close(),
      () => this.show(this.page),
    );
    this.setElement(box);
    this.show(page);
  }

  close(): void {
    removeInfoModal();
  }

  turn(_event: Event, { dataset }: HTMLElement): void {
    this.show(dataset.tab as GuidePage);
  }

  fold(_event: Event, heading: HTMLElement): void {
    toggleSection(heading);
  }

  chooseWager(_event: Event, select: HTMLElement): void {
    draw('single_payout_body', drawPayouts(this.payouts[Number((select as HTMLSelectElement).value)]));
  }

  private async show(name: GuidePage): Promise<void> {
    this.page = name;
    markTab(this.el.querySelector(`.show-${name}`));
    const page = await this.pages[name]();
    if (page && name === this.page) draw('minigame_modal_content', page);
  }
}
