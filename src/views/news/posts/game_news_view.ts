import type { Posts } from '../../../contract/news';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { cleanStaffText, draw, html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { rows } from '../../../ui/rows';
import { ageOf, markSeen } from '../seen';
import { linkify } from './linkify';

const FILTERS = {
  all_news: 'load_all_news/',
  mobile_news: 'load_mobile_news/',
  game_news: 'load_game_news/',
} as const;
type Filter = keyof typeof FILTERS;

/** What the makers of the game have to tell. */
export class GameNewsView extends QorView {
  override render(answer: Posts): void {
    markSeen('updates', 'GameNewsView.render');
    draw('activity_collection', html('game_news_template'));
    this.setElement('#game_news');
    const names = QorLanguage.getDictionary('filter_game_news');
    findView('filter_view', {
      view_name: 'game_news',
      filter_div: 'game_news_filter_container',
      filter_item_list: (Object.keys(FILTERS) as Filter[]).map((key) => ({
        key,
        name: names[`${key}_title`],
      })),
      callback: (key: Filter) => this.renderFilter(key),
    }).render();
    this.renderNews(answer);
  }

  async renderFilter(key: Filter): Promise<void> {
    const reply = await this.framework.ask(FILTERS[key], {
      req_id: 'GameNewsView.renderFilter',
      waits: true,
    });
    if (reply.state === 'answered') this.renderNews(reply.answer);
  }

  renderNews({ posts }: Posts): void {
    const empty = html('game_news_empty_template', QorLanguage.extend('news', {}));
    rows(
      'game_news_posts',
      posts,
      ({ title, msg, ts }) =>
        html('game_news_item_template', {
          title: title && cleanStaffText(title),
          words: linkify(msg),
          age: ageOf(ts),
        }),
      { empty },
    );
  }
}
