import { QorLanguage } from '../../../plugins/qor_language';
import { byId, setText, toggle } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { flash } from './flash';
import { drawBag, drawEquipped } from './gear';
import { isStocked, type Match } from './match';
import { payoutAt } from './payout';
import type { GearType, Id, Item, PlayerRecord } from './records';

/** A part of the screen: drawn when one of the values that it shows isn't what it was. */
interface Region {
  shows(match: Match, now: number): unknown[];
  draw(match: Match, now: number, before: Match | undefined): void;
}

/** One that has nothing to show before the server has told of the player. */
const own = (
  shows: (player: PlayerRecord, match: Match, now: number) => unknown[],
  drawIt: (player: PlayerRecord, match: Match, now: number, before?: PlayerRecord) => void,
): Region => ({
  shows: (match, now) => (match.player ? shows(match.player, match, now) : []),
  draw: (match, now, before) => match.player && drawIt(match.player, match, now, before?.player),
});

const text = (key: string): string => QorLanguage.fetch(`battle_royale_game.${key}`);

const secondsTo = (moment: number | undefined, now: number, round = Math.ceil): number =>
  Math.max(0, round(((moment ?? now) - now) / 1000));

/** 1 out of reach, 2 getting over it. */
const runState = ({ inventory }: PlayerRecord): number => inventory?.evading?.state ?? 0;

/** What is in the way of the fight: the line that isn't there, or the time until it begins. */
const overlay: Region = {
  shows: ({ connected, leaving, beginsAt }, now) => [
    connected,
    leaving,
    beginsAt && secondsTo(beginsAt, now, Math.floor),
  ],
  draw({ connected, leaving, beginsAt }, now) {
    const waits = !connected || leaving === true;
    toggle('br_start_timer_overlay', waits || beginsAt !== undefined);
    toggle('br_game_timer_spinner', waits);
    toggle('br_game_timer_value', !waits);
    const title = leaving ? 'leaving' : connected ? 'match_begins_in' : 'connecting';
    setText('br_start_game_timer_title', text(title));
    setText('br_game_timer_value', secondsTo(beginsAt, now, Math.floor));
  },
};

const counts: Region = {
  shows: ({ alive, total }) => [alive, total],
  draw: ({ alive, total }) => total > 0 && setText('br_body_count_stats', `${alive} / ${total}`),
};

const kills = own(
  ({ killedPlayerData = [] }) => [killedPlayerData.length],
  ({ killedPlayerData = [] }, _match, _now, before) => {
    setText('br_kill_count_stats', killedPlayerData.length);
    if (before) flash(byId('br_kill_count_stats'), 'br-bump');
  },
);

const rewards: Region = {
  shows: ({ pool, payouts, rank, player }) => [pool, payouts, rank, player?.lootchestCount],
  draw({ pool, payouts, rank, player }, _now, before) {
    const chests = player?.lootchestCount ?? 0;
    document
      .querySelector('.br-game-rewards-bar')
      ?.toggleAttribute('hidden', !(pool > 0 || payouts || chests > 0));
    toggle('br_game_prize_pool', pool > 0);
    setText('br_prize_pool_amount', pool);
    toggle('br_game_lootchests', chests > 0);
    drawCount('lootchest', chests, before?.player && (before.player.lootchestCount ?? 0));
    toggle('br_game_xp_payout', Boolean(payouts));
    if (!payouts) return;
    const { least, now, most, percent } = payoutAt(payouts, rank);
    const xp = text('xp');
    setText('br_xp_payout_amount', `${now} ${xp}`);
    setText('br_xp_payout_min_amount', `${least} ${xp}`);
    setText('br_xp_payout_max_amount', `${most} ${xp}`);
    const bar = document.querySelector<HTMLElement>('.br-xp-payout-progress-bar-inner');
    if (bar) bar.style.width = `${percent}%`;
  },
};

/** A count that shows for a moment how much it has changed. */
function drawCount(name: 'lootchest' | 'medkit' | 'vitality', count: number, before?: number): void {
  setText(`br_${name}_count`, count);
  if (before === undefined || before === count) return;
  setText(`br_added_${name}_amount`, `${count > before ? '+' : '-'}${Math.abs(count - before)}`);
  flash(byId(`br_added_${name}_flash`), 'br-vitals-added-fade');
}

const percent = (value: number, max: number): number => (max > 0 ? Math.floor((100 * value) / max) : 0);

