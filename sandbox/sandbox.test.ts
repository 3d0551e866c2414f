/*
 * Drives a whole sandbox over HTTP and sockets, and reaches into its world where state has to be
 * arranged or read directly. A fresh server starts before each test and closes after it, so what
 * tests share is the clock, which moves forward and is not set back. Requests go through ask,
 * which gives the raw response, or through answer, which parses it as JSON. A test first signs in
 * and then spreads the fields it got into its later requests. Where one server is not enough, a
 * second is started and passed along as the place to ask.
 */
import { mkdtemp, writeFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { networkInterfaces, tmpdir } from 'node:os';
import { join } from 'node:path';
import connect from 'socket.io-client';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Sandbox, startSandbox } from '.';
import { UPGRADE_REWARD } from './areas/account';
import { SmallTalk } from './chat/small_talk';
import { deeds } from './deeds';
import { BossBattle, bossKinds } from './world/bosses';
import { liveInFactions } from './world/factions';
import { fight } from './world/fights';
import { fightBosses, wakeBosses } from './world/hunts';
import { receiptFor } from './world/sales';

/**
 * The sandbox is given a function that reads this variable, not its value, so a test can move time
 * while the server runs.
 */
let now = Date.UTC(2030, 0, 1);
let sandbox: Sandbox;

beforeEach(async () => {
  // Port 0 lets the system pick a free port, so runs side by side do not collide. The real one is
  // in sandbox.url.
  sandbox = await startSandbox({ port: 0, now: () => now });
});
// Spies are undone here so that a test that fails half way does not leave the console silent for
// the next. Returning the promise makes the runner wait until the server has closed.
afterEach(() => {
  vi.restoreAllMocks();
  return sandbox.close();
});

type Fields = Record<string, string>;

/**
 * The default sandbox is looked up at each call, not when the function is defined, so it is the
 * one of the current test. An undefined that answer passes on takes the defaults too.
 * URLSearchParams as the body makes fetch send a form.
 */
const ask = (path: string, fields: Fields = {}, { url } = sandbox, platform = 'web') =>
  fetch(`${url}/${platform}/mobile/${path}`, { method: 'POST', body: new URLSearchParams(fields) });

// biome-ignore lint/suspicious/noExplicitAny: answers are looked at field by field
const answer = async (path: string, fields?: Fields, where?: Sandbox, platform?: string): Promise<any> =>
  (await ask(path, fields, where, platform)).json();

/**
 * An address that is not known yet gets an account, so this also creates players. A refused
 * sign-in does not throw here: both tokens are then undefined.
 */
async function signIn(email: string, pass = 'secret', where = sandbox): Promise<Fields> {
  const { access_token, signed_request } = await answer('login_tp_user/', { email, pass }, where);
  return { access_token, signed_request, auth_network: 'pass' };
}

/**
 * This player is in each new world from the start, with allies and a stamina boost, so tests that
 * need a past do not have to build one.
 */
const veteran = () => signIn('player@morvaine.test', 'morvaine');

test('only a sign-in that was given out opens a session', async () => {
  const anna = await signIn('anna@example.test');
  expect(await answer('login_tp_user/', { email: 'anna@example.test', pass: 'guess' })).toEqual({
    result: false,
  });
  expect((await answer('refresh_user/', anna)).user.name).toBe('Anna');
  // No fields at all, a wrong signature beside a right token, and a network without a token are
  // all turned away with the same answer.
  for (const wrong of [{}, { ...anna, signed_request: 'x' }, { auth_network: 'pass' }] as Fields[]) {
    expect(await answer('refresh_user/', wrong)).toEqual({ invalid: true });
  }
  // A newer sign-in leaves the older one as it was; a new password ends both.
  const again = await signIn('anna@example.test');
  expect((await answer('refresh_user/', anna)).user.name).toBe('Anna');
  const { accounts } = sandbox.world;
  accounts.register('anna@example.test', 'changed', accounts.find('anna@example.test')!);
  for (const old of [anna, again]) expect(await answer('refresh_user/', old)).toEqual({ invalid: true });
});

