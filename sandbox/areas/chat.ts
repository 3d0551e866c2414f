/*
 * Answers the chat screens' requests about rooms, name colours, muted players and group invites.
 * Room and colour choices live in player.chat, which do_load_mobile_chat reads back together with
 * the colours for sale. The invite methods look a group up by id and answer null unless the player
 * runs it, whereas joining starts from the code that such a leader has passed on.
 */
import { gameplay } from '../../src/app/config/gameplay';
import { SHARE_SITE } from '../localise';
import type { Player } from '../world/player';
import { faceOf } from '../world/record';
import { answering } from './answering';
import type { PlayerAsk } from './area';

/**
 * Sent out with each colour as its purchase_type and expected back as the kind of purchase, so
 * both directions depend on this one value.
 */
const PURCHASE = 'chat_color_purchase';

/** Seasonal colours cost more. */
const priceOf = (id: number): number => (id >= 100 ? 50 : 20);

const colorsOnSale = () =>
  Object.fromEntries(
    Object.values(gameplay.chat_shop_colors).map(({ id, color }) => [
      id,
      { id, color, cost: priceOf(id), purchase_type: PURCHASE } as const,
    ]),
  );

/** What opens the chat, and what its screens ask of the game server. The talk itself is the chat server's. */
export const chatActions = answering<PlayerAsk>()({
  // The group id goes along just when the chosen room is 'groups'; otherwise the spread adds no
  // field.
  do_load_mobile_chat({ player: { chat } }) {
    return {
      room: chat.room,
      ...(chat.room === 'groups' && { group_id: chat.group }),
      chat_owned_colors: chat.colors,
      chat_color_equipped: chat.color,
      mobile_shop_data: colorsOnSale(),
    };
  },

  set_chat_room_pref({ player, args: [room = 'world'] }) {
    player.chat.room = room;
    return {};
  },

  load_muted_players({ world, form, picture }) {
    const ids = String(form.ids).split(',');
    // Ids that belong to no player drop out, so the answer may hold fewer profiles than were asked
    // for.
    const muted = ids.map((id) => world.player(id)).filter((one): one is Player => one !== undefined);
    const profile = (one: Player) => ({ u_id: one.id, name: one.name, src: picture(faceOf(one)) });
    return { p_info: Object.fromEntries(muted.map((one) => [one.id, { profile: profile(one) }])) };
  },

  do_equip_chat_color({ player: { chat }, args: [id] }) {
    // A colour the player doesn't own leaves the choice as it was, and the reply then names the
    // colour still worn.
    if (chat.colors.includes(Number(id))) chat.color = Number(id);
    return { equipped_color: chat.color };
  },

  do_purchase_chat_store_color({ player, args: [kind, id] }) {
    const price = priceOf(Number(id));
    // An id that isn't a number gets a price of 20 above, but it stops here before that price is
    // used.
    if (kind !== PURCHASE || !(Number(id) in gameplay.chat_shop_colors)) return { chat_shop_closed: true };
    // Ownership and credits are both settled before paying, so a refused purchase neither charges
    // the player nor adds the colour twice.
    if (player.chat.colors.includes(Number(id))) return { error_message: 'You own this color already.' };
    if (player.credits < price) return { error_message: 'You need more RC.' };
    player.spendCredits(price, 'chat_color');
    player.chat.colors.push(Number(id));
    return { updated_color_array: player.chat.colors };
  },

  do_get_gc_invite_code({ world, player, args: [id] }) {
    const group = world.groups.find(id);
    return group?.isRunBy(player) ? { invite_code: group.code } : null;
  },

  do_update_gc_invite_code({ world, player, args: [id] }) {
    const group = world.groups.find(id);
    return group?.isRunBy(player) ? { new_code: group.renewCode() } : null;
  },

  do_get_gc_invite_url({ world, player, args: [id] }) {
    const group = world.groups.find(id);
    return group?.isRunBy(player) ? { gc_url: `${SHARE_SITE}/gc/${group.code}` } : null;
  },

  do_join_group_chat_via_code({ world, player, args: [code] }) {
    const group = world.groups.withCode(code);
    // An unknown code and a group that refuses the player get the same answer, which doesn't tell
    // the client which it was.
    if (!group || world.groups.refusal(group, player)) return { join_response: { txn_result: false } };
    group.members.add(player);
    return { join_response: { txn_result: true, g_id: group.id } };
  },
});
