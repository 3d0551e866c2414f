import { openScreen } from '../../../app/open_screen';
import type { SquadItems } from '../../../contract/squad';
import type { Count } from '../../../contract/values';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';

/** From the squad's page it also offers to buy more. */
type ArmedSquad = Partial<SquadItems> & { button?: boolean };

/** How many there are of how many there could be; those beyond that stay at home. */
export function tally(count?: Count, max?: Count, spare?: Count) {
  if (count === undefined || max === undefined) return undefined;
  const full = integer(count) === integer(max);
  return { count, max, over: (integer(spare) ?? 0) > 0, look: full ? 'gained' : '' };
}

export const armed_squad: CardKind<ArmedSquad> = {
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
