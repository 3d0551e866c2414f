/*
 * Serves matches over socket.io. One timer moves the time of them all, while each incoming message
 * is traced from its credential to a match and a fighter and then given to the answer of its name.
 * Answers act on the match or reply on the socket directly. `auth_user` also registers a `Line`,
 * which turns what happens in the match into messages for that socket, so it has to come before a
 * client can be told of changes.
 */
import type { Namespace, Server, Socket } from 'socket.io';
import type { MatchNews, MatchOrders, OrderData } from '../../src/contract/royale_match';
import { hear } from '../hear';
import { CONTENT } from '../localise';
import { own } from '../own';
import type { Picture } from '../world/record';
import type { Line } from '../world/royale';
import type { World } from '../world/world';
import type { Fighter } from './fighter';
import { type Match, MOST_BOOSTS, MOST_MEDKITS } from './match';
import { countRecord, playerRecord, stateRecord, targetRecord } from './records';

/** In milliseconds. */
const STEP = 100;

export interface RoyaleServer {
  /** Breaks every line to it. For so many milliseconds none can be made. */
  drop(absence?: number): void;
  close(): void;
}

interface Guest {
  match: Match;
  fighter: Fighter;
  socket: Socket<MatchOrders, MatchNews>;
  picture: Picture;
}

/**
 * Mapped over the contract, so a message added to `MatchOrders` doesn't compile until it has an
 * answer here.
 */
type Answers = { [Name in keyof MatchOrders]: (guest: Guest, data: OrderData<Name>) => void };

/** By the message that each one answers. */
const answersIn = (royale: World['royale']): Answers => ({
  auth_user(guest) {
    const { fighter, socket } = guest;
    // Kept as one object because the disconnect handler compares by identity: a second `auth_user`
    // registers a new line, and the end of the older socket then leaves it alone.
    const line = lineOf(guest);
    handOver(guest);
    royale.lines.set(fighter, line);
    socket.once('disconnect', () => {
      // Another one may have taken its place.
      if (royale.lines.get(fighter) === line) royale.lines.delete(fighter);
    });
    socket.emit('authUserResponse');
  },
  update_sr(guest) {
    // Handing over comes first, so that the change reported below already holds what was bought.
    handOver(guest);
    guest.socket.emit('updateSrResponse');
    guest.match.change(guest.fighter);
  },
  getGamePlayer: ({ match, fighter, socket }) =>
    socket.emit('getGamePlayerResponse', { id: fighter.id, gameId: match.id }),
  getGameState({ match, fighter, socket, picture }) {
    socket.emit('getGameStateResponse', stateRecord(match, fighter, picture));
    // From time 0 on the gathering is over, and a client that joins now has missed the news with
    // `begins`, which brings the pool of an `fp` match. `others` is empty because the full state
    // has just gone out.
    if (match.time >= 0) royale.changed(fighter, { self: true, others: [], begins: true });
    // They may have missed the word for it.
    if (royale.results.get(fighter.who!)?.seen === false)
      socket.emit('gameOverResponse', { gameId: match.id });
  },

  attackPlayer: ({ match, fighter }, { targetId }) => match.attack(fighter, targetId),
  runaway: ({ match, fighter }) => match.run(fighter),
  useMedkitBoost: ({ match, fighter }) => match.useMedkit(fighter),
  useVitalityBoost: ({ match, fighter }) => match.useBoost(fighter),
  equipItem({ match, fighter }, { itemId }) {
    // `equip` doesn't ask whether the fighter lives, unlike the deeds that go through the match.
    if (!fighter.lives) return;
    fighter.equip(String(itemId));
    match.change(fighter);
  },

  canPlayerBuyMedkit({ match, fighter, socket }) {
    if (fighter.medkitsBought < MOST_MEDKITS) socket.emit('medkitPurchaseInitResponse');
    else match.say(fighter, 'No more medkits for you in this match');
  },
  canPlayerBuyVitalityBoost({ match, fighter, socket }) {
    // Boosts are limited by how many are carried now, so using one makes room; medkits are limited
    // by how many were bought in the whole match.
    if (fighter.boosts < MOST_BOOSTS) socket.emit('vitalityPurchaseInitResponse');
    else match.say(fighter, 'You can carry no more boosts');
  },
  initRepairItem({ match, fighter, socket }, { itemId }) {
    const item = fighter.find(String(itemId));
    if (item && item.durability < 100) socket.emit('itemLockResponse', item.id);
    else match.say(fighter, 'Nothing to repair');
  },

  disconnectSocket: ({ match, socket }) => socket.emit('kill_connection', { gameId: match.id }),
  leave_game: ({ match, socket }) => socket.emit('kill_connection', { gameId: match.id }),
});

/** The match server: an endpoint of its own, where each message carries the player's credential. */
export function openRoyale(io: Server, world: World): RoyaleServer {
  const { royale } = world;
  const answers = answersIn(royale);
  let closedUntil = 0;
  const endpoint: Namespace<MatchOrders, MatchNews> = io.of('/royale');
  // Each tick counts as 100 milliseconds however late it comes, so a delayed timer slows the match
  // instead of making it jump.
  const clock = setInterval(() => royale.pass(STEP), STEP);
  endpoint.use((_socket, next) => next(Date.now() < closedUntil ? new Error('closed') : undefined));

  endpoint.on('connection', (socket) => {
    socket.emit('mounted');
    hear(socket, (message, sr, data) => {
      const holder = royale.holderOf(sr);
      if (!holder) {
        // `true` closes the whole connection beneath, not just this namespace.
        socket.disconnect(true);
        return;
      }
      const picture: Picture = (name) => `http://${socket.handshake.headers.host}${CONTENT}morvaine/${name}`;
      const guest: Guest = { ...holder, socket, picture };
      // The cast drops the tie between a message's name and its data, so nothing is checked at run
      // time; that is why answers turn `itemId` into a string themselves.
      own(answers, message)?.(guest, data as never);
    });
  });

  return {
    drop(absence = 0) {
      // Set before the lines break, so that a client which reconnects at once is already refused.
      closedUntil = Date.now() + absence;
      endpoint.disconnectSockets(true);
    },
    // Only the clock stops; open sockets stay connected.
    close: () => clearInterval(clock),
  };
}

/** What was paid for is theirs from now on. */
function handOver({ fighter }: Guest): void {
  // `splice(0)` empties the list before the first thing is given, so a repeated message can't give
  // it twice.
  for (const give of fighter.owed.splice(0)) give();
}

function lineOf({ match, socket, picture }: Guest): Line {
  const gameId = match.id;
  return {
    say: (_guest, message) => socket.emit('gameError', { gameId, message }),
    changed(guest, { self, others, begins }) {
      const { entry } = match;
      // Spreading `false` adds nothing, so the message holds only the parts that have news.
      socket.emit('gameStateDiff', {
        ...(self && { player: playerRecord(match, guest, picture) }),
        ...(others.length > 0 && { targets: others.map((one) => targetRecord(match, one)) }),
        ...(begins && entry.kind === 'fp' && { pool: entry.pool }),
      });
    },
    killed(_guest, { id, isPinata }, { items, medkits, cases }) {
      const rewards = { items: items.map((item) => ({ id: item.id })), medkits, lootchests: cases };
      socket.emit('playerKilledResponse', { id, isPinata, rewards });
    },
    fell: () => socket.emit('targetKilledResponse', countRecord(match)),
    finished: () => socket.emit('gameOverResponse', { gameId }),
    closed: () => socket.emit('kill_connection', { gameId }),
  };
}
