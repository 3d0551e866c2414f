import type { GaugeFields, PlayerRecord } from '../../src/contract/player';
import { achieved, possible } from './achievements';
import { findClass } from './characters';
import type { FactionQuest } from './factions';
import { featureGates } from './features';
import type { Gauge } from './gauge';
import { placeOf } from './places';
import { experienceFor, type Player } from './player';
import { isBargain } from './products';
import { skillsOf } from './skills';
import { TOP_SLOTS } from './squad';
import { DAY } from './time';

/** The address of a picture, as the page that asks can reach it. */
export type Picture = (name: string) => string;

/** The game can't count much further. */
const NEARLY_TOO_MUCH = 1.8e19;

/** The more the vault holds, the bigger it looks. */
export const vaultTier = ({ savings: { vault } }: Player): number => (vault > 500 ? 3 : vault > 200 ? 2 : 1);

/** A day as a history names it. */
export const dayName = (at: number): string =>
  new Date(at * 1000).toLocaleDateString('en-US', { month: 'short', day: 'numeric' });

/** `1 day`, `2 days`. */
export const counted = (count: number, thing: string): string =>
  `${grouped(count)} ${thing}${count === 1 ? '' : 's'}`;

export const grouped = (amount: number): string => Math.floor(amount).toLocaleString('en-US');

/** A small picture, or the large one of a class. */
export const faceOf = ({ portrait, character }: Player, size: 'icon' | 'profile' = 'icon'): string =>
  portrait ?? `${size}_${findClass(character)?.picture ?? 'unknown'}.png`;

export const inviteCode = ({ id }: Player): string => `MV${id}`;

/** What players post in the chat: whoever taps it asks them into the squad. */
function inviteLink(player: Player): string {
  const name = `Join the squad of ${player.name} (Level ${player.level})`;
  return `link${JSON.stringify({ name, path: `profile/user/${player.id}/`, invite_code: inviteCode(player) })}$`;
}

/** The player's record, as every answer carries it. */
export function playerRecord(
  player: Player,
  { picture, platform }: { picture: Picture; platform: string },
): Partial<PlayerRecord> {
  const needed = experienceFor(player.level);
  return {
    u_id: player.id,
    name: player.name,
    char_id: player.character,
    // Exactly false says that there is a character to show.
    char_sel: !player.character,
    src: picture(faceOf(player)),
    fsrc: picture(faceOf(player, 'profile')),
    psrc: picture(faceOf(player, 'profile')),
    desc: `Level ${player.level}`,
    acct_age: `${counted(Math.floor((player.now() - player.joined) / DAY), 'day')} in the zone`,
    faction: player.faction ? `[${player.faction.tag}]` : '',
    squad: player.allies.length + player.hired,
    install: player.joined,
    invite_code: inviteCode(player),
    invite_url: inviteLink(player),
    admin: player.staff,
    platform_custom_dimension: 'android, web',
    has_email: Boolean(player.email) && !player.emailPending,
    tp_pending: player.emailPending,
    render_nps: player.surveyDue,
    warning_message: player.warning,

    lvl: player.level,
    lvl_xp: player.experience,
    lvl_max: needed,
    lvl_prog: Math.floor((player.experience * 100) / needed),
    lvl_up: false,
    skl: player.skillPoints,
    skills: skillsOf(player),
    att: player.attack,
    def: player.defense,
    ach: achieved(player),
    ach_max: possible(player),
    gp_boss: player.gamerPoints.today.boss,
    gp_battle: player.gamerPoints.today.battle,
    gp_quest: player.gamerPoints.today.quest,
    gp_help: player.gamerPoints.today.help,
    loc_name: placeOf(player).name,

    ...attribute('en', player.energy),
    ...attribute('st', player.stamina),
    ...attribute('hp', player.health),
    hp_prog: Math.floor((player.health.value * 100) / player.health.max),
    hp_code: `h${player.id}`,

    cash: player.cash,
    formatted_cash: grouped(player.cash),
    bank: player.bank,
    max_cash_thresh: player.cash > NEARLY_TOO_MUCH,
    max_bank_thresh: player.bank > NEARLY_TOO_MUCH,
    offer_num: player.credits,
    credit_vault_bank: isBargain(platform, player.savings.vault) ? player.savings.vault : 0,
    credit_vault_tier: vaultTier(player),
    offer: `${grouped(player.credits)} RC`,

    ...factionFields(player),
    gen_friend: player.allies.length,
    // From their second day on, players without a squad to fight with are asked to bring friends.
    gen_max_friend: player.now() - player.joined < DAY ? player.allies.length : TOP_SLOTS,
    gen_hired: player.hired,
    notifications: player.notifications,
    gated_features: featureGates(player),
    encoded_handshake: player.handshake,
    ...(player.stage !== undefined && { ftue_key: player.stage }),
  };
}

/** What this answer tells, and no later one. */
export const toldOnce = ({ once }: Player, picture: Picture) => ({
  ...once,
  ...(once.alert && {
    alert: once.alert.map((event) => ({ ...event, src: event.src && picture(event.src) })),
  }),
});

const attribute = <Name extends 'en' | 'st' | 'hp'>(name: Name, { value, max, wait, step }: Gauge) =>
  ({
    [name]: value,
    [`${name}_max`]: max,
    [`${name}_curr`]: wait,
    [`${name}_step`]: step,
    [`${name}_cutoff`]: Math.floor(max / 5),
  }) as GaugeFields<Name>;

function factionFields({ faction }: Player): Partial<PlayerRecord> {
  if (!faction) return { in_faction: false, faction_id: 0 };
  const { quest } = faction;
  return {
    in_faction: true,
    faction_id: faction.id,
    ...(quest && questFields(quest)),
  };
}

function questFields(quest: FactionQuest): Partial<PlayerRecord> {
  return {
    fq_title: quest.title,
    fq_prog: quest.done,
    fq_max: quest.goal,
    fq_prog_tag: quest.tag,
    fq_prog_type: quest.unit,
  };
}
