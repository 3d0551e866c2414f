/*
 * Runs real engines against a sandbox server that is started anew for each test, with a stub in
 * place of the framework. Each player comes from play(), which signs an engine on and keeps what
 * its receiver hears; the tests then give orders to the engine or change the sandbox's world
 * directly, and wait until the answers have come back. Since answers arrive later, a check right
 * after an order sees only what the engine decides by itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Sandbox, startSandbox } from '../../../sandbox';
import { leaveFaction } from '../../../sandbox/world/factions';
import type { Group } from '../../../sandbox/world/groups';
import type { Framework } from '../../framework/types';
import { adoptFramework, framework } from '../../plugins/framework';
import { ChatEngine } from './engine';
import type { ReceiverEvent } from './events';

let sandbox: Sandbox;
/**
 * Holds the values of the player who was set up last. The stub user reads it whenever it is asked,
 * so a sign-on after a broken connection takes these values too, whichever engine makes it.
 */
let record: Record<string, unknown>;
const engines: ChatEngine[] = [];

beforeEach(async () => {
  sandbox = await startSandbox({ port: 0 });
  const user = { get: (field: string) => record[field] };
  adoptFramework({
    log: () => {},
    err: vi.fn(),
    getNetwork: () => 'pass',
    fetchObject: () => user,
    // With "prod" the connection reads the address under chat_url.prod.https, and the developers'
    // switch for doing without chat doesn't apply. Other keys give false.
    config: (key: string) => ({ env: 'prod', 'chat_url.prod.https': sandbox.url })[key] ?? false,
  } as unknown as Framework);
});
afterEach(async () => {
  // Engines go before the server: one that saw its line break could set a timer and dial again
  // during the next test. The splice also empties the list for that test.
  for (const engine of engines.splice(0)) engine.disconnect();
  await sandbox.close();
});

/** Someone of the cast, with everything that their screens hear. */
async function play(index: number) {
  const player = sandbox.world.players[index]!;
  record = { is_valid: true, encoded_handshake: player.handshake, u_id: player.id, name: player.name };
  const engine = new ChatEngine();
  engines.push(engine);
  const heard: [ReceiverEvent, unknown[]][] = [];
  const receiver = { chatEvent: (type: ReceiverEvent, args: unknown[]) => heard.push([type, args]) };
  const count = (type: ReceiverEvent) => heard.filter(([one]) => one === type).length;
  const connected = await engine.qSetup(framework, receiver);
  // Only lines said live count here; those that come with a room's history are left out.
  const lines = () =>
    heard.flatMap(([type, [line]]) => (type === 'chat_message' ? (line as { msg: string }).msg : []));
  return { engine, player, heard, count, lines, connected };
}

test('words go out once the room has let the player in, and to nobody else', async () => {
  const ada = await play(0);
  const bricks = await play(1);
  // The last place was a group.
  bricks.engine.joinRoom('groups');
  await vi.waitFor(() => expect(bricks.engine.isIn('world')).toBe(true));

  ada.engine.joinRoom('job');
  // Joining clears the mark of having entered, so words are refused until the room's history
  // arrives.
  expect(ada.engine.postMessage('Too early')).toBe(false);
  await vi.waitFor(() => expect(ada.count('history')).toBe(1));
  expect(ada.engine.postMessage('For the jobs')).toBe(true);

  // Without a faction she hears the world, and can still share: that names its room.
  ada.engine.joinRoom('faction');
  expect(ada.engine.postMessage('For my faction')).toBe(false);
  await vi.waitFor(() => expect(ada.engine.isIn('world')).toBe(true));
  expect(ada.count('no_faction')).toBe(1);
  ada.engine.setFaction(false);
  // The current room is the world by now, so the missing faction doesn't stop the message. Bricks
  // hearing this line alone also shows that the words for the jobs stayed in their room.
  expect(ada.engine.postDirect('Shared with all', 'world')).toBe(true);
  await vi.waitFor(() => expect(bricks.lines()).toEqual(['Shared with all']));
});

