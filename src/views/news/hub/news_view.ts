import { openScreen } from '../../../app/open_screen';
import { openProfile } from '../../../app/profiles';
import { openWaitingReward } from '../../../app/waiting_reward';
import type { Feed, History, NewsResult, Posts } from '../../../contract/news';
import { some } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { html, type Markup } from '../../../ui/markup';
import { scrollPageUp, showPage } from '../../../ui/page';
import { findView, standingView } from '../../../ui/registered';
import { resultBox } from '../../../ui/result_box';
import { homeResult, type Tab, tabRow } from './news';

/** The frame around everything that there is to hear: of allies, of one's own fate, and of the game. */
export class NewsView extends QorView {
  override events: Taps<NewsView> = {
    'click #news_social_tab': 'loadSocial',
    'click #news_activity_tab': 'loadActivity',
    'click #news_news_tab': 'loadNews',
    'click .news-result-action': 'followResult',
    'click .news-result-close': 'closeResult',
  };

  override render(answer: Feed | History): void {
    if ('social' in answer) this.showSocial(answer);
    else this.showActivity(answer);
    openWaitingReward(answer);
  }

  loadSocial(): Promise<boolean> {
    return openScreen('news_view', { req_id: 'NewsView.loadSocial' });
  }

  loadActivity(): Promise<boolean> {
    return openScreen('game_activity_view', { req_id: 'NewsView.loadActivity' });
  }

  loadNews(): Promise<boolean> {
    return openScreen('game_news_view', { req_id: 'NewsView.loadNews' });
  }

  showActivity(answer: History): void {
    const response = some(answer.response);
    this.showFrame('activity', answer, response && this.result(response));
    findView('game_activity_view').render(answer);
  }

  showNews(answer: Posts): void {
    this.showFrame('news', answer);
    findView('game_news_view').render(answer);
  }

  followResult(_event: Event, { id, dataset }: HTMLElement): void {
    if (dataset.state === 'arm') openScreen('arming_view');
    else if (dataset.state === 'squad') openScreen('squad_view');
    else if (dataset.state === 'view-profile')
      openProfile(id.split('_')[1], { req_id: 'NewsView.viewProfile' });
  }

  closeResult(): void {
    byId('news_response')?.replaceChildren();
  }

  private showSocial(answer: Feed): void {
    this.showFrame('social', answer);
    findView('social_feed_view').render(answer);
  }

  private showFrame(tab: Tab, { notifications = {} }: Feed | History | Posts, result?: Markup): void {
    // What it tells belongs to the tab before.
    const favour = standingView('news_panel_view');
    if (favour) favour.close();
    scrollPageUp();
    const tabs = tabRow(tab, notifications, QorLanguage.getDictionary('news'));
    showPage(this, QorLanguage.fetch('header.news'), html('news_template', { tabs, result }));
  }

  private result(response: NewsResult): Markup {
    const { action } = response;
    const footer = html('home_response_template', QorLanguage.extend('news', { action }));
    return resultBox({ ...homeResult(response, QorLanguage.getDictionary('news')), footer });
  }
}
