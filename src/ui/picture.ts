import { framework } from '../plugins/framework';

/** The address of one of the game's pictures, by its key in the configuration. */
export const picture = (key: string): string => framework.plugin('QorImageManager', 'getImagePath', [key]);

/** The address of one that the game server names by its path on the content server. */
export const pictureAt = (path: string): string => `${framework.config('framework.cdn_url')}${path}`;

/** A dot that can't be seen. */
const NOTHING = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

/** The frame of a picture that doesn't load stays empty until it gets another one. */
export function clearTornPictures(): void {
  const clear = ({ target }: Event) => {
    if (target instanceof HTMLImageElement && target.src !== NOTHING) target.src = NOTHING;
  };
  // Such errors don't rise to the page.
  document.addEventListener('error', clear, true);
}
