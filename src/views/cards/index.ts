/*
 * Collects the card views and the kinds of general use for registration elsewhere. The classes are
 * keyed by class name, the views map a view's name to such a key, and the common kinds are keyed
 * by card name. A new named view therefore needs an entry in both of the first two records.
 */
import { CardView } from './card/card_view';
import { AmountChooserView } from './chooser/amount_chooser_view';
import { InlineCardView } from './inline_card/inline_card_view';
import { modal, modal_full } from './inline_card/messages';
import { FullModalView } from './modal/full_modal_view';
import { ModalView } from './modal/modal_view';
import { AcceptPanelView } from './panel/accept_panel_view';
import { AttributeResponsePanelView } from './panel/attribute_response_panel_view';
import { PanelView } from './panel/panel_view';
import { achievement, lvl_up } from './progress/celebrations';
import { feedback } from './progress/feedback';
import { skills } from './progress/skills';
import { ItemPurchaseResponseView } from './result_box/item_purchase_response_view';
import { GenericResponseView } from './toast/generic_response_view';

export { fullScreenCards } from './card';

export const cardClasses = {
  AcceptPanelView,
  AmountChooserView,
  AttributeResponsePanelView,
  CardView,
  FullModalView,
  GenericResponseView,
  InlineCardView,
  ItemPurchaseResponseView,
  ModalView,
  PanelView,
};

/**
 * Each value has to be a key of cardClasses. The names follow no single pattern: findView takes
 * 'inline_card' as it stands here. AmountChooserView has no name in this record.
 */
export const cardViews = {
  accept_panel: 'AcceptPanelView',
  attribute_response_panel_view: 'AttributeResponsePanelView',
  card: 'CardView',
  full_modal: 'FullModalView',
  generic_response_view: 'GenericResponseView',
  inline_card: 'InlineCardView',
  item_purchase_response_view: 'ItemPurchaseResponseView',
  modal_view: 'ModalView',
  panel: 'PanelView',
} as const;

/** Cards of no area in particular. */
export const commonCards = { achievement, feedback, lvl_up, modal, modal_full, skills };
