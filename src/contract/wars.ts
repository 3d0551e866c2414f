import type { PlayerRecord } from './player';
import type {
  Count,
  Flag,
  List,
  MarkupText,
  Maybe,
  Moment,
  PlainText,
  Result,
  SecondsLeft,
  Txn,
} from './values';

/** Names somebody for the time of one war. */
type WarId = Count;

/** A war, as the top of its mode tells it. False where there is no such war. */
export interface Occasion {
  /** The war runs, and the player takes part. */
  is_active: Flag;
  is_in: Flag;
  /** Until the war, or a part of it, begins or ends. */
  time: SecondsLeft | false;
  /** Name this war and the one before it, wherever one is asked for. */
  current_ts: Moment | false;
  last_war_ts: Moment | false;
  /** Name the player, or their faction, in those two. */
  curr_encd_id: WarId | false;
  last_encd_id: WarId | false;
}

/** What the player has to spend. */
interface Means {
  stamina: Count;
  /** Until the next point. */
  st_curr: SecondsLeft;
  offer_points: Count;
}

/** Answers to attacks bring them again, as they are by now. */
export interface ArenaFigures extends Means {
  health: Count;
  max_health: Count;
  hp_string: PlainText;
  /** Out until the moment `r_ts`, or for good. */
  dead: Flag;
  r_ts: Moment;
  /** Only if it's exactly true. */
  killed: Flag;
  score: Count;
  kills: Count;
  sudden_death: Flag;
}

/** Where an answer doesn't bring the player's record, an attack tells here what it has taught them. */
type Level = Partial<Pick<PlayerRecord, 'lvl' | 'lvl_xp' | 'lvl_max' | 'lvl_prog'>>;

/** Those of the player's faction, but for the tokens. */
export interface FactionWarFigures extends Means, Level {
  health: Count;
  max_health: Count;
  hp_string: PlainText;
  /** Until when the faction is down, if it is. */
  r_ts: Moment;
  tokens: Count;
  tokens_max: Count;
  /** Until the next token. */
  token_ts: SecondsLeft;
  /** With commas. */
  war_points: PlainText;
}

/** What an answer has changed of them. False leaves a figure as it was, but for `health: false`: the war is over. */
export type FactionWarChanges = { [Name in keyof FactionWarFigures]?: FactionWarFigures[Name] | false };

/** What a place in a war brings. The modes send figures with commas, or bare. */
interface Prize {
  cash?: Count;
  xp?: Count;
  /** Credits. */
  offer?: Count;
}

export interface ArenaReward extends Prize {
  /** Without it there is nothing to collect yet. */
  war_ts?: Moment;
  rank?: Count;
}

/** A faction has a rank among all, and one in its division. Either may be missing. */
export interface FactionWarReward extends Prize {
  war_ts?: Moment;
  rank?: Count;
  division?: Prize & { name: PlainText; rank: Count };
  /** The player has done enough for it. */
  eligible?: Flag;
  expires_in?: SecondsLeft;
}

export interface WarLobby<Reward = ArenaReward | FactionWarReward> extends Txn {
  current_data?: {
    start_ts: Moment;
    end_ts: Moment;
    is_active: Flag;
    is_enrolled: Flag;
    is_faction_enrolled?: Flag;
    /** Participants. */
    count: Count;
  };
  /** Without it, whoever isn't enrolled can join until the war begins: both flags are exactly false then. */
  can_join?: Flag;
  flags?: { collect_pending: Flag; has_last_war: Flag };
  /** While a reward of the last war waits. */
  collect_data?: Maybe<Reward>;
  /** Exactly true for who is out for good, and has no lobby. */
  killed?: Flag;
  last_war_data?: { rank: Count; xp?: PlainText; w_ts: Moment };
}

export interface WarTarget {
  eu_id: WarId;
  alias: PlainText;
  img: string;
  /** The letter of a faction's division. */
  div?: PlainText;
}

