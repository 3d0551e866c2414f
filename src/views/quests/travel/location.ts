import type { Location, LocationData } from '../../../contract/quests';
import { framework } from '../../../plugins/framework';
import { integer } from '../../../ui/numbers';

export const currentIndex = ({ current, loc_item }: LocationData): number =>
  loc_item.findIndex(({ loc_id }) => integer(loc_id) === integer(current));

/** The location after the current one, if there is any. */
export function nextLocation(data: LocationData): Location | undefined {
  const at = currentIndex(data);
  return at < 0 ? undefined : data.loc_item[at + 1];
}

/** Its copy in the app, where there is one. */
export const pictureOf = ({ loc_src }: Location): string =>
  framework.plugin('QorImageManager', 'getImagePathFromUrl', [loc_src]);
