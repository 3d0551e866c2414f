import { fight } from '../../../app/fights';
import { openProfile } from '../../../app/profiles';
import type { ActionPath } from '../../../contract';
import { QorLanguage, type Token } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { byId } from '../../../ui/dom';
import { type Favour, type FavourResult, showFavour } from '../../../ui/favour_result';
import { html, textOf } from '../../../ui/markup';
import { notRefused, trueLike } from '../../../ui/outcome';
import { BottomPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { type ResultRow, resultBox } from '../../../ui/result_box';
import { removeRow } from '../../../ui/rows';
import { toast } from '../../../ui/toast';
import { entryPanel, type NewsPanelOptions } from './entry_panel';
import { pointOutName } from './point_out_name';

/** What a favour has brought about, where the server has no words for it. */
const BROUGHT: { [Kind in Favour]?: Token } = {
  attack_boost: 'social.adrenaline',
  gift: 'gifts.gift_sent',
};

/** How long a result stays that nobody taps away. */
const SHOWN = 4000;

/** The part of an id that follows so many "_". */
const part = (id: string | undefined, index: number): string => id?.split('_')[index] ?? '';

/** What can be done about an entry of the news, and how a favour went. */
export class NewsPanelView extends BottomPanel {
  override events: Taps<NewsPanelView> = {
    'click .view-profile-action': 'viewProfile',
    'click .user-profile-action': 'userProfile',
    'click .request-boost-action': 'openBoosts',
    'click .boost-action': 'useBoosts',
    'click .contract-help-action': 'contractHelp',
    'click .attack-user-action': 'attackPlayer',
    'click .attack-help-action': 'attackHelp',
    'click .quest-help-action': 'questHelp',
    'click .punch-help-action': 'punchHelp',
    'click .delete-news-action': 'deletePost',
    'click .clear-all-action': 'clearAllHistory',
    'click .close-news-action': 'close',
  };

  private entry: NewsPanelOptions = {};

  override postInit(options: NewsPanelOptions & { parent_view?: BottomPanel['parent_view'] } = {}): void {
    const { parent_view, ...entry } = options;
    super.postInit({ parent_view });
    this.entry = entry;
  }

  override render(): void {
    const panel = entryPanel(this.entry, QorLanguage.getDictionary('news'));
    this.slideIn(html('news_panel_template', QorLanguage.extend('news', panel)));
  }

  renderSuccess(kind: Favour, result: FavourResult = {}): void {
    const { xp, cash } = result.response ?? {};
    const rows: (ResultRow | false)[] = [
      Boolean(cash) && { icon: 'currency-cash', text: `+$${cash}`, look: 'gained' },
      Boolean(xp) && { icon: 'currency-xp', text: String(xp), look: 'gained' },
    ];
    this.tell('news_panel_success', result, {
      color: 'green',
      rows: kind === 'quest' ? rows.filter((row) => row !== false) : [],
      otherwise: QorLanguage.fetch(BROUGHT[kind] ?? 'news.helped'),
    });
  }

  renderFailure(_kind: Favour, result: FavourResult = {}): void {
    this.tell('news_panel_failure', result, { color: 'red', otherwise: QorLanguage.fetch('news.refused') });
  }

  viewProfile(_event: Event, { id }: HTMLElement): void {
    this.close();
    openProfile(part(id, 1), { req_id: 'NewsPanelView.viewProfile' });
  }

  userProfile(): void {
    this.close();
    openProfile(undefined);
  }

  openBoosts(): void {
    this.close();
    findView('boost_view').render();
  }

  useBoosts(): void {
    this.close();
    findView('boost_view').render('use');
  }

  contractHelp(_event: Event, { id }: HTMLElement): void {
    this.help('contract', path('do_contract_help', part(id, 1)));
  }

  questHelp(_event: Event, { id }: HTMLElement): void {
    this.help('quest', path('do_quest_help', part(id, 1), part(id, 2), 1));
  }

  punchHelp(_event: Event, { id }: HTMLElement): void {
    this.help('punch', path('do_punch_help', part(id, 1), part(id, 2)));
  }

  attackPlayer(): void {
    this.attack(this.entry.tu_id, 'attackPlayer');
  }

  attackHelp(_event: Event, { id }: HTMLElement): void {
    this.attack(part(id, 1), 'attackHelp');
  }

  async deletePost(): Promise<void> {
    const { action_type = '', ts = '', button_id = '' } = this.entry;
    this.close();
    const request = path('delete_history_message', 'log', action_type, ts);
    if (await this.clear(request, 'deletePost')) removeRow(button_id);
  }

  async clearAllHistory(): Promise<void> {
    this.close();
    if (!(await this.clear('delete_all_history_messages/', 'clearAllHistory'))) return;
    for (const row of byId('game_activity_list')?.querySelectorAll('.activity-row') ?? []) removeRow(row);
  }

  private tell(
    id: string,
    { response = {}, alias = '' }: FavourResult,
    { otherwise, ...look }: { color: string; rows?: ResultRow[]; otherwise: string },
  ): void {
    const footer = html('news_result_footer_template', QorLanguage.extend('social', {}));
    const msg = response.msg?.replace(/&nbsp;/gi, '') || otherwise;
    const shown = this.slideIn(
      html('news_result_template', { id, box: resultBox({ ...look, msg, footer }) }),
    );
    const words = this.el.querySelector('.result-words');
    if (!shown || !words) return;
    pointOutName(words, textOf(alias));
    setTimeout(() => {
      if (words.isConnected) this.close();
    }, SHOWN);
  }

  /** The panel is gone when the answer comes. */
  private async help(
    kind: Favour,
    request: ActionPath<'do_contract_help' | 'do_quest_help' | 'do_punch_help'>,
  ): Promise<void> {
    this.close();
    const helped = await act(null, request, {
      success: ['response.txn', trueLike],
      req_id: `NewsPanelView.${kind}Help`,
      waits: true,
    });
    if (helped) showFavour(kind, helped);
  }

  private attack(id: string | number | undefined, name: string): void {
    this.close();
    if (id) fight(null, { id }, { req_id: `NewsPanelView.${name}`, from: 'news' });
  }

  private async clear(
    request: ActionPath<'delete_history_message' | 'delete_all_history_messages'>,
    name: string,
  ): Promise<boolean> {
    const cleared = await act(null, request, {
      success: ['txn', notRefused],
      req_id: `NewsPanelView.${name}`,
      waits: true,
    });
    if (cleared?.success === false) toast.outcome(cleared, QorLanguage.fetch('news.refused'));
    return cleared?.success === true;
  }
}
