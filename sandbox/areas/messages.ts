/*
 * Serves three kinds of mail: letters within the squad, public messages put together from fixed
 * phrases, and talks with the support staff. Letters live in `world.letters`, and `entry` gives
 * them their shape for both lists and conversations. Squad invitations aren't letters, but are
 * turned into the same shape and mixed in with the public ones. `common` adds the player's picture
 * and notifications. Support keeps its own conversations and its own record.
 */
import { createHash } from 'node:crypto';
import { escapeText } from '../../src/plugins/markup';
import { text } from '../form';
import { sentence } from '../sentence';
import { waitingFor } from '../world/happenings';
import { linkIn } from '../world/letter_links';
import { cannedWords, type Kind, type Letter } from '../world/letters';
import type { Player } from '../world/player';
import { faceOf, inviteCode } from '../world/record';
import type { Conversation } from '../world/support_desk';
import { ago } from '../world/time';
import { answering } from './answering';
import type { PlayerAsk } from './area';

const md5 = (words: string): string => createHash('md5').update(words).digest('hex');

/** One's own messages bear the name of whom they went to, but for those within a conversation. */
function entry({ world, player, picture }: PlayerAsk, letter: Letter, talking = false) {
  const { id, from, to, words, at } = letter;
  // Only the displayed name switches to the recipient. `fu_id` and the pictures stay the sender's,
  // so in the list one's own message shows the other's name beside one's own face.
  const shown = from === player && !talking ? to : from;
  return {
    md5: md5(String(id)),
    fu_id: from.id,
    tu_id: to.id,
    raw_ts: at,
    ts: ago(world.now() - at),
    msg: words,
    ...linkIn(world, words),
    fbsrc: picture(faceOf(from)),
    user: { profile: { name: shown.name, src: picture(faceOf(from)) } },
  };
}

const common = ({ world, player, picture }: PlayerAsk) => ({
  ts: world.now(),
  fbsrc: picture(faceOf(player)),
  notifications: player.notifications,
});

/** The newest first. The server has no empty lists of messages. */
const inOrder = <Entry extends { raw_ts: number }>(list: Entry[]): Entry[] | false =>
  list.length > 0 && list.sort((a, b) => b.raw_ts - a.raw_ts);

/** Who wants the player in their squad, as messages. */
const invitations = (ask: PlayerAsk) =>
  waitingFor(ask.world, ask.player, 'invite')
    .filter(({ by, at }) => !ask.world.letters.isDeleted(ask.player, `${by.id}/${at}`))
    .map(({ id, by, at }) => ({
      ...entry(ask, {
        id,
        kind: 'public',
        from: by,
        to: ask.player,
        words: 'Join my squad!',
        at,
        read: true,
      }),
      invite_code: inviteCode(by),
    }));

/** A public message names its words by their places. */
const readCanned = (message: string): string =>
  message
    .split(':')
    .flatMap((idx) => {
      // "0,2:1,0" means word 2 of the first group, then word 0 of the second, joined by two
      // spaces. The places follow the order of the keys in `cannedWords`, so reordering them
      // changes what a message says.
      const [group, word] = idx.split(',').map(Number);
      // A place that doesn't exist gives an empty list, which `flatMap` drops. A message made only
      // of such places ends up empty and is refused when sent.
      return Object.values(cannedWords)[group!]?.[word!] ?? [];
    })
    .join('  ');

/**
 * `by` is either the word "staff" or a player, hence the two ways to find id and picture. The
 * words of both sides are escaped.
 */
function supportRecord({ world, picture }: PlayerAsk, player: Player, conversation: Conversation) {
  const { staff } = world.support;
  return {
    data: {
      _id: conversation.id,
      state: conversation.state,
      admin_id: staff.id,
      alias: player.name,
      messages: conversation.messages.map(({ by, at, words }) => ({
        user: by === 'staff' ? staff.id : by.id,
        ts: at,
        msg: escapeText(words),
        src: picture(by === 'staff' ? staff.portrait : faceOf(by)),
      })),
    },
  };
}

