import type { Taps } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { html } from '../../../ui/markup';
import { scrollPageTo } from '../../../ui/page';
import { type ChoiceListener, DropDown } from './drop_down';

interface MultiDropdownEntry {
  key: string | number;
  name: string;
  default_selection?: boolean;
  /** The category's choice. */
  active?: boolean;
}

interface MultiDropdownCategory {
  key: string;
  name: string;
  /** Stands over its options. */
  header_title: string;
  data?: MultiDropdownEntry[];
}

interface MultiDropdownOptions extends ChoiceListener<MultiDropdownCategory[]> {
  /** A title at the left of the bar. */
  view_name?: string;
  /** The id of the element that the bar is put into. */
  multi_dropdown_div?: string;
  multi_dropdown_content?: MultiDropdownCategory[];
}

/** A bar of several categories with one choice each. Screens extend it with their own. */
export class MultiDropdownView extends DropDown<MultiDropdownCategory[]> {
  override events: Taps<MultiDropdownView> = {
    'click .dropdown-item': 'openDropdown',
    'click .dropdown-option': 'setActive',
    'click #dropdown_contianer': 'leave',
    'keydown #dropdown_contianer': 'moveByKey',
  };
  protected override readonly bar = 'multi_dropdown_header';
  protected override readonly layer = 'dropdown_contianer';

  private title?: string;
  protected multi_dropdown_content: MultiDropdownCategory[] = [];

  override postInit(options: MultiDropdownOptions = {}): void {
    this.listener = options;
    this.place = options.multi_dropdown_div ?? '';
    this.title = options.view_name;
    this.multi_dropdown_content = (options.multi_dropdown_content ?? []).map(({ data, ...category }) => {
      const chosen = data?.find((entry) => entry.default_selection === true) ?? data?.[0];
      return { ...category, data: data?.map((entry) => ({ ...entry, active: entry === chosen })) };
    });
  }

  /** The first category stands at the right. */
  override render(): void {
    const categories = this.multi_dropdown_content.map(({ key, name }) => ({ key, name })).reverse();
    this.drawBar(html('multi_dropdown_header_template', { view_name: this.title, categories }));
  }

  openDropdown(_event: Event, item: HTMLElement): void {
    const category = this.multi_dropdown_content.find(({ key }) => key === item.dataset.key);
    const container = byId('game_container');
    const bar = byId(this.bar);
    if (!category || !container || !bar) return;
    if (this.opener) this.close();
    scrollPageTo(bar, 10);
    const { left, width } = item.getBoundingClientRect();
    const game = container.getBoundingClientRect();
    const place = {
      top: bar.getBoundingClientRect().bottom - game.top,
      arrow_offset: left + width / 2 - game.left,
    };
    this.openList(item, html('multi_dropdown_content_template', { ...category, ...place }));
  }

  setActive(_event: Event, row: HTMLElement): false {
    const category = this.multi_dropdown_content.find(({ key }) => key === this.opener?.dataset.key);
    for (const entry of category?.data ?? []) entry.active = String(entry.key) === row.dataset.key;
    this.report(this.multi_dropdown_content);
    this.close();
    return false;
  }

  /** The list's layer lies over the bar too: a tap on another category goes there. */
  leave(event: MouseEvent): void {
    const { opener } = this;
    const below = document
      .elementsFromPoint(event.clientX, event.clientY)
      .map((element) => element.closest<HTMLElement>('.dropdown-item'))
      .find(Boolean);
    this.close();
    if (below && below !== opener) this.openDropdown(event, below);
  }
}
