import { framework } from '../../../plugins/framework';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { removeInfoModal, showInfoModal } from '../../../ui/info_modal';
import { draw, html, type Markup } from '../../../ui/markup';
import { rewardTiles } from '../../../ui/rewards';
import { toggleSection } from '../../../ui/section';
import { markTab } from '../../../ui/tabs';
import type { GameKind, Table } from '../kind';
import type { Minigame } from '../minigame';
import { text, texts } from '../texts';
import {
  bonuses,
  type FeedAnswer,
  feedRows,
  type HelpAnswer,
  type PayoutAnswer,
  passages,
  payoutLists,
} from './guide';

export type GuidePage = 'feed' | 'rewards' | 'how_to';

interface Page {
  request(kind: GameKind): string;
  // biome-ignore lint/suspicious/noExplicitAny: each page names its own answer
  draw(answer: any, kind: GameKind): Markup;
}

const pages: Record<GuidePage, Page> = {
  feed: {
    request: () => 'do_minigame_feed',
    draw(answer: FeedAnswer, { icon }) {
      const entries = feedRows(answer);
      return html('minigame_feed_template', texts({ entries, some: entries.length > 0, icon }));
    },
  },
  rewards: {
    request: ({ rewards }) => rewards,
    draw(answer: PayoutAnswer, { bonus }) {
      const lists = payoutLists(answer);
      return html(
        'minigame_rewards_template',
        texts({
          bonus: bonus && text(bonus),
          bonuses: bonuses(answer).map(({ things, rows }) => ({ rows, tiles: rewardTiles(things) })),
          by_wager: lists.length > 1,
          payouts: drawPayouts(lists.at(-1)),
        }),
      );
    },
  },
  how_to: {
    request: ({ how_to }) => how_to,
    draw: (answer: HelpAnswer) => html('minigame_how_to_template', texts({ passages: passages(answer) })),
  },
};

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

  override postInit({ table }: { table?: Table } = {}): void {
    if (table) this.table = table;
  }

  override render(page: GuidePage): void {
    const tabs = (Object.keys(pages) as GuidePage[]).map((name) => ({ name, title: text(name) }));
    const frame = html('minigame_guide_template', texts({ tabs }));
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
    const { table } = this;
    const { request, draw: page } = pages[name];
    const answer = await table.ask<PayoutAnswer>(request(table.kind));
    if (!answer || name !== this.page) return;
    if (name === 'rewards') this.payouts = payoutLists(answer);
    draw('minigame_modal_content', page(answer, table.kind));
    if (name === 'how_to') this.framework.setFlag(explained(table.game));
  }
}
