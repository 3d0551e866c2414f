import { QorView } from './qor_view';

export const pluginClasses = { QorView };