test("an account goes by the provider's user, whatever the token, and is signed from its first answer on", async () => {
  // Only the last part differs between fb:carl:1 and fb:carl:2, so both have to lead to the same
  // u_id.
  const token = { access_token: 'fb:carl:1', auth_network: 'fb' };
  const { user, signed_request } = await answer('load_user/', token);
  // The signature is enough by itself, with neither token nor network beside it.
  const signed = await answer('refresh_user/', { signed_request });
  const later = await answer('refresh_user/', { access_token: 'fb:carl:2', auth_network: 'fb' });
  expect([signed.user.u_id, later.user.u_id]).toEqual([user.u_id, user.u_id]);
  // The network counts as well: the same token is refused under gg, and under anon it belongs to
  // somebody else.
  expect(await answer('refresh_user/', { ...token, auth_network: 'gg' })).toEqual({ invalid: true });
  expect((await answer('refresh_user/', { ...token, auth_network: 'anon' })).user.u_id).not.toBe(user.u_id);
});

test('a job costs energy, which comes back with time', async () => {
  const rook = await veteran();
  const { user: before } = await answer('refresh_user/', rook);
  const { quests } = await answer('load_quest', rook);
  // The job comes from the list that the server gave, so its cost and pay are compared with what
  // was announced and not with fixed numbers.
  const { user: tired, quest_response } = await answer(`do_quest/${quests[0].id}`, rook);
  expect(quest_response.txn).toBe(true);
  expect(tired).toMatchObject({ en: before.en - quests[0].en, cash: before.cash + quests[0].cash_val });

  // At a point a minute, 90 seconds bring one point back and leave half a minute over, hence the
  // 30 in en_curr.
  now += 90_000;
  expect((await answer('refresh_user/', rook)).user).toMatchObject({ en: tired.en + 1, en_curr: 30 });
  // A day is 1440 such minutes, more than enough to fill up. The value has to stop at en_max, and
  // en_curr is 0 once there is nothing to wait for.
  now += 86_400_000;
  expect((await answer('refresh_user/', rook)).user).toMatchObject({ en: before.en_max, en_curr: 0 });
});

test('a new player walks out of the tutorial', async () => {
  const dora = await signIn('dora@example.test');
  const { user, new_install } = await answer('load_user/', dora);
  expect([new_install, user.char_sel, user.ftue_key]).toEqual([true, true, 'char_select']);
  let { user: next } = await answer('do_char_select/2', dora);
  expect(next.char_sel).toBe(false);
  // Each step sends back the key that the last answer gave, so the walk follows the server's own
  // order. The limit turns a stage that leads back to itself into a failed test instead of an
  // endless loop.
  for (let steps = 0; next.ftue_key !== 'ftue_complete'; steps += 1) {
    expect(steps).toBeLessThan(50);
    next = (await answer(`ftue_stage_update_trigger/${next.ftue_key}`, dora)).user;
  }
  // The key ftue_complete is seen in the answer to the last step; a later refresh gives an empty
  // one.
  expect((await answer('refresh_user/', dora)).user.ftue_key).toBe('');
});

