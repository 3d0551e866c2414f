import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';

type Figure = number | string;

/** What the squad brings into fights. */
export interface SquadItems {
  total_generals?: Figure;
  max_friend?: Figure;
  user_armed_count?: Figure;
  slot_count?: Figure;
  weapon_count?: Figure;
  max_weapons?: Figure;
  unused_weapons?: Figure;
  vehicle_count?: Figure;
  max_vehicles?: Figure;
  unused_vehicles?: Figure;
  armor_count?: Figure;
  max_armor?: Figure;
  unused_armour?: Figure;
  /** Offers to buy more. */
  button?: unknown;
}

/** How many there are of how many there could be; those beyond that stay at home. */
export function tally(count?: Figure, max?: Figure, spare?: Figure) {
  if (count === undefined || max === undefined) return undefined;
  const full = integer(count) === integer(max);
  return { count, max, over: (integer(spare) ?? 0) > 0, look: full ? 'gained' : '' };
}

export const armed_squad: CardKind<SquadItems> = {
  context: 'armed_squad_modal',
  draw({ data }) {
    const items = [
      { key: 'weapons' as const, ...tally(data.weapon_count, data.max_weapons, data.unused_weapons) },
      { key: 'vehicles' as const, ...tally(data.vehicle_count, data.max_vehicles, data.unused_vehicles) },
      { key: 'gear' as const, ...tally(data.armor_count, data.max_armor, data.unused_armour) },
    ].filter(({ count }) => count !== undefined);
    const card = {
      squad: tally(data.total_generals, data.max_friend),
      armed: tally(data.user_armed_count, data.slot_count),
      items: items.map(({ key, ...item }) => ({ ...item, name: QorLanguage.fetch(`shop.${key}`) })),
      has_items: items.length > 0,
      button: data.button,
    };
    return html('armed_squad_template', QorLanguage.extend(['inline_card', 'shop'], card));
  },
  taps: {
    'click #inv_squad_hire'(card) {
      card.close();
      openScreen('squad_view');
    },
    'click #inv_squad_arm'(card) {
      card.close();
      openScreen('arming_view');
    },
    'click #bb_buy_squad_items': buyItems,
    'click .squad-items': buyItems,
  },
};

function buyItems(card: Card): void {
  card.close();
  openScreen('inventory_view');
}
