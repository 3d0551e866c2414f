/** Runs inside the page, on the home screen. Ratios compare with the bare work that the browser must do anyway. */

import type { ActionPath, AnswerTo } from '../src/contract';
import type { MatchTarget } from '../src/contract/royale_match';
import { adoptFramework } from '../src/plugins/framework';
import { listOf, some } from '../src/plugins/given';
import { QorTimer } from '../src/plugins/qor_timer';
import { clocks } from '../src/ui/clocks';
import { Markup } from '../src/ui/markup';
import { rows } from '../src/ui/rows';
import { player } from '../src/views/royale/match/test_bed';

/**
 * Looked up at each use, so that it is the element that stands in the page now.
 */
const content = () => document.getElementById('game_content')!;

/** The middle of 15 runs each, taken in turns: a busy machine slows all of them alike. */
function middles(...works: (() => unknown)[]): number[] {
  // One list of times for each work, in the order of the arguments; the answer keeps that order.
  const times = works.map((): number[] => []);
  for (let run = 0; run < 15; run++) {
    for (const [index, work] of works.entries()) {
      const started = performance.now();
      work();
      // Asking for the height makes the browser finish its layout inside the measured time.
      void content().offsetHeight;
      // Taken after the layout, so both the script's work and what it causes in the browser count.
      times[index]!.push(performance.now() - started);
    }
  }
  // Index 7 is the middle of 15 sorted times.
  return times.map((each) => each.sort((a, b) => a - b)[7]!);
}

/**
 * The type of the answer is only asserted; nothing checks it as it arrives.
 */
const ask = async <Path extends ActionPath>(path: Path) =>
  (await globalThis._framework!.qAjaxRequest(path, { ignore_lock: true })) as AnswerTo<Path>;
const home = () => globalThis._framework!.getPersistentView('home_view');

/**
 * One after another, as they all draw into the same page. Answers are fetched before the timing
 * starts, so no figure holds the network.
 */
export async function measures(): Promise<Record<string, number>> {
  return {
    ...(await drawing()),
    ...(await inventory()),
    ...(await news()),
    ...lists(),
    ...ticking(),
    ...talk(),
    ...royale(),
  };
}

/** A web view may read and compile it anew with each start. Nothing else works in this page afterwards. */
export async function loading(): Promise<Record<string, number>> {
  // Fetched once and outside the measured work: only compiling and running it count.
  const script = await (await fetch('scripts/all.min.js')).text();
  // The number ends up in a comment behind the script, `//0`, then `//1`. Each text is thus a new
  // one, and the browser can't reuse what it compiled for the last.
  let run = 0;
  // biome-ignore lint/security/noGlobalEval: the game's own script
  const [time] = middles(() => globalThis.eval(`${script}//${run++}`)) as [number];
  return { 'loading the app script, ms': time };
}

/** The middle time of a drawing, and what it is of putting its finished HTML into the page. */
function againstBare(draw: () => unknown): [time: number, ratio: number] {
  // Drawn once ahead of the timing, to have the finished HTML and to leave out what only a first
  // drawing does.
  draw();
  const finished = content().innerHTML;
  const [time, bare] = middles(draw, () => {
    content().innerHTML = finished;
  }) as [number, number];
  // A drawing of 12 ms against 8 ms for the bare HTML gives a ratio of 1.5.
  return [time, time / bare];
}

async function drawing(): Promise<Record<string, number>> {
  const answer = await ask('load_home_new/');
  // Each drawing gets its own copy, so nothing it changes in the answer reaches the next. Copying
  // is part of the measured time.
  const [time, ratio] = againstBare(() => home().render(structuredClone(answer)));
  return { 'drawing home, ms': time, 'drawing home, against its finished HTML': ratio };
}

/** All of one type, which is more than players have. */
async function inventory(): Promise<Record<string, number>> {
  const answer = await ask('load_inventory_new/1');
  const [weapon] = listOf(some(answer.inventory)?.items).filter(
    ({ type }: { type: string }) => type === 'weapon',
  );
  // Copies of one weapon with ids from 1000 to 1299, so that no two items share one.
  const items = Array.from({ length: 300 }, (_, index) => ({ ...weapon!, id: 1000 + index }));
  const page = globalThis._framework!.getPersistentView('inventory_page');
  const [time, ratio] = againstBare(() => page.render({ ...answer, inventory: { items } }));
  return { 'drawing 300 items, ms': time, 'drawing 300 items, against their finished HTML': ratio };
}

async function news(): Promise<Record<string, number>> {
  const { social } = await ask('load_social_new/');
  // The first entry 200 times over, each with a `u_id` of its own.
  const entries = Array.from({ length: 200 }, (_, index) => ({ ...listOf(social)[0], u_id: 1000 + index }));
  const page = globalThis._framework!.getPersistentView('news_view');
  const [time, ratio] = againstBare(() => page.render({ social: entries }));
  return { 'drawing 200 news, ms': time, 'drawing 200 news, against their finished HTML': ratio };
}

function lists(): Record<string, number> {
  content().innerHTML = '<ul id="bench_list" class="list"></ul>';
  const rivals = Array.from({ length: 500 }, (_, id) => ({ id, name: `Rival ${id}`, wins: id }));
  const row = ({ id, name, wins }: (typeof rivals)[0]) =>
    new Markup(`<li class="row"><span class="row-icon"><i class="icon icon-skull"></i></span>
      <span class="row-text"><b class="row-title">${name}</b><span class="row-note">${wins} wins</span></span>
      <button class="button button-small" data-id="${id}"><span class="red-button">Fight</span></button></li>`);
  const [whole, one] = middles(
    () => {
      // An empty list each time, so that `rows` has to draw all 500 and finds none to keep.
      content().innerHTML = '<ul id="bench_list" class="list"></ul>';
      rows('bench_list', rivals, row);
    },
    () => {
      // Works take turns, so the list is complete whenever this runs, and just the fourth rival
      // differs from what is shown.
      rivals[3]!.wins++;
      rows('bench_list', rivals, row);
    },
  ) as [number, number];
  return { 'drawing a list of 500 rows, ms': whole, 'drawing it again, one row changed, ms': one };
}