/** A refusal has none of it. */
export interface WarTargets {
  is_empty?: boolean;
  targets?: List<WarTarget>;
  /** Who is down sees no list. */
  dead?: Flag;
  /** In the arena: the player may get up by now. */
  respawn?: Flag;
  /** In faction wars: how the player's faction ranks. */
  rank_available?: Flag;
  division_rank?: Count;
  rank?: Count;
}

/** Both sides as they are after an attack. */
export interface FightSides {
  our_hp: Count;
  our_max_hp: Count;
  our_img: string;
  our_alias: PlainText;
  our_alive: boolean;
  their_hp: Count;
  their_max_hp: Count;
  their_img: string;
  their_alias: PlainText;
  is_saved: boolean;
  /** In faction wars: the letters of their divisions, and the points for whoever brings the other side down. */
  our_div?: PlainText;
  their_div?: PlainText;
  their_kill_reward?: Count;
}

interface FightEnd {
  winner: boolean;
  /** The other side is down. */
  kill_opp: boolean;
}

/** What an attack brought and cost. */
export interface ArenaGains extends FightEnd {
  xp: Count;
  stamina: Count;
  score: Count;
  health_lost: Count;
}

export interface FactionWarGains extends FightEnd {
  points: Count;
  xp: Count;
  stamina: Count;
  token: Count;
  health_lost: Count;
}

export interface HealGains {
  points: Count;
  token: Count;
  health_gained: Count;
}

/** Why an attack or a heal was refused. */
export interface WarRefusal<Figures = Partial<ArenaFigures> | FactionWarChanges> {
  /**
   * Arena: 2 it's over, 4 the player is out for good, 5 and 7 no such target, 9 the player is in the defensive stance,
   * 10 the target is down, 11 too many attacks, 14 too little stamina, 15 the player is down.
   * Faction wars: 4 the player's faction is down, 7 no such target, 8 the target is down, 9 full health, 10 no heals
   * left, 14 too few tokens, 15 too little stamina.
   */
  er_code?: Count;
  header?: Figures;
  /** When the player, or their faction, is back. */
  r_ts?: Moment;
  /** Out for good. */
  killed?: boolean;
  /** What more tokens cost, and how many that brings. */
  refill_cost?: Count;
  refill_amount?: Count;
}

/** It tells what it has changed. An attack that took place may bring neither sides nor gains. */
type Attack<Changes, Gains> = Result<
  { header?: Changes; view?: FightSides; data?: Gains },
  WarRefusal<Changes>
>;

/** An attack on the player, or by them. */
export interface WarMessage {
  feed_ts: Moment;
  /** 1 won, 2 won and brought down, 3 lost, 4 lost and brought down. */
  result_id: Count;
  /** 1 for an attack of the player's. */
  did_initiate?: Count;
  attacker_eu_id: WarId;
  attacker_img: string;
  attacker_alias: PlainText;
  is_saved: boolean;
}

export interface ArenaMessage extends WarMessage {
  defender_alias: PlainText;
  win: boolean;
  lose: boolean;
  /** How often that has happened between the two. */
  count: Count;
}

interface Feed<Message> {
  is_empty?: boolean;
  messages?: List<Message>;
}

export interface BoardRow {
  rank: Count;
  eu_id: WarId;
  alias: PlainText;
  war_points: PlainText;
}

export interface WarBoard {
  is_empty?: boolean;
  groups?: List<BoardRow>;
  /** The player's own faction, if it's among them. */
  logged_in_group?: BoardRow;
}

/** By the last rank that gets it. */
export interface RankReward {
  rank: Count;
  /** Credits. */
  fp?: Count;
  /** The player's income, so many times. */
  cash?: Count;
  /** In percent of the way to the next level. */
  xp: Count;
}

interface Strength {
  atk: PlainText;
  def: PlainText;
}

