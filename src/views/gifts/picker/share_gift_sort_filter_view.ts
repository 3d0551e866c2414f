/*
 * Fills the shared dropdown with two categories, the order of the allies and the group to show,
 * and reads the choices back. postInit builds the entries and hands them with the callback to the
 * base class; chosen then finds the active entry of a category.
 */
import { loadedPlayer } from '../../../app/loaded_player';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { MultiDropdownView } from '../../shell/filters/multi_dropdown_view';

interface Options {
  title: string;
  callback: () => unknown;
}

/** In which order allies are listed, and which of them. */
export class ShareGiftSortFilterView extends MultiDropdownView {
  override postInit({ title, callback }: Options = { title: '', callback: () => {} }): void {
    const text = (key: TextOf<'invite'>) => QorLanguage.fetch(`invite.${key}`);
    const player = loadedPlayer();
    // Without a loaded player, or with a faction id that isn't above 0, the faction entry is left
    // out of the filters.
    const inFaction = player && Number(player.get('faction_id')) > 0;
    super.postInit({
      view_name: title,
      multi_dropdown_div: 'sort_filter_wrapper',
      callback,
      multi_dropdown_content: [
        {
          key: 'sort_values',
          name: text('sort'),
          header_title: text('sort_by'),
          data: [
            { key: 'name', name: text('by_name') },
            { key: 'lvl', name: text('by_level') },
            { key: 'recent_activity', name: text('by_activity') },
          ],
        },
        {
          key: 'filters',
          name: text('filter'),
          header_title: text('filter_by'),
          data: [
            { key: 'all', name: text('my_squad') },
            { key: 'top', name: text('inner_circle') },
            ...(inFaction ? [{ key: 'faction', name: text('my_faction') }] : []),
          ],
        },
      ],
    });
  }

  /** The choice in a category: an order, or a group of allies. */
  chosen(category: 'sort_values' | 'filters'): { key: string; name: string } {
    const entries = this.multi_dropdown_content.find(({ key }) => key === category)?.data ?? [];
    // One entry of the category must be active when this is called, since taking key and name from
    // undefined throws. The keys match those that giftable uses to filter and sort.
    const { key, name } = entries.find(({ active }) => active)!;
    return { key: String(key), name };
  }
}
