import { openArming } from '../../../app/arming';
import { openScreen } from '../../../app/open_screen';
import { openProfile } from '../../../app/profiles';
import { openWaitingReward } from '../../../app/waiting_reward';
import type { Answer } from '../../../framework/types';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { isRecord } from '../../../plugins/record';
import { byId } from '../../../ui/dom';
import { html, type Markup } from '../../../ui/markup';
import { scrollPageUp, showPage } from '../../../ui/page';
import { findView } from '../../../ui/registered';
import { resultBox } from '../../../ui/result_box';
import { type HomeResponse, homeResult, type Tab, tabRow } from './news';

const LISTS = {
  social: 'social_feed_view',
  activity: 'game_activity_view',
  news: 'game_news_view',
} as const;

/** The frame around everything that there is to hear: of allies, of one's own fate, and of the game. */
export class NewsView extends QorView {
  override events: Taps<NewsView> = {
    'click #news_social_tab': 'loadSocial',
    'click #news_activity_tab': 'loadActivity',
    'click #news_news_tab': 'loadNews',
    'click .news-result-action': 'followResult',
    'click .news-result-close': 'closeResult',
  };

  override render(answer: Answer): void {
    if (answer.social) this.show('social', answer);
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

  showActivity(answer: Answer): void {
    this.show('activity', answer, isRecord(answer.response) ? this.result(answer.response) : undefined);
  }

  showNews(answer: Answer): void {
    this.show('news', answer);
  }

  followResult(_event: Event, { id, dataset }: HTMLElement): void {
    if (dataset.state === 'arm') openArming();
    else if (dataset.state === 'squad') openScreen('squad_view');
    else if (dataset.state === 'view-profile')
      openProfile(id.split('_')[1], { req_id: 'NewsView.viewProfile' });
  }

  closeResult(): void {
    byId('news_response')?.replaceChildren();
  }

  private show(tab: Tab, answer: Answer, result?: Markup): void {
    scrollPageUp();
    const tabs = tabRow(tab, answer.notifications ?? {}, QorLanguage.getDictionary('news'));
    showPage(this, QorLanguage.fetch('header.news'), html('news_template', { tabs, result }));
    findView(LISTS[tab]).render(answer);
  }

  private result(response: HomeResponse): Markup {
    const { action } = response;
    const footer = html('home_response_template', QorLanguage.extend('news', { action }));
    return resultBox({ ...homeResult(response, QorLanguage.getDictionary('news')), footer });
  }
}
