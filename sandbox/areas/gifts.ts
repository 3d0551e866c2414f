/*
 * Handles gifts between players: what has arrived, what can be sent, the wishlist, and accepting
 * or ignoring. Sending actions look up a gift and a receiver, ask canGift, and then go through
 * send, which does no checking itself. Incoming gifts are happenings that wait until they are
 * accepted or settled, and those actions return the player's notifications, read after the change.
 */
import { sentence } from '../sentence';
import { acceptGift, canGift, findGift, giftFor, giftTiers, give, isLocked, WISHES } from '../world/gifts';
import { findItem, type Item, pictureOf } from '../world/goods';
import { doneTo, type Happening, settle, waitingFor } from '../world/happenings';
import type { Player } from '../world/player';
import { faceOf, type Picture } from '../world/record';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { stepMission } from './missions';

/**
 * Limits the list but not pending_gifts, which is counted before the cut.
 */
const LISTED = 100;
const NOBODY = 'They have left your squad, or got a gift from you today.';

/**
 * The wishes belong to player, but whether an item is locked is judged for giver, who would have
 * to send it. Looking at one's own list, both are the same person.
 */
const wishesOf = (player: Player, picture: Picture, giver = player) =>
  player.wishlist.flatMap((id) => {
    const item = findItem(id);
    // Ids that match no item are dropped, so the result can be shorter than the stored wishlist.
    if (!item) return [];
    const { name, attack, defense } = item;
    return [
      { id, src: picture(pictureOf(item)), name, atk: attack, def: defense, locked: isLocked(giver, item) },
    ];
  });

/**
 * Searches the player's own waiting gifts, so an id that belongs to somebody else finds nothing.
 * The ids are compared as text because the arguments arrive that way, and the sender has to match
 * too.
 */
const waitingGift = ({ world, player, args: [sender, id] }: PlayerAsk): Happening<'gift'> | undefined =>
  waitingFor(world, player, 'gift').find((one) => String(one.id) === id && String(one.by.id) === sender);

/**
 * Callers must have asked canGift before. Giving and the mission step are kept together here so
 * that no way of sending forgets the mission.
 */
function send({ world, player, picture }: PlayerAsk, ally: Player, gift: Item): void {
  give(world, player, ally, gift);
  stepMission(player, 7, picture);
}

const GONE = refuse({ msg: 'That gift is gone.' });

/**
 * The message stops at "to" because the name follows separately as alias.
 */
function sentGift(ally: Player, item: Item, picture: Picture) {
  const [user_img, gift_img] = [picture(faceOf(ally)), picture(pictureOf(item))];
  return {
    user_id: ally.id,
    user_img,
    gift_img,
    gift_name: item.name,
    alias: ally.name,
    msg: `Your ${item.name} is on its way to`,
  };
}

