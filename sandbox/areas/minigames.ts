/*
 * Answers what a player asks of the three kinds of minigame: a calendar of doors, a card game and
 * a shooting range. A request names its game, inGame finds it with the player's Turns, and the
 * action checks, spends a unit, draws a payout, pays it and marks the target in turns.done. Turns
 * is the state they share, and the actions change it before they build their answer, so that the
 * answer shows the new standing. The step that brings left to 0 also calls finish for the clear
 * bonus.
 */
import { text } from '../form';
import { sentence } from '../sentence';
import { eventState } from '../world/events';
import { itemBy, pictureOf } from '../world/goods';
import {
  askFriends,
  type Card,
  drawCard,
  drawPayout,
  type Game,
  games,
  helpOut,
  type Payout,
  pay,
  runs,
  symbolOf,
  type Turns,
  turnsOf,
} from '../world/minigames';
import type { Player } from '../world/player';
import { grouped } from '../world/record';
import { ago, DAY, HOUR, spell } from '../world/time';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { stepMission } from './missions';

const MISSION = 4;
/**
 * The wagers that deal accepts. guide writes the same three out for its payout lists, so a change
 * here has to be made there too.
 */
const WAGERS = [1, 2, 4];
const HANDS_TO_MASTER = 25;
/** How many shots are shown one by one. */
const CLIP = 8;

/**
 * Hours stand unpadded, minutes and seconds take two digits: 3725 seconds give 1:02:05.
 */
const clock = (seconds: number): string =>
  [seconds / HOUR, (seconds / 60) % 60, seconds % 60]
    .map((part, place) => String(Math.floor(part)).padStart(place ? 2 : 1, '0'))
    .join(':');

/**
 * Zero and negative seconds give no timer, so callers may pass a time that has run out without
 * testing it first.
 */
const timer = (seconds: number) => (seconds > 0 ? { time: seconds, ts: clock(seconds) } : undefined);

/** Until the event is over, or the round that was begun. */
function secondsLeft({ world, player }: PlayerAsk, { game, ends }: Turns): number {
  // A game with a length of its own counts down to the end of its round. Before a round has begun
  // ends is 0, so the result is far below zero and record takes the game for inactive. The
  // calendar has no such length and follows its event.
  return game.lasts ? ends - player.now() : eventState(world, 'calendar').left;
}

/**
 * Keyed by game type, as AMMO_ICONS, STATES and INTROS are: a new type needs an entry in each of
 * the four.
 */
const TITLES = {
  calendar: { targets_title: 'Doors', shots_title: 'Keys' },
  high_roller: { targets_title: 'Hands', shots_title: 'Chips' },
  shooter: { targets_title: 'Targets', shots_title: 'Shots' },
};

const AMMO_ICONS = { calendar: 'icon-key', high_roller: 'icon-chip', shooter: 'icon-bullets' };

/** How a player stands in any game. */
function record(ask: PlayerAsk, turns: Turns) {
  const { player } = ask;
  const { game, units, wait, left, finished } = turns;
  // Active needs both time and targets, so a cleared round loses its timer even with hours left.
  // For an inactive game with a length, time_left shows the full length before a round has begun,
  // 0:00:00 after its time has run out, and nothing once the targets are cleared.
  const seconds = secondsLeft(ask, turns);
  const active = seconds > 0 && left > 0;
  return {
    id: game.id,
    u_id: player.id,
    game_type: game.type,
    game_name: game.name,
    num_shots: units,
    shot_label: game.type === 'high_roller' ? 'Chip(s)' : game.unit,
    game_timer: timer(active ? seconds : 0),
    shot_timer: timer(wait),
    time_left: !active && game.lasts && left > 0 ? clock(turns.ends ? 0 : game.lasts) : undefined,
    active,
    first_game: finished === 0 && left === game.targets && !turns.ends,
    show_help: true,
    friends_helping: turns.helpers.size,
    friends_required: game.friends,
    offer: player.credits,
    targets_left: left,
    total_targets: game.targets,
  };
}