test('each sale is credited once, as the store tells it, however it is reported', async () => {
  const rook = await veteran();
  const player = sandbox.world.accounts.find('player@morvaine.test')!;
  // Gives whether the report was accepted and how many credits it brought this player. So [true,
  // 0] is a valid sale that pays him nothing now, and [false, 0] a refused one. The claimed
  // product_id is in none of the receipts, as the credit has to follow the receipt.
  const report = async (platform: string, order_id: string, receipt: string) => {
    const before = player.credits;
    const claims = { receipt, order_id, product_id: 'MVOFFERPOINTS52' };
    const { response } = await answer('validate_payment', { ...rook, ...claims }, sandbox, platform);
    return [response.txn, player.credits - before];
  };
  const [first, second] = ['a', 'b'].map((id) => ({ id, sku: 'MVOFFERPOINTS45' }));
  // One receipt can hold several sales. It is sent once for a and once for b, and each order pays
  // its own 100; c is not in it and is refused.
  const both = receiptFor(first!, second!);
  expect(await report('ios', 'a', both)).toEqual([true, 100]);
  expect(await report('ios', 'b', both)).toEqual([true, 100]);
  // A different receipt with the same order brings nothing more: the order's id decides whether it
  // was paid, not the receipt's text.
  expect(await report('ios', 'a', receiptFor(first!))).toEqual([true, 0]);
  expect(await report('ios', 'c', both)).toEqual([false, 0]);

  const sku = 'com.tessaroapps.mv.offerpoints53';
  expect(await report('and', 'c', receiptFor({ id: 'c', sku }))).toEqual([true, 100]);
  // Here the claimed order is new, but the receipt still holds c, so the sale counts as paid.
  expect(await report('and', 'again', receiptFor({ id: 'c', sku }))).toEqual([true, 0]);
  expect(await report('and', 'd', 'made up')).toEqual([false, 0]);
  const [ada] = sandbox.world.players;
  const had = ada!.credits;
  // Rook reports a sale whose receipt names Ada's account. He is told that it went through, and
  // the 100 credits go to her.
  expect(await report('and', 'd', receiptFor({ id: 'd', sku, account: String(ada!.id) }))).toEqual([true, 0]);
  expect(ada!.credits).toBe(had + 100);
});

test('the next answer to a path goes wrong as asked', async () => {
  const rook = await veteran();
  const { user } = await answer('refresh_user/', rook);
  const job = 'do_quest/301';
  // A fault is used up by the one answer it spoils, so each has to be set right before its
  // request.
  sandbox.fault('do_quest', 'refused');
  await expect(answer(job, rook)).rejects.toThrow();
  sandbox.fault('do_quest', 'error');
  expect((await ask(job, rook)).status).toBe(500);
  // Energy is as it was after both faults, so neither let the job run.
  expect((await answer('refresh_user/', rook)).user.en).toBe(user.en);

  // To the caller this looks like a refusal, but the energy is gone: the job was done and just its
  // answer went missing.
  sandbox.fault('do_quest', 'lost');
  await expect(answer(job, rook)).rejects.toThrow();
  expect((await answer('refresh_user/', rook)).user.en).toBeLessThan(user.en);

  // An object is laid over the usual answer, so the user is still in it beside the added field.
  sandbox.fault('refresh_user', { abort_execution: 'tests' });
  expect(await answer('refresh_user/', rook)).toMatchObject({
    abort_execution: 'tests',
    user: { u_id: user.u_id },
  });
  sandbox.fault('refresh_user', 'not_json');
  await expect(answer('refresh_user/', rook)).rejects.toThrow();
});

test('an unknown path says which', async () => {
  // The spy keeps the expected warning out of the test output and lets it be counted.
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The error names the first part of the path, without the /1 behind it.
  const response = await ask('no_such_thing/1');
  expect([response.status, await response.json()]).toEqual([
    404,
    { error: 'no such request: no_such_thing' },
  ]);
  expect(warn).toHaveBeenCalledOnce();
});

test('two sandboxes share nothing', async () => {
  const other = await startSandbox({ port: 0 });
  // The same address gets a different password in each sandbox. If accounts were shared, the
  // second sign-in would be refused, or the first password would work in the other one.
  await signIn('eve@example.test', 'one');
  await signIn('eve@example.test', 'two', other);
  expect(other.requests).toHaveLength(1);
  expect(await answer('login_tp_user/', { email: 'eve@example.test', pass: 'one' }, other)).toEqual({
    result: false,
  });
  await other.close();
});

test('this machine alone is let in, by each of its own addresses', async () => {
  const { port } = new URL(sandbox.url);
  const addresses = Object.values(networkInterfaces()).flatMap((known) => known ?? []);
  // Any answer counts as let in, whatever its status; a connection that is refused or cut rejects
  // the fetch and gives false. An IPv6 address has to stand in brackets within a URL.
  const reaches = ({ address, family }: (typeof addresses)[number]) =>
    fetch(`http://${family === 'IPv6' ? `[${address}]` : address}:${port}/sandbox/mail`).then(
      () => true,
      () => false,
    );
  // Node marks loopback addresses as internal. Those have to be reachable and the machine's
  // network addresses not, compared in the same order.
  expect(await Promise.all(addresses.map(reaches))).toEqual(addresses.map(({ internal }) => internal));
});