/** Somebody in the arena. Only their own profile tells of perks, the stance and strengths. */
export interface ArenaProfile {
  own: boolean;
  src: string;
  alias: PlainText;
  user?: {
    status: PlainText;
    dead: boolean;
    health?: PlainText;
    health_perk?: PlainText;
    min_dmg?: Count;
    /** The stance: how long it lasts and recharges, and how much of an attack it lets through. */
    def_mode_ts?: PlainText;
    def_rchg_ts?: PlainText;
    def_dmg_per?: PlainText;
    strength?: Partial<
      Record<'personal' | 'weapon' | 'armor' | 'armed' | 'vehicle' | 'total' | 'total_mod', Strength>
    > & { basic?: { armed?: Strength; total_mod?: Strength } };
  };
  stats?: Record<'attacks' | 'kills' | 'wins' | 'loses' | 'biggest', Count>;
  /** On the own profile: the real name is SHOWN to all, whatever the field is called. */
  hidden?: boolean;
  /** On that of others. */
  eu_id?: WarId;
  saved?: boolean;
}

/** The stance that protects a competitor who doesn't attack. */
export interface Stance {
  /** FALSE while it's on. */
  status?: Flag;
  /** Until it ends, or can be taken again. */
  delay?: SecondsLeft;
}

interface StanceAnswer {
  txn: boolean;
  response?: Stance & { msg?: MarkupText };
}

interface ArenaActions {
  get_battle_arena_header_data: {
    /** `b_ts` names the arena while it runs. Those who aren't enrolled have their means alone. */
    answer: Partial<Occasion & ArenaFigures> & { b_ts?: Moment };
  };
  get_battle_arena_lobby_data: { answer: { response: WarLobby<ArenaReward> } };
  get_battle_arena_chars: { answer: { chars?: { id: Count; img: string }[] } };
  do_join_battle_arena: {
    segments: [face: Count, nickname: PlainText];
    answer: {
      response?: { join_result: Flag; msg?: MarkupText };
      lobby_data?: WarLobby<ArenaReward>;
    };
  };
  do_collect_battle_arena: { segments: [war: Moment]; answer: { response?: Txn } };

  get_battle_arena_fight_list_data: { answer: WarTargets };
  /** Others than before. */
  get_battle_arena_fight_list_data_refresh: { answer: WarTargets };
  get_battle_arena_saved_list_data: { answer: WarTargets };
  do_save_arena_target: { segments: [target: string]; answer: { response?: Txn } };
  do_remove_arena_target: { segments: [target: string]; answer: { response?: Txn } };
  do_attack_battle_arena: {
    segments: [target: string, stamina: Count];
    answer: { response?: Attack<Partial<ArenaFigures>, ArenaGains> };
  };
  /** The header tells whether the player is back. */
  battle_arena_revive: { answer: { response?: Txn } };

  get_defensive_stance: { answer: StanceAnswer };
  enable_defensive_stance: { answer: StanceAnswer };
  disable_defensive_stance: { answer: StanceAnswer };

  get_battle_arena_profile: { answer: { response?: Result<ArenaProfile> } };
  get_battle_arena_opp_profile: {
    /** The war is left out for the one that runs. */
    segments: [target: string, war?: Moment];
    answer: { response?: Result<ArenaProfile> };
  };
  toggle_battle_arena_identity: { answer: { txn: boolean; hidden?: boolean } };
  get_battle_arena_feed: { segments: [war: Moment]; answer: Feed<ArenaMessage> };
  /** Of the arena that runs; between two, of the last one. */
  get_battle_arena_leaderboard: { answer: WarBoard };
  get_battle_arena_rewards: { answer: { rewards?: Maybe<RankReward[]> } };
}

/** How a faction has fared in a war. */
interface Totals {
  war_points: PlainText;
  attacks: Count;
  wins: Count;
  losses: Count;
  kills: Count;
  deaths: Count;
}