function ticking(): Record<string, number> {
  const clock = '<li class="row"><b data-seconds="86400"></b></li>';
  content().innerHTML = `<ul id="bench_clocks" class="list">${clock.repeat(500)}</ul>`;
  // The bundle brings its own copies of the imported modules. This copy has to be given the
  // framework that the page runs, before `clocks` is called.
  adoptFramework(globalThis._framework!);
  clocks('bench_clocks');
  const { now } = Date;
  let seconds = 0;
  // Time moves on by a second when `seconds` does, so that ticks needn't be waited for and each
  // finds new texts to write.
  Date.now = () => now() + 1000 * seconds;
  const [tick, texts] = middles(
    () => {
      seconds++;
      QorTimer['tick']();
    },
    () => {
      // Both works raise the same counter, so a tick finds the clocks two seconds further than the
      // last one did.
      seconds++;
      for (const each of content().querySelectorAll('b')) each.textContent = `23:59:${seconds}`;
    },
  ) as [number, number];
  // Put back before anything else runs, since everything in the page reads the same `Date.now`.
  Date.now = now;
  return {
    'one tick of a list of 500 clocks, ms': tick,
    'one tick, against writing its texts': tick / texts,
  };
}

function talk(): Record<string, number> {
  const chat = globalThis._framework!.getPersistentView('chat');
  // The number serves as time and as speaker: twelve players talk in turn.
  const said = (ts: number) => ({
    u_id: ts % 12,
    name: `Player ${ts}`,
    ts,
    msg: 'One more hand on the bridge',
  });
  // Numbers 0 to 999, so the line with 1000 that is added below is newer than all of them.
  const history = Array.from({ length: 1000 }, (_, index) => said(index));
  chat.render('world');
  const [room, line] = middles(
    () => chat.chatEvent('history', [history, 0]),
    () => chat.chatEvent('chat_message', [said(1000)]),
  ) as [number, number];
  chat.close();
  return { 'drawing a chat of 1,000 lines, ms': room, 'a new line in it, ms': line };
}

/** A battle royale with a hundred targets, in which nobody but this page speaks. */
function openMatch() {
  const game = globalThis._framework!.getPersistentView('battle_royale_game_view');
  const target = (id: number, healthPercent: number): MatchTarget => ({
    id,
    health: 1,
    healthPercent,
    isPinata: false,
    isEvading: false,
  });
  // Raised by 100 with each `begin`: the ids are 100 to 199, then 200 to 299. No target of the
  // last list returns, so each list is drawn from new ones.
  let first = 0;
  let hits = 0;
  const cost_values = { medkit: 2, medkit_buy: 1, vitality: 1, vitality_buy: 1, repair: 1, runaway: 25 };
  game.init({ sr: 'bench', cost_values, xp_payouts: false });
  // Replaced by one that does nothing, before the match is drawn.
  game.stay!.comeBack = async () => {};
  game.render();
  return {
    begin() {
      first += 100;
      const targets = Array.from({ length: 100 }, (_, id) => target(first + id, 100));
      const fightList = { activePlayers: 100, totalPlayers: 100, targets, targetsNumHash: {} };
      game['hears'].getGameStateResponse!({ player: player(), fightList, startTimeRemaining: 0 });
    },
    hit() {
      // Needs a `begin` before it, which sets the ids it hits. Hit 95 goes to target `first + 95`
      // and leaves it 95 percent; the lowest is 11, so nobody drops to zero.
      hits += 1;
      game['hears'].gameStateDiff!({ targets: [target(first + (hits % 100), 100 - (hits % 90))] });
      game['hears'].gameError!({ gameId: 'bench', message: `Morvaine ${hits} hit you for 7` });
    },
    close: () => game.cleanup(),
  };
}

function royale(): Record<string, number> {
  const { begin, hit, close } = openMatch();
  // `begin` stands first, so each hit finds a full list of targets.
  const [whole, message] = middles(begin, hit) as [number, number];
  close();
  return { 'drawing a match of 100 targets, ms': whole, 'a hit in it, ms': message };
}

/** Scrolls the list of a match while its server speaks so many times a second. */
export async function scrollMatch(messages: number, frames: number): Promise<void> {
  const { begin, hit, close } = openMatch();
  begin();
  // 20 messages a second mean one every 50 ms. With 0 there is no timer, and clearing undefined
  // below does nothing.
  const server = messages > 0 ? setInterval(hit, 1000 / messages) : undefined;
  const list = document.getElementById('br_game_fight_list_container')!;
  for (let frame = 0; frame < frames; frame++) {
    // 15 pixels a frame, back to the top at 4000: 200 frames reach 2985 and never turn back.
    list.scrollTop = (frame * 15) % 4000;
    // Waits for the browser's next frame, so that each position is a frame of its own.
    await new Promise(requestAnimationFrame);
  }
  clearInterval(server);
  close();
}

/** Draws home again and again, from answers like new. */
export async function changeScreens(times: number): Promise<void> {
  // Asked once for all changes; each drawing gets a fresh copy, so memory that grows comes from
  // drawing and not from requests.
  const answer = await ask('load_home_new/');
  for (let change = 0; change < times; change++) home().render(structuredClone(answer));
}