/** The closer the end, the redder the edge of the screen; blue while there is only no breath left. */
export function glowOf({
  health,
  maxHealth,
  vitality,
  maxVitality,
}: PlayerRecord): [look: string, opacity: number] {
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

const log: Region = {
  shows: ({ log }) => [log],
  draw({ log }) {
    setText('br_battle_log_message', log);
    byId('br_battle_log_message')?.classList.toggle('red', !log.includes('You dealt'));
  },
};

const flat = (items: (Item | null | undefined)[] = []): unknown[] =>
  items.flatMap((item) => [item?.id, item?.durabilityPercent, item?.strength, item?.quality]);

const BAGS = { weapon: 'weapons', armor: 'armor' } as const;
const HELD = { weapon: 'currentWeapon', armor: 'currentArmor' } as const;

const bag = (type: GearType): Region => {
  const read = ({ inventory = {} }: PlayerRecord) => {
    const { weaponCapacity = 0, armorCapacity = 0 } = inventory;
    const capacity = type === 'weapon' ? weaponCapacity : armorCapacity;
    return { type, items: inventory[BAGS[type]] ?? [], capacity };
  };
  return own(
    (player) => [read(player).capacity, ...flat(read(player).items)],
    (player, _match, _now, before) => {
      const held = [player, before].map((each) => each?.inventory?.[HELD[type]]?.id) as (Id | undefined)[];
      drawBag(read(player), before && read(before), held);
    },
  );
};

const equipped = (type: GearType): Region =>
  own(
    ({ inventory }, { buying }) => [...flat([inventory?.[HELD[type]]]), buying.repair],
    ({ inventory }, { costs, buying }, _now, before) => {
      const item = inventory?.[HELD[type]];
      drawEquipped(type, item, before && (before.inventory?.[HELD[type]] ?? null), costs.repair);
      if (buying.repair) byId(`br_equipped_item_repair_${type}`)?.classList.add('disabled');
    },
  );

/** Minutes and seconds while the player rests, else seconds. */
export function runClock(player: PlayerRecord, runEndsAt: number, now: number): string {
  const state = runState(player);
  if (state === 1) return String(secondsTo(runEndsAt, now));
  if (state !== 2) return String(player.inventory?.currentVehicle?.runDuration ?? '');
  const left = secondsTo(runEndsAt, now, Math.floor);
  return `${Math.floor(left / 60)}:${String(left % 60).padStart(2, '0')}`;
}

const run = own(
  (player, { runEndsAt }, now) => [runState(player), runState(player) && secondsTo(runEndsAt, now)],
  (player, { runEndsAt }, now) => {
    const button = byId('br_game_runaway')!;
    const state = runState(player);
    button.dataset.state = String(state);
    const clock = state === 1 || state === 2 ? runClock(player, runEndsAt, now) : text('run');
    button.firstElementChild!.textContent = clock;
  },
);

/** What slides up from below: something to buy, or the way out of everybody's reach. */
const panel = own(
  (player, { panel, buying, costs }) => [
    panel,
    costs,
    ...(panel === 'medkit' ? [player.medKitsPurchased, player.medkitPurchaseCap, buying.medkit] : []),
    ...(panel === 'vitality' ? [player.vitalityBoost, player.vitalityCap, buying.vitality] : []),
    ...(panel === 'runaway' ? [runState(player), player.inventory?.currentVehicle?.name] : []),
  ],
  (player, match) => {
    const { panel, buying, costs } = match;
    const container = byId('br_slide_up_panel_container')!;
    container.classList.toggle('translate-y-200', !panel);
    container.classList.toggle('invisible', !panel);
    // It keeps its words while it goes.
    if (!panel) return;
    const state = runState(player);
    const full = panel !== 'runaway' && isStocked(match, panel);
    const variables = {
      cost_values: costs,
      player,
      full,
      cooldown: state === 2,
      vehicle: player.inventory?.currentVehicle,
      closed: panel === 'runaway' ? state === 1 || state === 2 : full || Boolean(buying[panel]),
    };
    const section = `battle_royale_${panel}_panel`;
    draw('br_slide_up_panel_content', html(`${section}_template`, QorLanguage.extend(section, variables)));
  },
);

const runTime = own(
  (player, { panel, runEndsAt }, now) => [panel, runState(player), runClock(player, runEndsAt, now)],
  (player, { runEndsAt }, now) => setText('br_runaway_timer', runClock(player, runEndsAt, now)),
);

export const regions: Region[] = [
  overlay,
  counts,
  kills,
  rewards,
  vitals,
  boosts,
  log,
  bag('weapon'),
  equipped('weapon'),
  equipped('armor'),
  bag('armor'),
  run,
  panel,
  runTime,
];

/** The screen as it was drawn last. */
export class Drawing {
  private readonly shown: unknown[][] = regions.map(() => []);
  private before?: Match;

  draw(match: Match, now: number): void {
    for (const [index, region] of regions.entries()) {
      const shows = region.shows(match, now);
      const last = this.shown[index]!;
      if (shows.length === last.length && shows.every((value, at) => Object.is(value, last[at]))) continue;
      this.shown[index] = shows;
      region.draw(match, now, this.before);
    }
    this.before = match;
  }
}