function listed(ask: PlayerAsk, game: Game) {
  const { world, player, picture } = ask;
  const turns = turnsOf(world, player, game);
  const { place, targets, prize } = game;
  // A closed game stays in the list, marked as locked, while inGame turns away requests for it.
  const open = runs(world, game);
  const item = itemBy(prize.item);
  const seconds = secondsLeft(ask, turns);
  return {
    ...record(ask, turns),
    ...TITLES[game.type],
    loc_name: place,
    list_view: picture(`minigame/list_${game.type}.png`),
    rewards: {
      points: { xp: prize.xp, cash: grouped(prize.cash), fp: prize.credits || undefined },
      items: [{ type: item.type, name: item.name }],
    },
    status: open,
    time_left_text: seconds > 0 ? spell(seconds) : undefined,
    in_progress: turns.done.size > 0 && turns.left > 0 ? 'Under way' : undefined,
    ...progress(turns, `${targets - turns.left} / ${targets}`),
    ...(!open && {
      locked: true as const,
      cal_lock: `Opens again in ${spell(eventState(world, 'calendar').left)}`,
    }),
  };
}

/**
 * Rounded down, so that 100 is reached with the last target and not before: 23 of 24 doors give
 * 95.
 */
const progress = ({ game, left }: Turns, rate_text: string) => ({
  rate: Math.floor(((game.targets - left) * 100) / game.targets),
  rate_text,
});

type Play = PlayerAsk & { turns: Turns };

/** An action of one game, which has to run. */
const inGame =
  <Given>(idOf: (ask: PlayerAsk) => string | undefined, action: (play: Play) => Given) =>
  (ask: PlayerAsk) => {
    // Null stands for an unknown id as well as for a game that does not run now. An action that
    // wants words for it puts a refusal behind ??, as load_minigame does; otherwise the null is
    // the answer.
    const game = games.find(({ id }) => id === idOf(ask));
    if (!game || !runs(ask.world, game)) return null;
    return action({ ...ask, turns: turnsOf(ask.world, ask.player, game) });
  };

const byPath = <Given>(action: (play: Play) => Given) => inGame(({ args }) => args[0], action);

const OVER = 'This challenge is over.';

const calendar = (play: Play) => ({
  ...record(play, play.turns),
  game_type: 'calendar' as const,
  targets_label: 'Doors',
  background_img: play.picture('minigame/long_night.png'),
});

const cardGame = (play: Play) => ({
  ...record(play, play.turns),
  game_type: 'high_roller' as const,
  achievement: achievement(play.turns),
});

const OLD_HAND = {
  a_id: 'old_hand',
  cat: 'minigame',
  msg: `Old Hand: ${HANDS_TO_MASTER} hands played`,
  src: 'minigame_4_2.png',
};

const achievement = ({ hands }: Turns) => ({
  image: OLD_HAND.src,
  text: `Old Hand: play ${HANDS_TO_MASTER} hands`,
  completed: Math.min(hands, HANDS_TO_MASTER),
  count: HANDS_TO_MASTER,
});

function shooter(play: Play) {
  const { turns } = play;
  const { game, units, left, canPlayAgain } = turns;
  const common = record(play, turns);
  // With 11 shots, 8 are shown singly and 3 are told as hidden. With 8 or fewer the difference is
  // 0, which becomes undefined.
  const shots_to_show = Math.min(units, CLIP);
  return {
    ...common,
    ...progress(turns, `${game.targets - left} of ${game.targets} down`),
    game_type: 'shooter' as const,
    location_name: game.place,
    theme_name: game.name,
    container_theme_name: 'tin',
    store_open: canPlayAgain,
    can_start: !common.active && canPlayAgain,
    shots_to_show,
    max_shots_to_show: CLIP,
    shots_to_hide: units - shots_to_show || undefined,
    ammo_label: 'Shots',
    ammo_label_upper: 'SHOTS',
    action_label: 'SHOOT',
    target_label_upper: 'TARGET',
    targets_label: 'Targets',
  };
}

/**
 * Picks the builder by game type, so that actions shared by the games, such as buying shots,
 * answer in the right shape.
 */
const STATES = { calendar, high_roller: cardGame, shooter };

const state = (play: Play) => ({ minigame: STATES[play.turns.game.type](play) });

const itemRecord = ({ picture }: PlayerAsk, id: string) => {
  const item = itemBy(id);
  return {
    name: item.name,
    simple_name: item.name,
    type: item.type,
    src: picture(pictureOf(item)),
    atk: item.attack,
    def: item.defense,
  };
};

