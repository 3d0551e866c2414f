import type { ArenaMessage, BoardRow, WarBoard, WarMessage } from '../../../contract/wars';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import type { Words } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId, setText, toggle } from '../../../ui/dom';
import { closeLayer } from '../../../ui/layers';
import { draw, html, type Markup } from '../../../ui/markup';
import type { Count } from '../../../ui/numbers';
import { picture } from '../../../ui/picture';
import { rows } from '../../../ui/rows';
import { markTab } from '../../../ui/tabs';
import { openWholePage } from '../../../ui/whole_page';
import type { BaseWars } from './base_wars';
import { feedRow } from './feed_rows';
import type { BaseText } from './mode';
import { boardPlaces, type Ranked } from './ranks';
import { withTexts } from './region';
import { request } from './request';

const KEEP = { save: 'bb_fw_feed_save', drop: 'bb_fw_feed_drop' };

type Tab = 'feed' | 'leaderboard';

/** The last one is that of the war before. */
export type Board = Tab | 'last_leaderboard';

/** Over the mode: who has attacked the player, and who is ahead. */
export class BaseWarsFeedView extends QorView {
  override events: Taps<BaseWarsFeedView> = {
    'click .fw_list_tab': 'toggleTab',
    'click .bb_fw_profile': 'viewProfile',
    'click .bb_own_profile': 'viewOwnProfile',
    'click .war-save': 'keepTarget',
    'click .war-drop': 'keepTarget',
    'click .bb_fw_feed_attack': 'attackTarget',
    'click #bb_fw_leaderboard_fight': 'close',
  };

  private tab: Tab = 'feed';
  /** Names the war that it was opened for, which may end meanwhile. */
  protected stamp?: Count;

  constructor(protected readonly war: BaseWars) {
    super();
  }

  open(kind: Board): void {
    const { key } = this.war.mode;
    if (!byId(`${key}_feed_container`)) {
      const tabs = (['feed', 'leaderboard'] as const).map((name) => ({ name, label: this.war.text(name) }));
      openWholePage(this, {
        id: `${key}_feed_container`,
        look: 'war',
        back: `${key}_feed_header_back`,
        title: '',
        contents: html('wars_feed_template', withTexts(key, { tabs })),
        reload: () => this.show(this.tab),
      });
    }
    const { current_ts, last_war_ts } = this.war.header;
    this.stamp = kind === 'last_leaderboard' ? last_war_ts : current_ts;
    this.show(kind === 'feed' ? kind : 'leaderboard');
  }

  close(): void {
    closeLayer(`${this.war.mode.key}_feed_container`);
  }

  toggleTab(_event: Event, tab: HTMLElement): void {
    const name = tab.dataset.section as Tab;
    if (name === 'feed' && !this.last && !this.war.fights) this.war.openLock();
    else this.show(name);
  }

  viewProfile(_event: Event, link: HTMLElement): void {
    this.war.openOpponent(link, link.dataset.enid!, this.last);
  }

  viewOwnProfile(): void {
    this.war.openProfile();
  }

  keepTarget(_event: Event, button: HTMLElement): void {
    this.war.saved.toggle(button, button.dataset.enid!);
  }

  attackTarget(_event: Event, button: HTMLElement): void {
    const { enid } = button.dataset;
    this.close();
    this.war.attack(null, enid!);
  }

  private show(tab: Tab): void {
    const { key } = this.war.mode;
    const feed = tab === 'feed';
    this.tab = tab;
    const title = this.last && !feed ? 'last_leaderboard' : tab;
    setText(`${key}_feed_container_title`, this.war.text(title));
    toggle(`${key}_feed_note`, !feed);
    markTab(this.el.querySelector(`[data-section=${tab}]`));
    draw(`${key}_feed_content`, html('wars_feed_page_template', { key, named: this.war.nameOf(this.stamp) }));
    if (feed) this.loadFeed();
    else this.loadBoard();
  }

  private get last(): boolean {
    return this.war.isOver(this.stamp);
  }

  protected async loadFeed(): Promise<void> {
    const { war, stamp, last } = this;
    const { paths, templates, key } = war.mode;
    // Without a war there is nothing to ask for.
    const asking = { req_id: 'BaseWarsFeedView.renderFeed', waits: true };
    const reply = stamp && (await framework.ask(request(paths.feed, stamp), asking));
    if (reply && reply.state !== 'answered') return;
    const messages = listOf<WarMessage | ArenaMessage>(reply ? reply.answer.messages : []);
    for (const { attacker_eu_id, is_saved } of messages) war.saved.mark(attacker_eu_id, is_saved);
    const row = (message: WarMessage): Markup => {
      const keep = !last && war.saved.button(message.attacker_eu_id, KEEP);
      const told = feedRow(message, withTexts(key, {}).game_lang as Words<'wars'>);
      return html(templates.feed_entry, withTexts(key, { ...told, keep }));
    };
    rows(`${key}_feed_rows`, messages, row, { empty: this.nothing('no_feed_activity', 'feed_copy') });
  }

  protected async loadBoard(): Promise<void> {
    const { paths } = this.war.mode;
    const reply = await framework.ask(request(paths.leaderboard), {
      req_id: 'BattleArenaFeedView.renderLeaderboard',
      waits: true,
    });
    if (reply.state === 'answered') this.drawBoard(reply.answer);
  }

  drawBoard({ groups, logged_in_group: own }: WarBoard): void {
    const ranked: (BoardRow & Ranked)[] = boardPlaces(listOf(groups));
    // The own side stands on top, whatever its rank.
    const isOwn = (row?: BoardRow) => own !== undefined && String(row?.eu_id) === String(own.eu_id);
    if (own && !isOwn(ranked[0])) ranked.unshift({ ...own, places: String(own.rank) });
    const board = ranked.map((rank) => ({
      ...rank,
      own: isOwn(rank),
      ribbon: rank.ribbon && picture(`rank_ribbon_${rank.ribbon}`),
    }));
    const nothing = this.nothing('no_leaderboard_activity', 'leaderboard_copy');
    draw(
      `${this.war.mode.key}_feed_rows`,
      board.length > 0 ? html('wars_board_template', { board }) : nothing,
    );
  }

  private nothing(words: BaseText, advice: BaseText): Markup {
    const { war } = this;
    const active = war.fights;
    const page = { words: war.text(words), active, advice: war.text(advice) };
    return html('wars_feed_empty_template', withTexts(war.mode.key, page));
  }
}
