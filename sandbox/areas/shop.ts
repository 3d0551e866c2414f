import { eventState, jackpot } from '../world/events';
import { countOf, incomeOf, items, pictureOf, properties, strengthOf, upkeepOf } from '../world/goods';
import { placeOf, places } from '../world/places';
import { grouped } from '../world/record';
import type { Actions, PlayerAsk } from './area';

export const shopActions: Actions<PlayerAsk> = {
  load_land({ player, picture }) {
    const place = placeOf(player);
    return {
      land: {
        units: properties.map(({ id, name, cost, income }) => ({
          id,
          loc: place.id,
          name,
          src: picture(pictureOf({ name })),
          cost: grouped(cost),
          own: player.properties.get(id) ?? 0,
          inc: grouped(income),
        })),
      },
      loc_data: {
        current: place.id,
        loc_item: places.map(({ id, name, level }) => ({
          loc_id: id,
          loc_name: name,
          loc_img: picture(`location_${id}_small.png`),
          locked: level > player.level,
        })),
      },
      cashflow: {
        total_income: grouped(incomeOf(player)),
        upkeep: grouped(upkeepOf(player)),
        prefix: '+',
        adjusted_income: grouped(Math.max(0, incomeOf(player) - upkeepOf(player))),
      },
    };
  },

  load_inventory_new({ player, picture }) {
    const held = countOf(player, 'weapon') + countOf(player, 'armor') + countOf(player, 'vehicle');
    return {
      stats: { user_item_count: held, max_items: 100, user_armed_count: 0, slot_count: 4 },
      inventory: {
        items: items.map(({ id, name, type, attack, defense, cost }) => ({
          id,
          name,
          src: picture(pictureOf({ name })),
          type,
          att: `${attack} `,
          def: `${defense} `,
          own: String(player.items.get(id) ?? 0),
          cost: { price: grouped(cost), price_num: cost },
        })),
      },
    };
  },

  load_arming({ player }) {
    const { attack, defense } = strengthOf(player);
    return {
      arm: { att: player.attack, def: player.defense, t_att: attack, t_def: defense, data: [] },
      loadout_in_use: String(player.loadout),
    };
  },

  load_lottery_data: ({ world }) => ({
    lottery_data: { current_jackpot: jackpot(world), ticket_count: 0 },
    estimated_next_draw_in: eventState(world, 'lotteryDraw').left,
    valid_level_requirement: true,
  }),
};