test('another game server gets the actions as they were sent, and its answers pass as they are', async () => {
  const date = 'Sat, 01 Jan 2028 00:00:00 GMT';
  // Echoes what reached it, with an odd status and a fixed date that the sandbox would not come up
  // with itself, so anything rewritten on the way shows.
  const elsewhere = createServer(async ({ method, url }, response) => {
    response.writeHead(418, { date }).end(`${method} ${url}`);
  }).listen(0);
  const { port } = elsewhere.address() as AddressInfo;
  const other = await startSandbox({ port: 0, gameServer: `http://localhost:${port}/game/` });
  // The double slash, the %2F and the query would each change if the path were decoded or tidied
  // before it is passed on.
  const reply = await ask('random_fight//0/a%2Fb?c=1', {}, other);
  expect([reply.status, reply.headers.get('date')]).toEqual([418, date]);
  expect(await reply.text()).toBe('POST /game/web/mobile/random_fight//0/a%2Fb?c=1');

  const said = vi.spyOn(console, 'error').mockImplementation(() => {});
  // Cutting the open connections too leaves none over which the next request could still be
  // answered.
  elsewhere.closeAllConnections();
  elsewhere.close();
  // The failure may come with the response or while its body is read, so the body is read inside
  // the expectation.
  await expect(ask('load_user/', {}, other).then((broken) => broken.text())).rejects.toThrow();
  expect(said.mock.calls).toEqual([[expect.stringContaining('/web/mobile/load_user/')]]);
  await other.close();
});

test('the page and its scripts point at the address that they were asked by', async () => {
  const dir = await mkdtemp(join(tmpdir(), 'sandbox-'));
  await writeFile(join(dir, 'index.html'), '<head><script src="main.js"></script></head>');
  await writeFile(join(dir, 'main.js'), `x=JSON.parse('{"game_server":"https://real.test/"}').game_server`);
  const { url, close } = await startSandbox({ port: 0, dir });
  const read = async (path: string) => (await fetch(url + path)).text();
  // The port is known only once the server listens, so the right address can only get into the
  // script as it is served.
  const script = await read('/main.js');
  expect(script).toContain(`"game_server":"${url}/"`);
  expect(script).not.toContain('real.test');
  // With phone in the query, an extra script stands directly behind the opening head tag and so
  // ahead of the page's own.
  expect(await read('/?phone=android')).toMatch(/^<head><script src="\/sandbox\/phone.js" defer>.*main.js/);
  // The slashes are encoded because fetch resolves a plain ../ by itself, and the server would
  // never see it.
  expect((await fetch(`${url}/..%2f..%2fetc%2fpasswd`)).status).toBe(404);
  await close();
});

test("a phone's folder moves with all that it holds", async () => {
  const disk = `${sandbox.url}/local-filesystem/phone/`;
  await fetch(`${disk}new/a.js`, { method: 'PUT', body: 'a' });
  // The destination starts with the phone's own name and is not a full address: phone/new/ becomes
  // phone/data/. The listing that follows shows data alone, so the old name is gone.
  await fetch(`${disk}new/`, { method: 'MOVE', headers: { destination: 'phone/data/' } });
  expect(await (await fetch(disk)).json()).toEqual([{ name: 'data', isFile: false }]);
  expect(await (await fetch(`${disk}data/a.js`)).text()).toBe('a');
  // Deleting the folder takes the file in it along.
  await fetch(`${disk}data/`, { method: 'DELETE' });
  expect((await fetch(`${disk}data/a.js`)).status).toBe(404);
});

/**
 * The path picks a namespace, such as /royale. Without forceNew the library may share one
 * connection between sockets to the same server, and each player needs their own. As nothing
 * reconnects, a socket that the server ends stays ended.
 */
