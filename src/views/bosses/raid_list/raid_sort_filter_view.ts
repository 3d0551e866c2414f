import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { MultiDropdownView } from '../../shell/filters/multi_dropdown_view';
import { type RaidChoice, SORTS } from './raid_order';

const SORT = 'helper_raid_sort_value';
const DIRECTION = 'helper_raid_sort_direction';

/** In which order raids are listed, and which of them. The order is remembered. */
export class RaidSortFilterView extends MultiDropdownView {
  override postInit({ callback }: { callback: () => unknown } = { callback: () => {} }): void {
    const entries = (keys: TextOf<'raid_list'>[], chosen?: unknown) =>
      keys.map((key) => ({ key, name: text(key), default_selection: key === chosen }));
    const category = (key: string, name: 'order' | 'sort' | 'filter', data: ReturnType<typeof entries>) => ({
      key,
      name: text(name),
      header_title: text(`${name}_by`),
      data,
    });
    super.postInit({
      multi_dropdown_div: 'sort_filter_wrapper',
      callback,
      multi_dropdown_content: [
        category('sort_directions', 'order', entries(['asc', 'desc'], this.framework.getString(DIRECTION))),
        category('sort_values', 'sort', entries(SORTS, this.framework.getString(SORT))),
        category('filters', 'filter', entries(['all', 'alive', 'defeated'])),
      ],
    });
  }

  get choice(): RaidChoice {
    const chosen = (name: string) => {
      const { data = [] } = this.multi_dropdown_content.find(({ key }) => key === name) ?? {};
      return String(data.find(({ active }) => active)?.key);
    };
    return { sort: chosen('sort_values'), direction: chosen('sort_directions'), filter: chosen('filters') };
  }

  remember(): void {
    const { sort, direction } = this.choice;
    this.framework.writeString(SORT, sort);
    this.framework.writeString(DIRECTION, direction);
  }
}

const text = (key: TextOf<'raid_list'>): string => QorLanguage.fetch(`raid_list.${key}`);
