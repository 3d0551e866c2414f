import { QorLanguage } from '../../../../plugins/qor_language';
import { byId } from '../../../../ui/dom';
import { findView } from '../../../../ui/registered';

const DIVISIONS = ['A', 'B', 'C', 'D', 'E'];

/** All factions, or those of a division, by what ends the path that asks for them. */
const parts = () => [
  { key: 'overall_0', name: QorLanguage.fetch('faction_wars.overall') },
  ...DIVISIONS.map((letter, index) => ({
    key: `division_${index}`,
    name: `${QorLanguage.fetch('wars.division')} ${letter}`,
  })),
];

/** Lets the player choose a part of a war's ranks or rewards, and begins with one of them. */
export function chooseDivision(
  place: string,
  view_name: 'base_wars_feed' | 'base_wars_modal',
  first: string,
  load: (...part: string[]) => void,
): void {
  if (!byId(place)) return;
  const filter = findView(`${view_name}_filter`);
  const choose = (key: string | number) => load(...String(key).split('_'));
  filter.destroy_view();
  filter.postInit({
    view_name,
    filter_div: place,
    filter_item_list: parts().map((part) => ({ ...part, ...(part.key === first && { default: true }) })),
    callback: choose,
  });
  filter.render();
  choose(first);
}
