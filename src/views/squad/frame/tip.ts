import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { html, type Markup } from '../../../ui/markup';

/** What hired people are good for: said once on this device, until it is tapped away. */
export function tipOnce(flag: string): Markup | '' {
  if (framework.isFlagSet(flag)) return '';
  framework.setFlag(flag);
  return html('generals_tip_template', QorLanguage.extend('invite', {}));
}

export const tipTaps = {
  'click #fp_tutorial_modal_container': (_: unknown, tip: HTMLElement) => tip.remove(),
};
