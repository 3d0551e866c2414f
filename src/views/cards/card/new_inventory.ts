/*
 * Draws the item with a button that leads to the arming screen.
 */
import { openScreen } from '../../../app/open_screen';
import type { Count } from '../../../contract/values';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

interface Item {
  src: string;
  name: string;
  att?: Count;
  def?: Count;
}

/** An item worth arming has just come in. */
export const new_inventory: CardKind<Item> = {
  place: 'top-0 bg-intro-card',
  draw: ({ data }) => html('card_armable_item_template', QorLanguage.extend('card', { ...data })),
  taps: {
    'click #bb_arm_item': (card) => {
      // The card goes first, so it no longer stands open when the arming screen is asked for.
      card.close();
      openScreen('arming_view');
    },
  },
};