export const giftActions = answering<PlayerAsk>()({
  get_gifts({ world, player, picture }) {
    // Gifts that neither wait nor were taken are left out of both the list and the count.
    const gifts = doneTo(world, player, 'gift').filter(({ waits, taken }) => waits || taken);
    return {
      pending_gifts: gifts.filter(({ waits }) => waits).length,
      gifts: gifts.slice(0, LISTED).map(({ id, by, at, item, waits }) => ({
        id,
        sender_id: by.id,
        inventory_id: id,
        name: by.name,
        user_image: picture(faceOf(by)),
        item_image: picture(pictureOf(findItem(item)!)),
        item_name: findItem(item)!.name,
        accepted: !waits,
        can_gift: canGift(world, player, by),
        added_timestamp: at,
      })),
    };
  },

  view_gift_send({ world, player, form, picture }) {
    // A missing id becomes the text "undefined". When no player is found, the tiers are sent
    // without the wishlist keys.
    const target = world.player(String(form.target_uid));
    // Locks here depend on the sending player, not on the target.
    const tiers = giftTiers.map(({ id, title, gifts }, index) => ({
      id,
      title,
      first: index === 0,
      gifts: gifts.map((gift) => ({
        id: gift.id,
        img: picture(pictureOf(gift)),
        name: gift.name,
        att: gift.attack,
        def: gift.defense,
        locked: isLocked(player, gift),
      })),
    }));
    return {
      tier_count: tiers.length,
      gifts: tiers.map(({ gifts }) => gifts),
      tiers,
      ...(target && {
        show_wishlist: target.wishlist.length > 0,
        wishlist: wishesOf(target, picture, player),
      }),
    };
  },

  get_wishlist: ({ player, picture }) => ({ wishlist: wishesOf(player, picture) }),

  swap_wishlist_item({ player, args: [id = '', slot] }) {
    // An item can be wished for once; a repeated or unknown id changes nothing.
    if (!findGift(player, id) || player.wishlist.includes(id)) return { txn: false };
    // The slot can't lie beyond the end of the list: with two wishes and room for more, slot 5
    // becomes 2 and the wish is appended without a gap. In a full list, a slot that is too high
    // replaces the last wish.
    player.wishlist[Math.min(Number(slot), player.wishlist.length, WISHES - 1)] = id;
    return { txn: true };
  },

  send_single_gift(ask) {
    const { world, player, args } = ask;
    const [id, to] = args;
    const gift = findGift(player, id);
    const ally = world.player(to);
    // canGift also gets the undefined of an unknown id, and send relies on it having turned that
    // down.
    if (!gift || !canGift(world, player, ally)) return { txn: false, msg: NOBODY };
    send(ask, ally, gift);
    return { txn: true };
  },

  send_multi_gifts(ask) {
    const { world, player, args, form } = ask;
    const gift = findGift(player, args[0]);
    // The form holds one id, several, or none; wrapping and flattening makes a list of all three.
    const allies = [form.target_ids ?? []]
      .flat()
      .map((to) => world.player(String(to)))
      .filter((ally) => canGift(world, player, ally));
    // Receivers who can't get a gift are left out silently. It fails only when nobody remains or
    // the gift is unknown.
    if (!gift || allies.length === 0) return { txn: false, msg: NOBODY };
    for (const ally of allies) send(ask, ally, gift);
    const whom = allies.length === 1 ? allies[0]!.name : `${allies.length} allies`;
    return { txn: true, msg: sentence`Your ${gift.name} is on its way to ${whom}.` };
  },

  do_accept_gift(ask) {
    const gift = waitingGift(ask);
    if (!gift) return GONE;
    const { name } = acceptGift(ask.player, gift);
    // Asked after the gift was accepted, so the invitation to return the favor matches the state
    // the player is left in.
    const can_gift = canGift(ask.world, ask.player, gift.by);
    return {
      notifications: ask.player.notifications,
      response: {
        txn: true,
        can_gift,
        msg: `You have received the ${name}.${can_gift ? ' Return the favor and send another gift!' : ''}`,
      },
    };
  },

  do_ignore_gift(ask) {
    const gift = waitingGift(ask);
    if (!gift) return GONE;
    // Closes the gift without acceptGift, so the item is not handed over by this action.
    settle(gift, false);
    return { response: { txn: true }, notifications: ask.player.notifications };
  },

  do_accept_gift_all({ world, player }) {
    const gifts = waitingFor(world, player, 'gift');
    if (gifts.length === 0) return GONE;
    // Accepts each gift and collects its name in the same pass.
    const names = gifts.map((gift) => acceptGift(player, gift).name);
    return {
      response: { txn: true, msg: `You have received: ${names.join(', ')}.` },
      notifications: player.notifications,
    };
  },

  do_send_dynamic_gift(ask) {
    const { world, player, args } = ask;
    const ally = world.player(args[0]);
    if (!canGift(world, player, ally)) return { txn: false, can_gift: false, msg: NOBODY };
    // Chosen for this ally only after canGift has confirmed there is somebody to give to.
    const gift = giftFor(player, ally);
    send(ask, ally, gift);
    return { txn: true, msg: sentence`Your ${gift.name} is on its way to ${ally.name}.` };
  },

  /** To everybody who has sent something, by their ids. */
  send_all_gifts(ask) {
    const { world, player, picture } = ask;
    // The set makes sure that somebody who sent a gift and a boost gets one gift back, not two.
    const senders = new Set(doneTo(world, player, 'gift', 'boost', 'invite').map(({ by }) => by));
    const allies = [...senders].filter((ally) => canGift(world, player, ally));
    const sent = allies.map((ally) => {
      const gift = giftFor(player, ally);
      send(ask, ally, gift);
      return [ally.id, sentGift(ally, gift, picture)];
    });
    return { gifts: Object.fromEntries(sent) };
  },
});
