import type { CashFlow } from '../../src/contract/shop';
import {
  incomeFrom,
  incomeOf,
  landGoods,
  type Property,
  pictureOf,
  properties,
  upkeepOf,
} from '../world/goods';
import { places } from '../world/places';
import type { Player } from '../world/player';
import { grouped, type Picture } from '../world/record';
import { leaveStage } from '../world/tutorial';
import { levelOf, terms, upgrade, upgradeNow, worthAt } from '../world/upgrades';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { levelName, upgradeClock, upgradeDone, upgradeState, upgradeTerms } from './upgrades';

const MOST = 25;

const iconOf = (place: string): string => `inventory/${places.find(({ id }) => id === place)!.icon}.png`;

function unit(player: Player, land: Property, picture: Picture) {
  const goods = landGoods(land);
  const own = player.properties.get(land.id) ?? 0;
  const src = picture(pictureOf(land));
  const level = levelOf(player, goods.key);
  return {
    id: land.id,
    loc: land.place,
    name: land.name,
    src,
    icon: picture(iconOf(land.place)),
    lvl: levelName(level),
    cost: grouped(land.cost),
    own,
    inc: grouped(incomeFrom(player, land)),
    max: own === MOST,
    next: { src, lvl: levelName(level + 1), inc: grouped(worthAt(land.income, level + 1)) },
    ...upgradeState(player, goods, own),
  };
}

function cashflow(player: Player) {
  const left = incomeOf(player) - upkeepOf(player);
  return {
    total_income: grouped(incomeOf(player)),
    upkeep: grouped(upkeepOf(player)),
    prefix: left < 0 ? '-' : '+',
    adjusted_income: grouped(Math.abs(left)),
    class: left < 0 ? 'lost' : 'gained',
  } satisfies CashFlow;
}

/** The properties of the place where the player is. */
export function landList({ player, picture }: PlayerAsk) {
  return {
    land: {
      units: properties
        .filter(({ place }) => place === player.place)
        .map((land) => unit(player, land, picture)),
    },
    loc_data: {
      current: player.place,
      loc_item: places.map(({ id, name, icon, level }) => ({
        loc_id: id,
        loc_name: name,
        loc_img: picture(`inventory/${icon}.png`),
        locked: level > player.level,
      })),
    },
    cashflow: cashflow(player),
  };
}

const landOf = (id: string | undefined): Property | undefined => properties.find((land) => land.id === id);

const NOTHING = refuse({ msg: 'Nobody knows this property.' });

/** An upgrade begins or is done at once. */
const upgrading =
  (start: typeof upgrade) =>
  ({ player, args: [id], picture }: PlayerAsk) => {
    const land = landOf(id);
    if (!land || !player.properties.get(land.id)) return NOTHING;
    const goods = landGoods(land);
    const before = terms(player, goods);
    const refused = start(player, goods);
    if (refused) return refuse(refused);
    return {
      response: {
        txn: true as const,
        msg: '',
        unit: {
          ...unit(player, land, picture),
          ...upgradeDone(player, goods, before),
          cost: grouped(before.cash_cost),
        },
        cashflow: cashflow(player),
      },
    };
  };

export const propertyActions = answering<PlayerAsk>()({
  load_land(ask) {
    leaveStage(ask.player, 'properties_intro');
    // The first property that newcomers buy stands where they began.
    if (ask.player.stage === 'properties_buy') ask.player.place = '1';
    return landList(ask);
  },

  do_land_buy_new({ player, args: [id], picture }) {
    const land = landOf(id);
    if (!land || land.place !== player.place) return NOTHING;
    const own = player.properties.get(land.id) ?? 0;
    if (own >= MOST) return refuse({ msg: `Nobody may own more than ${MOST} of them.` });
    if (player.cash < land.cost) {
      return refuse({ msg: "You can't afford that.", diff: grouped(land.cost - player.cash) });
    }
    player.cash -= land.cost;
    player.properties.set(land.id, own + 1);
    leaveStage(player, 'properties_buy');
    return {
      response: {
        txn: true,
        msg: `The ${land.name} is yours.`,
        image: picture(pictureOf(land)),
        cost: grouped(land.cost),
        unit: unit(player, land, picture),
        cashflow: cashflow(player),
      },
    };
  },

  get_land_upgrade_cost({ player, args: [id] }) {
    const land = landOf(id);
    if (!land) return null;
    const level = levelOf(player, landGoods(land).key);
    const at = (next: number) => ({ level: next, income: grouped(worthAt(land.income, next)) });
    return {
      land_id: land.id,
      name: land.name,
      current: at(level),
      next: at(level + 1),
      ...upgradeTerms(player, landGoods(land)),
    };
  },

  do_land_upgrade: upgrading(upgrade),
  do_land_quick_upgrade: upgrading(upgradeNow),

  land_upgrades({ player, picture }) {
    const running = properties.filter((land) => player.upgrades.has(landGoods(land).key));
    const rows = places
      .filter(({ level }) => level <= player.level)
      .map(({ id, name, icon }) => ({ id, name, icon: `morvaine/inventory/${icon}.png` }));
    const active = (place: { id: string }) => running.some((land) => land.place === place.id);
    return {
      txn: true,
      kit_qty: player.parts.land,
      locations: { active: rows.filter(active), idle: rows.filter((place) => !active(place)) },
      upgrades: running.map((land) => ({
        id: land.id,
        loc_id: land.place,
        name: land.name,
        lvl: levelName(levelOf(player, landGoods(land).key)),
        img: picture(pictureOf(land)),
        upgrade: upgradeClock(player, landGoods(land).key)!,
      })),
    };
  },
});