/** A faction in a war: the player's own with all that its members need to know, or somebody else's. */
export interface FactionWarProfile extends WarTarget, Totals {
  /** It's down until it is back. */
  is_dead: boolean;

  division?: PlainText;
  hp_string?: PlainText;
  /** What the player has done for their reward, and what it asks for. */
  total_actions?: Count | false | null;
  min_actions?: Count;
  actions_comp?: boolean;
  /** In percent. */
  actions_perc?: Count;
  self?: { atk_str: PlainText; def_str: PlainText; dmg_perk: Count; heal_perk: Count };
  division_rank?: Count | false | null;
  rank?: Count | false | null;

  /** How the player's faction has fared against it, if it took part. */
  vs?: Record<'wins' | 'losses' | 'kills' | 'deaths', Count>;
  is_saved?: boolean;
  /** Its page is closed to others. */
  hidden?: boolean;
  g_id?: Count;
}

export interface WarMember {
  num: Count;
  u_id: Count;
  alias: PlainText;
  skills: Count;
  points: Count;
  tokens: Count;
  attacks: Count;
  wins: Count;
  losses: Count;
  kills: Count;
  deaths: Count;
  heals: Count;
  refills: Count;
}

/** All of them, or those of a division, from 0 for A. */
type Part = [kind: 'overall' | 'division', division: Count];

interface FactionWarActions {
  get_faction_war_header_data: {
    /** Those who aren't in the war have their means alone. */
    answer: Partial<Occasion & FactionWarFigures> & { w_ts?: Moment };
  };
  get_faction_war_lobby_data: { answer: { response: WarLobby<FactionWarReward> } };
  do_join_faction_war: { answer: { response?: Txn } };
  do_leave_faction_war: { answer: Txn };
  do_collect_faction_war: { segments: [war: Moment]; answer: { response?: Txn } };

  get_faction_war_fight_list_data: { answer: WarTargets };
  /** Others than before. */
  get_faction_war_fight_list_data_refresh: { answer: WarTargets };
  get_faction_war_saved_list_data: { answer: WarTargets };
  do_save_war_target: {
    segments: [target: string];
    answer: { response?: Txn & { header?: FactionWarChanges } };
  };
  do_remove_war_target: {
    segments: [target: string];
    answer: { response?: Txn & { header?: FactionWarChanges } };
  };
  do_attack_faction_war: {
    /** It takes as many tokens as stamina. */
    segments: [target: string, stamina: Count];
    answer: { response?: Attack<FactionWarChanges, FactionWarGains> };
  };
  get_faction_war_heal_data: {
    /** Left out for the war that runs. */
    segments: [war?: Moment];
    /** Without health the war is over. */
    answer: {
      health?: Count;
      max_health?: Count;
      /** How many are left until the period is over, which begins with the first. */
      heals: Count;
      max_heals: Count;
      seconds_left?: SecondsLeft;
    };
  };
  do_heal_faction_war: {
    answer: {
      response?: Result<{ header?: FactionWarChanges; data?: HealGains }, WarRefusal<FactionWarChanges>>;
    };
  };

  get_faction_war_profile: {
    /** Left out for the player's own faction, and for the war that runs. */
    segments: [faction?: string, war?: Moment];
    answer: { response?: Result<{ data?: FactionWarProfile }> };
  };
  get_faction_war_member_list_data: {
    /** Left out for the war that runs. */
    segments: [war?: Moment];
    answer: { is_empty: boolean; members?: List<WarMember> };
  };
  get_faction_war_feed: {
    segments: [war: Moment];
    /** `active`: the war runs. */
    answer: Feed<WarMessage> & { active?: boolean };
  };
  get_faction_war_leaderboard: { segments: [war: Moment, page: 1, ...Part]; answer: WarBoard };
  get_faction_war_rewards: { segments: Part; answer: { rewards?: Maybe<RankReward[]> } };
}

export interface WarsActions extends ArenaActions, FactionWarActions {}
