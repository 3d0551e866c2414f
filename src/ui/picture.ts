import { framework } from '../plugins/framework';

/** The address of one of the game's pictures, by its key in the configuration. */
export const picture = (key: string): string => framework.plugin('QorImageManager', 'getImagePath', [key]);
