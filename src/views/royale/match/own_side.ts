import type { GearType, Id, MatchGear } from '../../../contract/royale_match';
import { byId, setText } from '../../../ui/dom';
import { drawCount, flash } from './flash';
import { drawBag, drawEquipped } from './gear';
import type { Player } from './player';
import { own, type Region } from './region';

const percent = (value: number, max: number): number => (max > 0 ? Math.floor((100 * value) / max) : 0);

/** The closer the end, the redder the edge of the screen; blue while there is only no breath left. */
export function glowOf({
  health,
  maxHealth,
  vitality,
  maxVitality,
}: Player): [look: string, opacity: number] {
  if (vitality < maxVitality && health > Math.floor(maxHealth / 2)) {
    return ['br-vitality-glow-overlay', 1 - vitality / maxVitality];
  }
  return ['br-health-low-glow-overlay', health < maxHealth ? 1 - health / maxHealth : 0];
}

const vitals = own(
  ({ health, maxHealth, vitality, maxVitality }) => [health, maxHealth, vitality, maxVitality],
  (player, _match, _now, before) => {
    for (const [name, value, max] of [
      ['health', player.health, player.maxHealth],
      ['vitality', player.vitality, player.maxVitality],
    ] as const) {
      setText(`br_game_player_curr_${name}`, value);
      setText(`br_game_player_max_${name}`, max);
      byId(`br_game_player_${name}_bar`)!.style.width = `${percent(value, max)}%`;
    }
    byId('br_game_player_health_bar')!.parentElement!.classList.toggle(
      'bar-low',
      player.health < player.maxHealth / 3,
    );
    const glow = byId('br_vitals_glow_overlay')!;
    const [look, opacity] = glowOf(player);
    glow.className = look;
    glow.style.opacity = String(opacity);
    if (before && player.health < before.health) flash(byId('battle_royale_game'), 'br-hurt');
    byId('battle_royale_game')!.classList.toggle('br-out', player.health <= 0);
  },
);

const boosts = own(
  ({ medkitCount, vitalityBoost }) => [medkitCount, vitalityBoost],
  ({ medkitCount, vitalityBoost }, _match, _now, before) => {
    drawCount('medkit', medkitCount, before?.medkitCount);
    drawCount('vitality', vitalityBoost, before?.vitalityBoost);
  },
);

const flat = (items: (MatchGear | null)[]): unknown[] =>
  items.flatMap((item) => [item?.id, item?.durabilityPercent, item?.strength, item?.quality]);

const BAGS = { weapon: 'weapons', armor: 'armor' } as const;
const HELD = { weapon: 'currentWeapon', armor: 'currentArmor' } as const;

const bag = (type: GearType): Region => {
  const read = ({ inventory }: Player) => {
    const items = inventory[BAGS[type]];
    return { type, items, capacity: inventory[`${type}Capacity`] ?? items.length };
  };
  return own(
    (player) => [read(player).capacity, ...flat(read(player).items)],
    (player, _match, _now, before) => {
      const held = [player, before].map((each) => each?.inventory[HELD[type]]?.id) as (Id | undefined)[];
      drawBag(read(player), before && read(before), held);
    },
  );
};

const equipped = (type: GearType): Region =>
  own(
    ({ inventory }, { buying }) => [...flat([inventory[HELD[type]]]), buying.repair],
    ({ inventory }, { costs, buying }, _now, before) => {
      const item = inventory[HELD[type]];
      drawEquipped(type, item, before?.inventory[HELD[type]], costs.repair);
      if (buying.repair) byId(`br_equipped_item_repair_${type}`)?.classList.add('disabled');
    },
  );

/** How the player stands, and what they carry. */
export const ownSide: Region[] = [
  vitals,
  boosts,
  bag('weapon'),
  equipped('weapon'),
  equipped('armor'),
  bag('armor'),
];
