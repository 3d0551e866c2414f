import type { Location, LocationData } from '../../../contract/quests';
import { framework } from '../../../plugins/framework';
import { integer } from '../../../ui/numbers';

/** All of them, in their order; none where the answer doesn't list them. */
export const locationsOf = ({ loc_item }: Partial<LocationData> = {}): Location[] =>
  Array.isArray(loc_item) ? loc_item : [];

export const currentIndex = (data: Partial<LocationData> = {}): number =>
  locationsOf(data).findIndex(({ loc_id }) => integer(loc_id) === integer(data.current));

export const currentLocation = (data?: LocationData): Location | undefined =>
  locationsOf(data)[currentIndex(data)];

/** The location after the current one, if there is any. */
export function nextLocation(data?: LocationData): Location | undefined {
  const at = currentIndex(data);
  return at < 0 ? undefined : locationsOf(data)[at + 1];
}

/** Its copy in the app, where there is one. */
export const pictureOf = ({ loc_src }: Location): string =>
  framework.plugin('QorImageManager', 'getImagePathFromUrl', [loc_src]);
