import { QorLanguage } from '../plugins/qor_language';
import { closeOnBack } from './back_button';
import { findView } from './registered';

export interface ResultPanelVars {
  title?: string;
  desc?: string;
  /** How much is missing. */
  diff?: number | string;
  small_icon?: 'credit' | 'cash' | 'loyalty';
  /** The currency's large picture. */
  icon?: string;
  /** The label of the closing button. */
  continue?: string;
  /** Leaves out the line that says what is missing. */
  no_more_details?: boolean;
}

/** Slides up the red result panel, over the game area or within another element. */
export function showResult(variables: ResultPanelVars, parent_container?: string): void {
  const key = 'attribute_response_panel_view';
  const panel = findView(key, parent_container ? { parent_container } : undefined);
  if (!panel) return;
  panel.render({ continue: QorLanguage.fetch('card.cont'), ...variables });
  closeOnBack(key, () => panel.close());
}

/** Says why something was refused. */
export const showRefusal = (desc: string, parent_container?: string): void =>
  showResult({ desc, no_more_details: true }, parent_container);