export const messageActions = answering<PlayerAsk>()({
  get_clan_messages: (ask) => ({
    ...common(ask),
    msgs: inOrder(ask.world.letters.listFor(ask.player, 'squad').map((letter) => entry(ask, letter))),
  }),

  get_public_messages: (ask) => ({
    ...common(ask),
    msgs: inOrder([
      ...invitations(ask),
      ...ask.world.letters.listFor(ask.player, 'public').map((letter) => entry(ask, letter)),
    ]),
    responses: cannedWords,
  }),

  get_message_conversation(ask) {
    const { world, player, args } = ask;
    const other = world.player(args[0]);
    // Whatever isn't "public" is taken as the squad, here and when sending.
    const kind: Kind = args[1] === 'public' ? 'public' : 'squad';
    if (!other) return null;
    const letters = world.letters.open(player, other, kind);
    // An invitation belongs to the public conversation with the one who sent it, so those from
    // others are left out.
    const invited = kind === 'public' ? invitations(ask).filter(({ fu_id }) => fu_id === other.id) : [];
    // `raw_ts` is the time of the first letter as stored, or 0 if there is none; invitations don't
    // count for it. Passing `true` to `entry` keeps the player's own name on their messages.
    return {
      ...common(ask),
      name: other.name,
      fu_id: other.id,
      raw_ts: letters[0]?.at ?? 0,
      msgs: inOrder([...letters.map((letter) => entry(ask, letter, true)), ...invited]),
      ...(kind === 'public' && { responses: cannedWords }),
    };
  },

  send_message(ask) {
    const { world, player, form } = ask;
    const to = world.player(text(form.to_user_id));
    const kind: Kind = form.msg_type === 'public' ? 'public' : 'squad';
    // Public messages carry places instead of free text, so only phrases from the list get
    // through. Squad messages are free and cut at 500 characters.
    const words = kind === 'public' ? readCanned(text(form.message)) : text(form.message).slice(0, 500);
    // Also catches messages of nothing but spaces.
    if (!to || !words.trim()) return { txn: false, msg: 'Nobody is there to read that.' };
    // Only squad letters need the recipient among the allies; public ones may go to others.
    if (kind === 'squad' && !player.allies.includes(to))
      return { txn: false, msg: sentence`${to.name} has left your squad.` };
    // Holds for both kinds: being in the same squad doesn't get around a block.
    if (to.deafTo.has(player)) return { txn: false, msg: sentence`${to.name} takes no messages from you.` };
    return { txn: true, msgs: [entry(ask, world.letters.write(kind, player, to, words), true)] };
  },

  delete_message({ world, player, args: [other, at] }) {
    // Sender and time form the key, the same one `invitations` looks up, so this removes an
    // invitation from the list as well as a letter.
    world.letters.delete(player, `${other}/${at}`);
    return { txn: true, notifications: player.notifications };
  },

  block_user_message({ world, player, args: [id] }) {
    const other = world.player(id);
    // One-sided: it stops messages from the other to this player, not those the other way.
    if (other) player.deafTo.add(other);
    return { txn: Boolean(other) };
  },

  get_admin_messages(ask) {
    const { world, player } = ask;
    const conversations = world.support.of(player);
    // Opening the page marks all the player's conversations as read, not just one.
    for (const conversation of conversations) conversation.unread = false;
    return {
      msgs: conversations.map((conversation) => supportRecord(ask, player, conversation)),
      admin_data: { name: world.support.staff.name },
    };
  },

  send_supportpm_message(ask) {
    const { world, player, form } = ask;
    // `reply` gives back nothing when it takes no message, and the player is then asked to wait.
    const conversation = world.support.reply(player, form.conv_id, text(form.message));
    if (!conversation) return { txn: false, msg: 'Please wait until our team has answered.' };
    // The answer carries the whole conversation, not only the new message.
    return { txn: true, c_id: conversation.id, msgs: [supportRecord(ask, player, conversation)] };
  },
});
