import { QorLanguage } from '../plugins/qor_language';
import { wordsFor } from './outcome';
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

/** Slides up the red result panel. */
export function showResult(variables: ResultPanelVars): void {
  findView('attribute_response_panel_view').render({
    continue: QorLanguage.fetch('card.cont'),
    ...variables,
  });
}

/** Says why something was refused; without a reason, that it was. */
export const showRefusal = (desc = ''): void =>
  showResult({ desc: desc || wordsFor(false), no_more_details: true });
