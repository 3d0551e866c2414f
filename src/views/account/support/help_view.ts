/*
 * Shows the help menu, or the articles of one category, in the shared modal. `loadMenu` and
 * `loadCategory` ask the same action without and with a category, and `render` tells the answers
 * apart by their `category`. Where no answer comes, the page stays as it was.
 */
import type { Help } from '../../../contract/account';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { closeOnBack } from '../../../ui/layers';
import { html } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { articleList, HelpDeskView } from './help_desk_view';

/** The style sheet holds only icons that the code names. */
const ICONS = ['icon-shambling-zombie', 'icon-crossed-swords', 'icon-three-friends', 'icon-wooden-crate'];

/**
 * 'wooden-crate' gives `icon-wooden-crate`; a name that isn't in the list gives `icon-info`.
 */
const iconOf = (name: string): string => ICONS.find((icon) => icon === `icon-${name}`) ?? 'icon-info';

/** How the game works, article by article. */
export class HelpView extends HelpDeskView {
  override events: Taps<HelpView> = {
    'click .support-close': 'leave',
    'click #help_back_arrow': 'loadMenu',
    'click .help-menu-button': 'loadCategory',
  };

  protected readonly context = 'help_view';

  override render(answer: Help): void {
    const help = QorLanguage.fetch('header.help');
    if (answer.category) {
      this.turnPage(`${answer.category} ${help}`, articleList(answer.articles), true);
      // The arrow is looked up after `turnPage`, since it belongs to the page just drawn, and is
      // given the menu as its way back.
      closeOnBack(byId('help_back_arrow'), () => this.loadMenu());
      return;
    }
    const items = listOf(answer.menu_items).map((item) => ({ ...item, icon: iconOf(item.icon) }));
    this.turnPage(help, html('kayako_help_template', { menu_items: items }));
  }

  async loadMenu(): Promise<void> {
    const answer = await this.ask('load_kayako_help', 'HelpView.loadMenu');
    if (answer) this.render(answer);
  }

  async loadCategory(_event: Event, button: HTMLElement): Promise<void> {
    const request = path('load_kayako_help', button.dataset.category!);
    const answer = await this.ask(request, 'HelpView.toggleCategory');
    if (answer) this.render(answer);
  }
}