test('a broken connection comes back to the room and to the group, with all that was said', async () => {
  const ada = await play(0);
  const bricks = await play(1);
  ada.engine.joinRoom('job');
  bricks.engine.joinGroup(1, 'group_join');
  await vi.waitFor(() => expect(bricks.count('groups_history')).toBe(1));

  sandbox.chat.drop();
  await vi.waitFor(() =>
    expect([ada.count('connection_lost'), bricks.count('connection_lost')]).toEqual([1, 1]),
  );
  expect(bricks.engine.postMessage('Lost')).toBe(false);
  // The first entry turned the way in into "group_switch", so Bricks comes back as a member and
  // doesn't join twice. The engine pauses before it dials again, hence more time than the default
  // second.
  await vi.waitFor(
    () => expect([ada.count('history'), bricks.count('groups_history')]).toEqual([2, 2]),
    5000,
  );
  expect(bricks.engine.postMessage('Back again')).toBe(true);
  await vi.waitFor(() => expect(bricks.lines()).toEqual(['Back again']));
});

test('callers who ask together share one sign-on, and hear when there is none', async () => {
  const ada = await play(0);
  ada.engine.disconnect();
  sandbox.chat.drop(60_000);
  // The first call dials, and the second finds someone waiting and only adds itself. One failure
  // settles both.
  expect(await Promise.all([ada.engine.qConnect(), ada.engine.emit('shop')])).toEqual([false, false]);

  sandbox.chat.drop();
  record.encoded_handshake = 'made up';
  // A refused sign-on is tried again five times, so this settles with the sixth refusal.
  expect(await ada.engine.qConnect()).toBe(false);
  const waiting = ada.engine.qConnect();
  // Closing settles the waiting call at once, and the dialling under way stops when it finds
  // nobody waiting.
  ada.engine.disconnect();
  expect(await waiting).toBe(false);
});

test('a muted player is known by the text of their id', async () => {
  const ada = await play(0);
  expect(ada.engine.muteUser(1001)).toBe(true);
  expect(ada.engine.isMuted('1001')).toBe(true);
  // The engine's own list changes as the order goes out, before the server has handled it. That
  // works only once the server has sent its list, as there is nothing to add to before.
  expect(sandbox.world.players[0]!.muted).toEqual(new Set());
  await vi.waitFor(() => expect(sandbox.world.players[0]!.muted).toEqual(new Set(['1001'])));
  ada.engine.disconnect();
  expect(ada.engine.muteUser(1002)).toBe(false);
});

test('the group that a player has left meanwhile keeps neither the player nor their words', async () => {
  const ada = await play(0);
  ada.engine.joinGroup(1);
  ada.engine.joinRoom('world');
  await vi.waitFor(() => expect(ada.count('history')).toBe(1));
  // The group's history arrives when the current room is already the world, so it is dropped
  // before receivers hear of it.
  expect([ada.engine.getRoom(), ada.count('groups_history')]).toEqual(['world', 0]);
  ada.engine.postMessage('Hello');
  await vi.waitFor(() => expect(ada.lines()).toEqual(['Hello']));
});

test('of several rooms asked for in a row the last one opens, with its own words', async () => {
  const ada = await play(0);
  for (const room of ['world', 'job', 'faction', 'job']) ada.engine.joinRoom(room);
  await vi.waitFor(() => expect(ada.engine.isIn('job')).toBe(true));
  const lines = ada.heard.flatMap(([type, [said]]) =>
    type === 'history' ? (said as { msg: string }[]) : [],
  );
  expect(lines[0]?.msg).toBe('Need one more hand on Hold the Crane Bridge');
  // Each name differs from the one before, so four orders go out. Answers to the first three are
  // late while another is awaited, and even the missing faction goes unmentioned.
  expect([ada.count('history'), ada.count('no_faction')]).toEqual([1, 0]);
});

