/*
 * Handles founding a faction, editing it and buying flags for it. One form serves both founding
 * and editing: create_faction decides by whether the player already has a faction, has faults
 * check the fields, and lets change write them. editForm goes the other way and turns a faction's
 * current state into the form's values. Rights come in two steps, since isRunBy opens the form but
 * officers and leadership are changed by the leader alone.
 */
import type { FormErrors } from '../../src/contract/factions';
import { type Form, text } from '../form';
import { Faction, withdrawRequests } from '../world/factions';
import type { Player } from '../world/player';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { findFaction, flagOf } from './faction_records';

const FREE_FLAGS = [1, 2, 3, 4, 5, 6, 7, 8];
const SOLD_FLAGS = [9, 10, 11, 12];
const FLAG_PRICE = 25;
const FOUNDERS_LEVEL = 5;
const LONGEST_NAME = 30;
const LONGEST_TAG = 4;
/**
 * The order matters: a seat's position here is its index in faction.officers, and its name with
 * '_id' added is the form field it is read from.
 */
const SEATS = ['officer_1', 'officer_2', 'officer_3'] as const;

const flags = (numbers: number[], ask: PlayerAsk) =>
  Object.fromEntries(numbers.map((number) => [number, flagOf(number, ask)]));

const named = ({ id, name }: Player) => ({ u_id: id, name });

function editForm(faction: Faction, ask: PlayerAsk) {
  // Officers is a list of seats in which an empty one is undefined. This copy drops the gaps for
  // the lists, while the next line keeps them so that each officer stays in the right seat.
  const officers = faction.officers.filter((one): one is Player => one !== undefined);
  const [officer_1, officer_2, officer_3] = faction.officers.map((one) => one && named(one));
  // Ordinary members are those left after taking out the leader and the officers, so nobody is
  // offered twice.
  const plain = [...faction.members].filter((one) => one !== faction.leader && !officers.includes(one));
  return {
    my_flag_num: faction.flag,
    my_flag_src: flagOf(faction.flag, ask),
    owned_flags: flags(
      [...new Set([...FREE_FLAGS, ...faction.flags])].filter((one) => one !== faction.flag),
      ask,
    ),
    purchasable_flags: flags(
      SOLD_FLAGS.filter((one) => !faction.flags.has(one)),
      ask,
    ),
    division: faction.division,
    recruit: faction.recruiting ? '1' : '0',
    privacy: Number(faction.hidesMembers),
    auto_invite: faction.takesEverybody ? 1 : 0,
    war: 0,
    civil_war: Number(faction.civilWar),
    civil_war_feature_enabled: true,
    ext_message: faction.publicWords,
    int_message: faction.ownWords,
    officer_1,
    officer_2,
    officer_3,
    users: plain.map(named),
    show_leader: faction.leader === ask.player,
    leader_list: officers.map(named),
  };
}

/** Names stand in markup, too. */
const UNFIT = /[<>]/;

/** What is wrong with a name, a tag or a message, by field. */
function faults({ world }: PlayerAsk, form: Form, founding: boolean): FormErrors {
  // Reports at most one fault per field, the first that applies; an empty result means the form
  // may be used. Name and tag are examined just when founding, as change doesn't touch them later.
  const name = text(form.name).trim();
  const tag = text(form.tag).trim();
  // Compares without regard to case, so 'Wolves' is taken once 'wolves' exists.
  const taken = (key: 'name' | 'tag', value: string) =>
    world.factions.some((faction) => faction[key].toLowerCase() === value.toLowerCase());
  const wrong: FormErrors = {};
  if (founding) {
    // Length is measured after trimming, and both limits are allowed: 3 and 30 characters pass, 2
    // and 31 don't.
    if (name.length < 3 || name.length > LONGEST_NAME) wrong.name = `&nbsp;3 to ${LONGEST_NAME} characters.`;
    else if (UNFIT.test(name)) wrong.name = 'Letters and figures only.';
    else if (taken('name', name)) wrong.name = 'Taken already.';
    if (!tag || tag.length > LONGEST_TAG) wrong.tag = `1 to ${LONGEST_TAG} characters.`;
    else if (UNFIT.test(tag)) wrong.tag = 'Letters and figures only.';
    else if (taken('tag', tag)) wrong.tag = 'Taken already.';
  }
  // Messages are measured untrimmed, the way they are stored: 500 characters pass and 501 don't.
  if (text(form.ext_message).length > 500) wrong.ext_message = 'Too long.';
  if (text(form.int_message).length > 500) wrong.int_message = 'Too long.';
  return wrong;
}

