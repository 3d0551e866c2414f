import { framework } from '../plugins/framework';

/** The address of one of the game's pictures, by its key in the configuration. */
export const picture = (key: string): string => framework.plugin('QorImageManager', 'getImagePath', [key]);

/** The address of one that the game server names by its path on the content server. */
export const pictureAt = (path: string): string => `${framework.config('framework.cdn_url')}${path}`;