test('what the server leaves unanswered takes no answer from what is asked next', async () => {
  const ada = await play(0);
  ada.player.inLounge = true;
  ada.engine.joinRoom('lounge');
  await vi.waitFor(() => expect(ada.engine.isIn('lounge')).toBe(true));
  await ada.engine.emit('opt_out_lounge');
  ada.engine.joinRoom('world');
  await vi.waitFor(() => expect(ada.engine.isIn('world')).toBe(true));

  // There is nothing to leave, and some time later another group is closed to her.
  await ada.engine.emit('group_leave', 2);
  // If the refusal were taken as the answer to group_leave, the engine would stay on its way to
  // the group. The clock is moved on 11 seconds so that the old question no longer claims it.
  const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 11_000);
  ada.engine.joinGroup(2);
  await vi.waitFor(() => expect(ada.engine.isIn('world')).toBe(true));
  later.mockRestore();
});

test.each<[string, (bricks: Played) => void]>([
  ['is put out of', ({ player }) => leaveFaction(sandbox.world, player.faction!, player)],
  [
    'learns by the new credential that they have left',
    ({ player, engine }) => {
      player.faction!.part(player);
      // The world was changed without the chat's knowledge. The engine learns of it from the reply
      // to this credential, and then acts as if the faction's room had refused the player.
      engine.updateHandshake();
    },
  ],
])('whoever %s their faction hears the world from then on', async (_how, part) => {
  const bricks = await play(1);
  bricks.engine.joinRoom('faction');
  await vi.waitFor(() => expect(bricks.engine.isIn('faction')).toBe(true));
  part(bricks);
  await vi.waitFor(() => expect(bricks.engine.isIn('world')).toBe(true));
  expect(bricks.count('no_faction')).toBe(1);
});

type Played = Awaited<ReturnType<typeof play>>;

test.each<[string, (member: Played, owner: Played, group: Group) => void]>([
  [
    'refuses a player',
    ({ player, engine }, _owner, group) => {
      group.remove(player);
      engine.joinGroup(2, 'group_accept_invite');
    },
  ],
  ['was left', ({ engine }) => engine.leaveGroup(1)],
  [
    'put a player out who was away',
    ({ player }, _owner, group) => {
      // Followed by a drop, the removal comes to light at the next sign-on, when the engine knocks
      // at the group again and asks for the list of groups.
      group.remove(player);
      sandbox.chat.drop();
    },
  ],
  [
    'got a new name, and put a player out',
    ({ player }, { engine }) => {
      // The new name comes first, so the member's engine must find by id, not by name, that the
      // group is missing from its list.
      engine.emit('group_settings_changed', 1, 'The Soup Committee', 1);
      engine.emit('group_remove_user', String(player.id), 1, true);
    },
  ],
])('a group that %s is not asked for again', async (_how, part) => {
  const owner = await play(0);
  // The member is set up after the owner, so that record holds the member's values when the
  // connection is made anew.
  const member = await play(2);
  const group = sandbox.world.groups.find(1)!;
  const isBack = () => vi.waitFor(() => expect(member.engine.isIn('job')).toBe(true), 5000);
  member.engine.joinRoom('job');
  await isBack();
  member.engine.joinGroup(1);
  await vi.waitFor(() => expect(member.engine.isIn('groups')).toBe(true));
  part(member, owner, group);
  await isBack();

  // The group would take the player back now, so only an engine that has forgotten it stays in the
  // job room.
  group.members.add(member.player);
  const lost = member.count('connection_lost');
  sandbox.chat.drop();
  // Without this wait, isBack could pass on the state before the break. The count is relative
  // because one case has lost a connection already.
  await vi.waitFor(() => expect(member.count('connection_lost')).toBe(lost + 1));
  await isBack();
  expect(member.count('groups_history')).toBe(1);
});