/** The round is won: the bonus is paid, and can be won again. */
function finish({ player, turns }: Play): void {
  // Nothing here guards against a second call: the callers come here once, right after the target
  // that brings left to 0. openDoor builds its answer afterwards, so its completed count includes
  // this round.
  turns.finished += 1;
  player.challenges.won += 1;
  pay(player, turns.game.prize);
  turns.tell('Clear bonus', itemBy(turns.game.prize.item).name);
}

/**
 * Parts that are missing or zero drop out: 10 xp and 500 cash read "+10 XP, $500", and an empty
 * payout falls through to the last words.
 */
const wonWords = ({ xp, cash, credits, item }: Payout): string =>
  [xp && `+${xp} XP`, cash && `$${grouped(cash)}`, credits && `${credits} RC`, item && itemBy(item).name]
    .filter(Boolean)
    .join(', ') || 'nothing this time';

const DOORS = {
  even_color: 'a3803a',
  even_border: 'ffd877',
  odd_color: '2a3836',
  odd_border: '8fb0a6',
};

/**
 * Doors are numbered from 1 and stand four to a row: door 4 has index 3 and is in row 1, door 5
 * has index 4 and starts row 2.
 */
function doors(play: Play) {
  const { world, picture, turns } = play;
  const { game, done, left } = turns;
  const ends = world.now() + eventState(world, 'calendar').left;
  return {
    doors: Array.from({ length: game.targets }, (_, index) => ({
      door: index + 1,
      row: Math.floor(index / 4) + 1,
      open: done.has(index + 1),
    })),
    ...DOORS,
    door_imgs: [1, 2, 3, 4].map((number) => picture(`minigame/locker_${number}.png`)),
    bg_src: picture('minigame/long_night.png'),
    header_src: picture('minigame/title_long_night.png'),
    start_ts: ends - 8 * DAY,
    end_ts: ends,
    game_timer: timer(secondsLeft(play, turns)),
    targets_left: left,
    total_targets: game.targets,
  };
}

function openDoor(play: Play) {
  const { world, player, turns, args, picture } = play;
  // A missing or garbled door becomes NaN and fails the integer test, as 2.5 does.
  const door = Number(args[2]);
  const no = (message: string) => ({ minigame: calendar(play), ...refuse({ message }) });
  if (!Number.isInteger(door) || door < 1 || door > turns.game.targets) return no('There is no such door.');
  if (turns.done.has(door)) return no('That door is open already.');
  // spend takes the key and tells whether there was one. It comes after both door tests, so that a
  // wrong or open door costs nothing, and before done.add, so that no door opens unpaid.
  if (!turns.spend()) return no('You have no Keys left. Purchase more to go on!');
  turns.done.add(door);
  const payout = drawPayout(world, turns.game);
  pay(player, payout);
  turns.tell(`Door ${door}`, wonWords(payout));
  stepMission(player, MISSION, picture);
  // left has to be read after the door was added to done, or the last door would not count as
  // clearing the calendar.
  const cleared = turns.left === 0;
  if (cleared) finish(play);
  const { xp, cash, item } = turns.game.prize;
  return {
    minigame: calendar(play),
    response: {
      txn: true as const,
      message: wonWords(payout),
      payout: { xp: payout.xp, cash: payout.cash ?? '' },
      clear_payout: cleared ? { xp, cash, items: [itemRecord(play, item)] } : ([] as []),
      completed: turns.finished,
      max_plays: turns.game.plays,
    },
  };
}

const cardRecord = (card: Card) => ({ class: card.suit, symbol: symbolOf(card) });

const refuseCard = <Why extends string>(err: Why, msg: string) => ({
  txn: false as const,
  msg: { err, msg },
});

/** A hand stays on the table until it was played, also for somebody who never saw it. */
function deal(play: Play) {
  // deal_card leads here while the form has no bet_type, and to playHand when it has one.
  const { world, turns, form } = play;
  const wager = Number(text(form.wager));
  // An end of 0 means that no round has begun, which is no reason to refuse: the first hand begins
  // it.
  if (turns.left === 0 || (turns.ends && turns.ends <= world.now())) {
    return refuseCard('out_of_time', 'This round is over. Play again for another bonus!');
  }
  // With a hand on the table this block is skipped: the same dealer's card is shown again, no chip
  // is taken and the wager sent is not looked at.
  if (!turns.hand) {
    if (!WAGERS.includes(wager)) return refuseCard('wager', 'Nobody takes that wager.');
    if (turns.units === 0) return refuseCard('no_shots', 'You need a chip to be dealt in.');
    if (!turns.spend(wager)) return refuseCard('not_enough_shots', 'You have fewer chips than you wager.');
    // The round begins after the wager was paid, so that a refused deal does not start the clock.
    if (!turns.ends) turns.begin();
    turns.hand = { wager, dealer: drawCard(world) };
  }
  return {
    txn: true as const,
    cards: { dealer: cardRecord(turns.hand.dealer) },
    achievement: achievement(turns),
    game_timer: timer(secondsLeft(play, turns)),
    data: { chips: turns.units },
  };
}

