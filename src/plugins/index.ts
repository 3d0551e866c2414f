import { Model } from './model';
import { QorLanguage } from './qor_language';
import { QorTemplateManager } from './qor_template_manager';
import { QorTimer } from './qor_timer';
import { QorView } from './qor_view';
import { QorViewManager } from './qor_view_manager';
import { Timer } from './timer';

export const pluginClasses = { Model, QorView, Timer };

/** The framework starts these by their global name; each is one object. */
export const pluginModules = { QorLanguage, QorTemplateManager, QorTimer, QorViewManager };
