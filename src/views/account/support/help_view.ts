import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { type Article, articleList, HelpDeskView } from './help_desk_view';

interface HelpAnswer {
  /** The name of the category that the articles are from. */
  category?: string;
  articles?: Article[];
  menu_items?: { id: string; icon: string; name: string }[];
}

/** The style sheet holds only icons that the code names. */
const ICONS = ['icon-shambling-zombie', 'icon-crossed-swords', 'icon-three-friends', 'icon-wooden-crate'];

const iconOf = (name: string): string => ICONS.find((icon) => icon === `icon-${name}`) ?? 'icon-info';

/** How the game works, article by article. */
export class HelpView extends HelpDeskView {
  override events: Taps<HelpView> = {
    'click .support-close': 'leave',
    'click #help_back_arrow': 'loadMenu',
    'click .help-menu-button': 'loadCategory',
  };

  protected readonly context = 'help_view';

  override render({ category, articles, menu_items = [] }: HelpAnswer): void {
    const help = QorLanguage.fetch('header.help');
    if (category) {
      this.turnPage(`${category} ${help}`, articleList(articles), true);
      return;
    }
    const items = menu_items.map((item) => ({ ...item, icon: iconOf(item.icon) }));
    this.turnPage(help, html('kayako_help_template', { menu_items: items }));
  }

  loadMenu(): void {
    this.load('load_kayako_help', 'HelpView.loadMenu');
  }

  loadCategory(_event: Event, button: HTMLElement): void {
    this.load(path('load_kayako_help', button.dataset.category ?? ''), 'HelpView.toggleCategory');
  }

  private async load(request: string, req_id: string): Promise<void> {
    const answer = await this.ask<HelpAnswer>(request, req_id);
    if (answer) this.render(answer);
  }
}