function playHand(play: Play) {
  const { world, player, turns, form, picture } = play;
  const { hand, game } = turns;
  if (!hand) return refuseCard('no_hand', 'That hand has been played.');
  // Taken off the table before anything is paid, so that the same hand sent twice finds none the
  // second time. The local hand keeps the wager and the dealer's card for the rest of the method.
  turns.hand = undefined;
  turns.hands += 1;
  // The count rises by one a hand, so equality keeps the 26th from being celebrated again.
  if (turns.hands === HANDS_TO_MASTER) player.celebrate(OLD_HAND);
  const card = drawCard(world, hand.dealer);
  const higher = card.rank - hand.dealer.rank;
  const draw = higher === 0;
  // The > binds tighter than ===, so this asks whether the card went the way that was bet. Dealer
  // 9, card 5: higher is -4, so the left side is false; a bet on lower makes the right side false
  // too, and the hand is won. A bet_type other than 'higher' counts as lower.
  const won = !draw && higher > 0 === (text(form.bet_type) === 'higher');
  // A draw gives the wager back and clears no target; after a loss the chips stay spent.
  if (draw) turns.gain(hand.wager);
  const one = drawPayout(world, game);
  // The wager multiplies XP and cash: 5 XP at a wager of 4 pay 20. Credits or an item in the drawn
  // payout are not carried over.
  const payout = { xp: (one.xp ?? 0) * hand.wager, cash: (one.cash ?? 0) * hand.wager };
  if (won) {
    // The size of done counts the wins, so each win adds the next free number.
    turns.done.add(turns.done.size + 1);
    pay(player, payout);
  }
  turns.tell(draw ? 'Draw' : won ? 'Won' : 'Lost', `${symbolOf(card)} against ${symbolOf(hand.dealer)}`);
  stepMission(player, MISSION, picture);
  const complete = turns.left === 0;
  if (complete) finish(play);
  const { cash, xp, credits, item } = game.prize;
  const src = pictureOf(itemBy(item));
  const items = [{ name: itemBy(item).name, src, cdn_url: picture('') }];
  return {
    txn: true as const,
    cards: { player: cardRecord(card), dealer: cardRecord(hand.dealer) },
    process: { game_won: won },
    data: { chips: turns.units, wins_earned: turns.done.size, wins_required: game.targets },
    ...(won && { payout: { response_array: payout } }),
    ...(complete && { complete: { response_message: { cash, fps: credits, xp, items } } }),
  };
}

function shoot(play: Play) {
  const { world, player, turns, picture } = play;
  // Unlike at the card table, an end of 0 is refused here too: shooting needs a round begun by
  // do_minigame_start. Both tests come before spend, so a shot at a closed range costs nothing.
  if (turns.left === 0 || turns.ends <= world.now()) {
    return {
      minigame: shooter(play),
      response: null,
      generic_response: { txn: false, msg: 'The range is closed.' },
    };
  }
  if (!turns.spend()) {
    return {
      minigame: shooter(play),
      ...refuse({ message: 'You are out of shots.', buy_shots: true as const }),
    };
  }
  // A shot that was paid for fells the next target, whatever the payout turns out to be.
  turns.done.add(turns.done.size + 1);
  // percent is taken out so that it does not slip into the answer with points. wonWords gets it
  // back because it takes a whole Payout.
  const { percent, credits, item, ...points } = drawPayout(world, turns.game);
  const payout = { ...points, credits, item };
  // XP alone decides whether the answer speaks of a win; whatever else the payout holds is paid
  // all the same.
  const won = Boolean(points.xp);
  pay(player, payout);
  turns.tell(`Target ${turns.done.size}`, wonWords({ percent, ...payout }));
  stepMission(player, MISSION, picture);
  const cleared = turns.left === 0;
  if (cleared) finish(play);
  const { prize } = turns.game;
  return {
    minigame: shooter(play),
    response: {
      txn: true as const,
      message: won ? 'Clean hit.' : 'It fell, but there was nothing behind it.',
      state: { won_payout: won, missed_payout: !won },
      payout: { ...points, fps: credits, item: item ? itemRecord(play, item) : undefined },
      ...(cleared && {
        clear_payout: {
          title: 'Every target is down!',
          xp: prize.xp,
          cash: prize.cash,
          points: prize.credits,
          items: [itemRecord(play, prize.item)],
        },
      }),
    },
  };
}

