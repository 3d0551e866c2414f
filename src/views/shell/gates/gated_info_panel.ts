import type { CardKind } from '../../../ui/card_kind';
import { openPanel } from '../../../ui/panel';
import type { FeatureInfo } from './gated_features';

/** Tells about a feature in the bottom panel. The card itself only makes way for it. */
export const gated_info_panel: CardKind<FeatureInfo> = {
  analytics: 'inline_card_gated_info_panel',
  draw(card) {
    card.close();
    openPanel('gated_features_info_panel_view', card.data);
    return false;
  },
};