const socketTo = (path = '') =>
  connect(sandbox.url + path, { transports: ['websocket'], forceNew: true, reconnection: false });

test('players meet in the chat, and only their own faction in its room', async () => {
  const rook = await answer('refresh_user/', await veteran());
  const fay = await answer('refresh_user/', await signIn('fay@example.test'));
  // Each listener is set before the message that it waits on: signedOn before authenticate,
  // entered before join_room. An event that comes before its listener is lost. A refused socket
  // joins nothing, so its history stays empty instead of waiting for ever.
  const enter = async (handshake: string, room: string) => {
    const socket = socketTo();
    const heard = (event: string) =>
      new Promise<unknown[]>((done) => socket.on(event, (...all: unknown[]) => done(all)));
    const signedOn = Promise.race([heard('auth_success'), heard('auth_failure').then(() => 'refused')]);
    socket.on('connect', () => socket.emit('authenticate', handshake));
    const outcome = await signedOn;
    const entered = Promise.race([heard('history'), heard('failed_faction')]);
    if (outcome !== 'refused') socket.emit('join_room', room);
    return { socket, heard, outcome, history: outcome === 'refused' ? [] : await entered };
  };
  const first = await enter(rook.user.encoded_handshake, 'world');
  const second = await enter(fay.user.encoded_handshake, 'world');
  const message = second.heard('chat');
  // Symbols and markup have to arrive just as they were typed; the chat does not escape them.
  first.socket.emit('chat', 'Hello ☣ <b>all</b>');
  expect(await message).toMatchObject([
    { u_id: rook.user.u_id, name: 'Rook Calloway', msg: 'Hello ☣ <b>all</b>' },
  ]);

  // The history field holds the arguments of whichever event came first, history or
  // failed_faction, so an empty list is an event that carried none.
  expect((await enter(fay.user.encoded_handshake, 'faction')).history).toEqual([]);
  expect((await enter('made up', 'world')).outcome).toBe('refused');

  const [, bricks] = sandbox.world.players;
  const third = await enter(bricks!.handshake, 'faction');
  // Both waits begin before the removal. The second settles on the first chat message that reaches
  // Bricks, so if he heard the faction's talk or his own words, the check at the end would find
  // the wrong text.
  const [told, heard] = [third.heard('failed_faction'), third.heard('chat')];
  await answer(`do_faction_member_remove/88/${bricks!.id}`, await veteran());
  await told;
  first.socket.emit('chat', 'Is he gone?', 'faction');
  third.socket.emit('chat', 'Not yet');
  third.socket.emit('join_room', 'world');
  // Waiting for the history makes sure that he is in the world room before the last message goes
  // out.
  await third.heard('history');
  first.socket.emit('chat', 'Hello Bricks');
  expect(await heard).toMatchObject([{ msg: 'Hello Bricks' }]);
});

test('a message that nobody can handle harms nobody but its sender, and a new password ends the talk', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  const { royale, accounts } = sandbox.world;
  const rook = accounts.find('player@morvaine.test')!;
  const heard: unknown[] = [];

  const chat = socketTo();
  for (const event of ['mute_user_list', 'disconnect']) chat.on(event, (what: unknown) => heard.push(what));
  chat.emit('authenticate', rook.handshake);
  // Turning this argument into text throws, as its toString is no function. The name constructor
  // is one that a plain lookup in an object finds by inheritance.
  for (const message of ['mute_user', 'group_create', 'constructor']) chat.emit(message, { toString: 1 });
  // Sent over the same socket after the bad ones, so its answer shows that the connection and the
  // sign-on outlived them.
  chat.emit('mute_user', '1003');
  await vi.waitFor(() => expect(heard).toEqual([[], ['1003']]));

  royale.join(rook, 5);
  royale.start();
  const { match, fighter } = royale.seatOf(rook)!;
  const line = socketTo('/royale');
  line.on('getGamePlayerResponse', (what: unknown) => heard.push(what));
  const sr = royale.admit(fighter);
  for (const message of ['attackPlayer', 'constructor', 'getGamePlayer']) line.emit(message, sr);
  // Both sockets write into the same list, so the latest entry is what counts.
  await vi.waitFor(() => expect(heard.at(-1)).toEqual({ id: fighter.id, gameId: match.id }));
  // Three errors for the chat and the royale line together; the other messages are answered or
  // passed over without one.
  expect(told).toHaveBeenCalledTimes(3);

  // A new password brings a new handshake, and the chat socket is ended from the server's side,
  // which the library reports as "io server disconnect".
  const before = rook.handshake;
  accounts.register('player@morvaine.test', 'changed', rook);
  await vi.waitFor(() => expect(heard.at(-1)).toBe('io server disconnect'));
  expect(rook.handshake).not.toBe(before);
});