/**
 * times raises XP and cash alone, just as playHand pays a wager. A missing amount stays missing
 * instead of becoming NaN.
 */
const payoutRow = (play: Play, { percent, credits, item, ...points }: Payout, times = 1) => ({
  payout_percent: percent,
  xp: points.xp && points.xp * times,
  cash: points.cash && points.cash * times,
  points: credits,
  item: item ? itemRecord(play, item) : undefined,
});

/** What can be won, and how the game is played. */
function guide(play: Play) {
  const { game } = play.turns;
  const { unit, friends, targets, free, prize } = game;
  const single = game.payouts.filter(({ xp }) => xp);
  // One list per wager, highest first: 10 XP stand as 40, 20 and 10. The other games get lists[2],
  // the plain amounts, so the order matters.
  const lists = [4, 2, 1].map((wager) => single.map((payout) => payoutRow(play, payout, wager)));
  // The interval is in seconds: 1800 reads as 30 minutes, 7200 as 2 hours.
  const wait = free.every < HOUR ? `${free.every / 60} minutes` : `${free.every / HOUR} hours`;
  return {
    header_src: play.picture('minigame/title_long_night.png'),
    clear_payout: {
      items: [{ ...itemRecord(play, prize.item), cash: prize.cash, xp: prize.xp, points: prize.credits }],
    },
    single_payout_title: 'Single Payouts',
    single_payout: game.type === 'high_roller' ? lists : lists[2],
    help: {
      intro: { title: 'How it works', body: INTROS[game.type] },
      clear_payout: {
        title: 'The clear bonus',
        body: `Clear all ${targets} and it is yours, on top of what each one brings.`,
      },
      ammo: {
        title: `${unit}s`,
        body: `Each turn takes one. A free one comes every ${wait} while you have fewer than ${free.most}.`,
      },
      store: { title: 'The store', body: `Need more? ${unit}s are sold for Relief Credits.` },
      friend_help: {
        title: 'Friends',
        body: `${friends} friends who lend a hand bring you another ${unit}.`,
      },
    },
  };
}

/**
 * The numbers of lockers and tins are fixed words here and do not follow game.targets.
 */
const INTROS = {
  calendar:
    'Twenty-four lockers, one picture. Every key opens a door, and there is something behind each. Open them all to see what the night hides.',
  high_roller:
    'The dealer turns a card. Say whether yours will be higher or lower: an ace beats everything, a two beats nothing.',
  shooter: 'Twelve tins on the fence. Every shot fells one, and some of them rattle.',
};

const INSUFFICIENT = 'Insufficient Relief Credits!';

/** How a friend's help went, in the words that the friend reads. */
function help({ world, player }: PlayerAsk, gameId?: string, friendId?: string) {
  const friend = world.player(friendId);
  const game = games.find(({ id }) => id === gameId);
  if (!friend || !game) return { txn: false, msg: 'Nobody needs help here.' };
  // helpOut gives back the reason when it refuses and nothing when the help went through, so
  // points are earned for help that counted.
  const refused = helpOut(world, player, friend, game);
  if (refused) return { txn: false, msg: refused };
  player.gamerPoints.earn('friend_helped');
  return { txn: true, msg: sentence`You have helped ${friend.name} in ${game.name}.` };
}

/** Whoever comes back to a calendar that they have cleared finds it closed again, as often as it may be played. */
const loadGame = byPath((play) => {
  const { turns } = play;
  // Begun before state reads the turns, so that the answer shows the new round. Loading does not
  // restart the other games: the range waits for do_minigame_start, the card table for
  // reset_minigame.
  if (turns.game.type === 'calendar' && turns.left === 0 && turns.canPlayAgain) turns.begin();
  return state(play);
});

