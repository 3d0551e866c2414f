import type { AnswerTo } from '../../../contract';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { draw, html, htmlWith } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { toggleSection } from '../../../ui/section';
import { isWebAddress } from '../../../ui/web_address';
import { openWholePage } from '../../../ui/whole_page';

const TABS = ['tutorial', 'rules', 'about'] as const;
type Tab = (typeof TABS)[number];

const part = htmlWith('battle_royale_event_info');

/** How the mode works, in the server's own words. Each tab is asked for once. */
export class BattleRoyaleEventInfoView extends QorView {
  override events: Taps<BattleRoyaleEventInfoView> = {
    'click .br-info-tab': 'loadPanel',
    'click .br-info-header': 'toggleInfo',
  };

  private tab: Tab = 'tutorial';
  private readonly contents: Partial<Record<Tab, AnswerTo<'get_event_info'>>> = {};

  override render(): void {
    openWholePage(this, {
      id: 'battle_royale_event_info_wrapper',
      title: QorLanguage.fetch('header.event_info'),
      contents: html('br_event_info_view_template'),
      context: 'battle_royale_event_info_view',
      reload: () => this.loadPanel(),
    });
    this.loadPanel();
  }

  async loadPanel(_event?: Event, button?: HTMLElement): Promise<void> {
    if (button) this.tab = button.getAttribute('name') as Tab;
    const { tab } = this;
    this.renderTabs();
    if (!this.contents[tab]) {
      const reply = await this.framework.ask(path('get_event_info', tab), {
        req_id: 'BattleRoyaleEventInfoView.renderTutorial',
        waits: true,
      });
      if (reply.state !== 'answered') {
        this.framework.err(`BattleRoyaleEventInfo :: Failed to fetch ${tab} info`);
        return;
      }
      this.contents[tab] = reply.answer;
    }
    if (tab === this.tab) this.renderPanel();
  }

  toggleInfo(_event: Event, heading: HTMLElement): void {
    toggleSection(heading);
    heading.querySelector('span')?.classList.toggle('faq-highlight', heading.ariaExpanded === 'true');
  }

  private renderTabs(): void {
    const titles = QorLanguage.getDictionary('battle_royale_event_info');
    const tabs = TABS.map((name) => ({ name, title: titles[`${name}_tab`], selected: name === this.tab }));
    draw('br_event_info_tabs', html('br_event_info_tabs_template', { tabs }));
  }

  private renderPanel(): void {
    const { tab } = this;
    const { tutorial_video } = this.framework.config('battle_royale_config') || {};
    const video = tab === 'tutorial' && isWebAddress(tutorial_video) && tutorial_video;
    const template = tab === 'rules' ? 'br_event_info_table_template' : 'br_event_info_list_template';
    draw('br_event_info_content', part(template, { ...this.contents[tab], video }));
  }
}