test('what all objects inherit is no offer, no reward and no case', async () => {
  const rook = await veteran();
  const player = sandbox.world.accounts.find('player@morvaine.test')!;
  // Set beforehand, so that an action which took the made-up name for a real entry and cleared it
  // would show, as would any credits paid.
  player.missed = true;
  const { credits } = player;
  for (const action of [
    'do_offer_accept',
    'collect_reward',
    'collect_campaign_reward',
    'raid_bounty_collect',
    'open_loot_chest',
    'get_event_info',
  ]) {
    // Status 200 means that the name was dealt with as an ordinary request and did not crash the
    // handler. The action is passed as the message, to tell which one failed.
    expect((await ask(`${action}/constructor/1`, rook)).status, action).toBe(200);
  }
  expect([player.credits, player.missed]).toEqual([credits, true]);
});

test('what a player is called stands in sentences as plain text', async () => {
  // Each special character has to be escaped exactly once; a second pass would change the
  // ampersands of the first.
  const { id } = sandbox.world.add('Tom <b>& Co');
  const { response } = await answer(`do_punch_target/${id}`, await veteran());
  expect(response.msg).toBe('You punch Tom &lt;b&gt;&amp; Co right on the nose.');
});

test('whoever something is done to finds it in their history', async () => {
  const { world } = sandbox;
  const [rook, anna] = [await veteran(), await signIn('anna@example.test')];
  const { id } = world.accounts.find('player@morvaine.test')!;
  const other = world.accounts.find('anna@example.test')!;
  // Anna has to be a member before Rook can put her out.
  world.factions[0]!.welcome(other);
  // Her invitation comes first because the last of his requests accepts it.
  for (const action of [`invite_user/${id}`, `do_ambush_target/${id}/1`]) await answer(action, anna);
  for (const action of [
    'do_attack_target_new',
    'do_punch_target',
    'do_faction_member_remove/88',
    'do_accept_invite',
  ]) {
    await answer(`${action}/${other.id}`, rook);
  }
  // The newest entry is on top, so the accepted invitation leads and the fight comes last. That
  // fight can go either way, hence the pattern.
  const { activity, notifications } = await answer('load_news_new', anna);
  expect(activity.map(({ title }: { title: string }) => title)).toEqual([
    'Your squad has grown',
    'You are out',
    'On the nose',
    'Caught in the act',
    expect.stringMatching(/beaten|fended/),
  ]);
  expect(notifications.history_count).toBe(5);
});

test('a safe account pays once, however often its mail is answered', async () => {
  const { world } = sandbox;
  const guest = { access_token: 'guest:ida', auth_network: 'anon' };
  const { user } = await answer('load_user/', guest);
  // Both addresses are asked for before any mail is answered, so two are open at the same time.
  for (const email of ['ida@example.test', 'other@example.test']) {
    await answer('submit_link_account_email/1', { ...guest, email });
  }
  // The list is copied twice over, so each mail is answered again after all have been answered
  // once. The credits may hold a single reward all the same.
  for (const { action } of [...world.mails, ...world.mails]) action!.run('secret');
  expect(world.player(String(user.u_id))!.credits).toBe(user.offer_num + UPGRADE_REWARD);
});