export const minigameActions = answering<PlayerAsk>()({
  load_minigame_list: (ask) => ({ minigames: games.map((game) => listed(ask, game)) }),

  load_minigame: (ask) => loadGame(ask) ?? refuse({ msg: OVER }),

  get_calendar_doors: byPath(doors),
  do_minigame_shoot_target: (ask) => byPath(openDoor)(ask) ?? refuse({ message: OVER }),

  deal_card: inGame(
    ({ form }) => text(form.game),
    (play) => (play.form.bet_type ? playHand(play) : deal(play)),
  ),
  reset_minigame: inGame(
    ({ form }) => text(form.minigame_id),
    (play) => {
      play.turns.begin();
      const minigame = cardGame(play);
      return { minigame, game_timer: minigame.game_timer };
    },
  ),

  do_minigame_start: byPath((play) => {
    const { turns, world } = play;
    // free serves twice: as the leave to begin a round and as the txn of the answer. A round with
    // time and targets left is not begun anew.
    const running = turns.ends > world.now() && turns.left > 0;
    const free = !running && turns.canPlayAgain;
    if (free) turns.begin();
    const msg = free ? 'The tins are up. Take your time.' : 'You can’t start now.';
    return { minigame: shooter(play), response: null, generic_response: { txn: free, msg } };
  }),
  do_minigame_shoot: byPath(shoot),

  do_minigame_store: byPath(({ turns }) => ({
    items: turns.game.tiers.map((tier, index) => ({
      tier: index + 1,
      ammo_icon: AMMO_ICONS[turns.game.type],
      ...tier,
    })),
  })),
  do_minigame_buyshots: byPath((play) => {
    const { player, turns, args } = play;
    // The store counts its tiers from 1, hence the step back. 0, a number past the end and
    // anything unreadable find no tier and are refused.
    const tier = turns.game.tiers[Number(args[1]) - 1];
    if (!tier) return refuse({ message: 'That offer is gone.' });
    // The price is tested before credits are spent, and the units are added before state is read,
    // so that the answer shows the new number.
    if (player.credits < tier.cost) return refuse({ message: INSUFFICIENT, cost: tier.cost });
    player.spendCredits(tier.cost, 'minigame');
    turns.gain(tier.payout);
    const { unit } = turns.game;
    const message = `You have bought ${tier.payout} ${unit}${tier.payout > 1 ? 's' : ''}.`;
    return { ...state(play), response: { txn: true as const, message, cost: tier.cost } };
  }),

  load_minigame_help_data: byPath(({ turns }) => ({
    help: { helping: turns.helpers.size, required: turns.game.friends },
  })),
  do_minigame_request_help: byPath(({ world, player, turns }) => {
    const asked = askFriends(world, player, turns.game);
    const msg = asked ? 'Your friends have been asked for help!' : 'Your friends know already.';
    return { response: { txn: asked, msg } };
  }),
  do_minigame_help: (ask) => help(ask, ask.args[0], ask.args[1]),
  minigame_help_friend: (ask) => help(ask, ask.args[0], ask.args[1]),

  do_minigame_feed: byPath(({ world, turns }) => ({
    feed_items: turns.feed.map(({ title, words, at }) => ({
      text: `${title}: ${words} (${ago(world.now() - at)} ago)`,
    })),
  })),
  do_minigame_payoutlist_help: byPath(guide),
  do_minigame_howtoplay: byPath((play) => guide(play).help),
  do_minigame_payoutlist_shooter: byPath((play) => {
    const { prize, payouts } = play.turns.game;
    const { xp, cash, credits: points, item } = prize;
    return {
      clear_payout_title: 'Clear Bonus',
      clear_payout: [{ xp, cash, points, items: [itemRecord(play, item)] }],
      single_payout_title: 'Single Payouts',
      single_payout: payouts.filter(({ xp }) => xp).map((payout) => payoutRow(play, payout)),
    };
  }),
});

/** The calendar at home: whether there are keys for it, else when the next one comes. */
export function calendarAtHome({ world, player }: { world: PlayerAsk['world']; player: Player }) {
  // The ! relies on games holding a calendar.
  const game = games.find(({ type }) => type === 'calendar')!;
  // listed reads left as the time until the calendar opens again when it is closed, so null goes
  // out then instead of a remaining time.
  const { active, left } = eventState(world, 'calendar');
  const turns = turnsOf(world, player, game);
  return { time_left: active ? left : null, has_shots: turns.units > 0, next_shot: turns.wait };
}
