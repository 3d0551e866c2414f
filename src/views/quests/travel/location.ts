import { framework } from '../../../plugins/framework';
import { integer } from '../../../ui/numbers';

export interface Location {
  loc_id: number | string;
  loc_name: string;
  /** The large picture's address, and a small icon. */
  loc_src: string;
  loc_img?: string;
  /** Says what opens it. */
  locked?: string;
  progress?: number | string;
}

/** Where the player is, and where else they could be. */
export interface LocationData {
  current: number | string;
  loc_name?: string;
  loc_prog?: number | string;
  loc_complete?: boolean;
  loc_item?: Location[];
}

export const currentIndex = ({ current, loc_item = [] }: LocationData): number =>
  loc_item.findIndex(({ loc_id }) => integer(loc_id) === integer(current));

/** The location after the current one, if there is any. */
export function nextLocation(data: LocationData | undefined): Location | undefined {
  const at = data ? currentIndex(data) : -1;
  return at < 0 ? undefined : data?.loc_item?.[at + 1];
}

/** Its copy in the app, where there is one. */
export const pictureOf = ({ loc_src }: Location): string =>
  framework.plugin('QorImageManager', 'getImagePathFromUrl', [loc_src]) || '';