test('nobody is taken out of a running match into the next one', () => {
  const { world } = sandbox;
  const player = world.accounts.find('player@morvaine.test')!;
  player.seenAt = world.now();
  // The second run has to find the first match still going and leave it alone, with the player in
  // his seat.
  for (const _ of [1, 2]) deeds['Royale: start now']!(world);
  expect(world.royale.matches).toHaveLength(1);
  expect(world.royale.seatOf(player)).toBeDefined();
});

test('a faction whose leader nobody plays takes in whoever asks, and members help with its quest', () => {
  const { world } = sandbox;
  const [wardens, , , owls] = world.factions;
  const fay = world.add('Fay');
  // Fay asks two factions at once. The one that takes her in settles it, and her request to the
  // other has to go.
  for (const { requests } of [wardens!, owls!]) requests.push({ id: 1, by: fay, at: world.now() });
  const before = wardens!.quest!.done;
  // The leader of the wardens was seen just now, so their requests wait for the leader, while the
  // owls decide by themselves.
  wardens!.leader.seenAt = world.now();
  liveInFactions(world);
  expect(fay.faction).toBe(owls);
  expect(wardens!.requests.map(({ by }) => by.name)).not.toContain('Fay');
  expect(wardens!.quest!.done).toBe(before + 1);

  const gil = world.add('Gil');
  wardens!.requests.push({ id: 2, by: gil, at: world.now() });
  // Time passes without the leader being seen again, and now the wardens let Gil in by themselves
  // too.
  world.skip(3_600);
  liveInFactions(world);
  expect([gil.faction, wardens!.requests.length]).toEqual([wardens, 2]);
});

test('a private raid is for those who are let in, and a lost one wakes again', async () => {
  const { world } = sandbox;
  const [rook, anna] = [await veteran(), await signIn('anna@example.test')];
  // At this same level Anna is refused without an invite and let in with one, so the invite alone
  // makes the difference.
  Object.assign(world.accounts.find('anna@example.test')!, { level: 20 });
  const { boss } = await answer('do_start_boss_new/7', rook);
  // A raid is named by its boss, its u_id and its s_ts together, all taken from the answer that
  // started it.
  const path = `${boss.id}/${boss.u_id}/${boss.s_ts}`;
  const { _id, invites } = boss.raid_object;
  const stranger = { response: { txn: false, code: 'not_an_ally' } };
  expect(await answer(`do_attack_boss_new/${path}/1`, anna)).toMatchObject(stranger);
  expect(await answer(`do_raid_heal/${path}/10`, anna)).toMatchObject(stranger);
  // Loading the raid with the invite it was shared by gives a raid_invite, and that is what the
  // attack carries.
  const { raid_invite } = await answer(`do_load_raid/${_id}`, { ...anna, invite: invites.low });
  const hit = await answer(`do_attack_boss_new/${path}/1`, { ...anna, invite: raid_invite });
  expect(hit.response.txn).toBe(true);

  // The raid just started is the last in the list. Emptying its party loses it at once, without a
  // fight.
  const raid = world.bosses.at(-1)!;
  raid.party = 0;
  expect((await answer(`do_raid_heal/${path}/10`, rook)).response).toMatchObject({
    txn: false,
    code: 'over',
  });
  const spiders = async () => {
    const { bosses } = await answer('load_bosses_new/raid', rook);
    // Keeps the actions of the entries with id 7, in their order; the empty list drops the others.
    return bosses.flatMap(({ id, action }: Record<string, unknown>) => (id === 7 ? action : []));
  };
  // A lost raid stays listed as failed beside an entry to start anew. Starting replaces both by
  // the single one to attack.
  expect(await spiders()).toEqual(['failed', 'start']);
  await answer('do_start_boss_new/7', rook);
  expect(await spiders()).toEqual(['attack']);
});

test('nothing is used up in vain or sold twice', async () => {
  const rook = await veteran();
  const player = sandbox.world.accounts.find('player@morvaine.test')!;
  const ally = player.boosts.stamina[0]!.from_user_id;
  // With full stamina the boost is refused. One point later the same boost works, so the refusal
  // did not use it up.
  player.stamina.fill();
  expect(await answer(`use_boost/2/${ally}`, rook)).toMatchObject({ txn: false });
  player.stamina.spend(1);
  expect(await answer(`use_boost/2/${ally}`, rook)).toMatchObject({ txn: true });

  // The first purchase leaves 26 tokens, and the same item is then refused.
  expect((await answer('raid_shop_purchase/item/1', rook)).raid_shop.tokens).toBe(26);
  expect((await answer('raid_shop_purchase/item/1', rook)).response.txn).toBe(false);
});