export const factionFormActions = answering<PlayerAsk>()({
  get_create_faction: (ask) => ({ flags: flags(FREE_FLAGS, ask) }),

  can_create_faction({ player }) {
    if (player.faction) return { txn: false, msg: 'You are in a Faction already.' };
    return player.level < FOUNDERS_LEVEL
      ? { txn: false, msg: `<b>Level ${FOUNDERS_LEVEL}</b> founds a Faction.` }
      : { txn: true };
  },

  get_edit_faction(ask) {
    const faction = findFaction(ask.world, ask.args[0]);
    return faction?.isRunBy(ask.player)
      ? editForm(faction, ask)
      : { txn: false, msg: 'You lead nobody here.' };
  },

  buy_flag(ask) {
    const { player, form } = ask;
    const { faction } = player;
    if (!faction?.isRunBy(player)) return { txn: false, msg: 'You lead nobody here.' };
    const flag = Number(form.flag_id);
    // Credits are tested before the flag, so a player short of them gets the price notice for any
    // flag at all.
    if (player.credits < FLAG_PRICE) {
      return { ...editForm(faction, ask), error_response: { icon_id: `That costs ${FLAG_PRICE} RC.` } };
    }
    // A flag that isn't for sale or is owned already costs nothing; the form simply comes back as
    // it stands.
    if (SOLD_FLAGS.includes(flag) && !faction.flags.has(flag)) {
      player.spendCredits(FLAG_PRICE, 'faction_flag');
      faction.flags.add(flag);
    }
    return editForm(faction, ask);
  },

  /** Founds a faction, or changes the player's own. */
  create_faction(ask) {
    const { world, player, form } = ask;
    const own = player.faction;
    if (own && !own.isRunBy(player)) {
      return { success: 0, error_response: { mobile: 'Only leaders change this.' } };
    }
    // Everything is checked before anything is written, so a faulty form neither founds a faction
    // nor changes part of one.
    const error_response = faults(ask, form, !own);
    if (Object.keys(error_response).length > 0) return { success: 0, error_response };

    const faction =
      own ?? new Faction(world.nextId(), text(form.tag).trim(), text(form.name).trim(), player, world.now());
    // A new faction has to be added to the world, and the founder's open requests to others are
    // withdrawn; an existing one goes straight to the changes.
    if (!own) {
      withdrawRequests(world, player);
      world.factions.push(faction);
    }
    change(faction, ask);
    return { success: 1, f_id: faction.id };
  },
});

function change(faction: Faction, { world, player, form }: PlayerAsk): void {
  const flag = Number(form.icon_id);
  // A flag that is neither free nor owned, or a field that isn't a number, keeps the present flag.
  if (FREE_FLAGS.includes(flag) || faction.flags.has(flag)) faction.flag = flag;
  faction.division = Number(form.division);
  faction.publicWords = text(form.ext_message);
  faction.ownWords = text(form.int_message);
  faction.recruiting = form.recruiting === '1';
  faction.takesEverybody = form.auto_invite === '1';
  // Privacy and civil war keep their value when the form leaves them out, and '0' switches them
  // off. Recruiting and auto_invite above differ: leaving them out switches them off.
  if (form.privacy) faction.hidesMembers = form.privacy === '1';
  if (form.civil_war) faction.civilWar = form.civil_war === '1';
  // Whoever runs the faction without leading it has changed what they may by now; officers and
  // leadership follow.
  if (faction.leader !== player) return;
  // The first seat's field stands for the whole group: without it no seat is changed.
  if (form.officer_1_id !== undefined) {
    const chosen = SEATS.map((seat) => world.player(text(form[`${seat}_id`])));
    // A pick must be a member and keeps just the first seat it was chosen for, so picking A, A, B
    // gives A, an empty seat, B.
    faction.officers = chosen.map((one, seat) =>
      one && faction.members.has(one) && chosen.indexOf(one) === seat ? one : undefined,
    );
  }
  // The seats are settled first, so one form can make a member an officer and hand over to them.
  const next = world.player(text(form.leader_id));
  if (!next || !faction.officers.includes(next)) return;
  // The old leader takes the seat that the new one leaves: with A leading officers B and C,
  // handing over to C gives officers B and A.
  faction.officers = faction.officers.map((one) => (one === next ? player : one));
  faction.leader = next;
}