test('a newcomer beats most of those who are listed first, and gets for their money what was promised', async () => {
  const { world } = sandbox;
  const anna = await signIn('anna@example.test');
  const player = world.accounts.find('anna@example.test')!;
  // As the tutorial leaves them.
  Object.assign(player, { level: 2, attack: 18, stage: '', starterPackUntil: world.now() + 60 });
  const { battle } = await answer('load_battle_list', anna);
  // The remainder by 5 goes round the first five of the list, 20 fights against each. More than
  // half of the 100 must be won, which leaves room for chance.
  const fights = Array.from({ length: 100 }, (_, round) =>
    fight(world, player, world.player(String(battle[round % 5].u_id))!),
  );
  expect(fights.filter(({ won }) => won).length).toBeGreaterThan(50);

  const onPhone = (path: string, fields = {}) => answer(path, { ...anna, ...fields }, sandbox, 'and');
  // A vault with 1 in it is not offered yet, one with 130 is.
  player.savings.vault = 1;
  expect(await onPhone('get_credit_vault_data')).not.toHaveProperty('credit_vault');
  player.savings.vault = 130;
  expect(await onPhone('get_credit_vault_data')).toHaveProperty('credit_vault');
  // What the pack promises is read before it is bought, and energy has to rise by exactly that
  // amount.
  const { payout_array } = await onPhone('get_starter_pack');
  const before = player.energy.value;
  await onPhone('validate_payment', { receipt: receiptFor({ id: 's', sku: 'MVSTARTERPK40' }) });
  expect(player.energy.value).toBe(before + payout_array.energy.value);
});

test('who helped to kill a boss is paid, though its owner has woken the same one again', async () => {
  const { world } = sandbox;
  const rook = await veteran();
  const player = world.accounts.find('player@morvaine.test')!;
  // Two battles of the same kind and owner, which the request cannot tell apart, as it names just
  // those two.
  const [killed, woken] = [1, 2].map(() => new BossBattle(bossKinds[0]!, player.allies[0]!, world.now()));
  // The damage is taken from the health while that is still full, so this has to come before it is
  // set to 0.
  killed!.damage.set(player, killed!.health);
  killed!.health = 0;
  world.bosses.push(killed!, woken!);
  // The first call pays for the killed boss although the living one matches as well; the second
  // finds nothing more to pay.
  const collect = () => answer(`do_collect_boss_new/${killed!.kind.id}/${killed!.owner.id}`, rook);
  expect((await collect()).response).toMatchObject({ txn: 1 });
  expect((await collect()).response).toMatchObject({ txn: 0 });
});

test('where people live by themselves, a boss always waits for helpers, and nobody repeats themselves', () => {
  const { world } = sandbox;
  const cast = world.players.filter(({ isCast }) => isCast);
  // Two bosses are woken, one announced with a view link and then one with a raid link.
  const calls = wakeBosses(world, cast).map(({ call }) => call);
  expect(calls.join()).toMatch(/boss\/view\/.*boss\/raid\//);
  expect(new Set(world.bosses.map(({ invite }) => invite)).size).toBe(2);
  // While both still stand, nobody wakes another. After enough rounds of fighting both are over,
  // and two new ones come.
  expect(wakeBosses(world, cast)).toEqual([]);
  for (let round = 0; round < 2_000; round += 1) fightBosses(world, cast);
  expect(wakeBosses(world, cast)).toHaveLength(2);

  const talk = new SmallTalk(world);
  // All 200 remarks go to the same name, so the name cannot be what makes them differ.
  const said = Array.from({ length: 200 }, () => talk.remark('Ada'));
  expect(new Set(said).size).toBe(200);
});
