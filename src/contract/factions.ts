import type { Badges } from './common';
import type { Promised, Waiting } from './earnings';
import type { LinkedWords } from './news';
import type { HomeFaction } from './shell';
import type {
  Count,
  Either,
  Flag,
  Known,
  List,
  MarkupText,
  Maybe,
  Moment,
  PlainText,
  SecondsLeft,
  Txn,
} from './values';

type Refusal = Txn & { txn: false };

/** A faction in few words, such as one that the player has asked to take them. Some fields have two names. */
export type AskedFaction = { tag: PlainText; name: PlainText } & Either<{ id: Count }, { f_id: Count }> &
  Either<{ src: string }, { flag: string }> &
  /** How many members it has. */
  Either<{ qty: Count }, { size: Count }> &
  Either<{ div: PlainText }, { division: PlainText }>;

export type ListedFaction = AskedFaction & {
  ext_msg?: PlainText;
  /** The player's own has it, and it isn't empty. */
  in_faction?: Count;
};

export interface FactionList extends Waiting {
  faction_list?: {
    page?: Count;
    page_count?: Count;
    /** Missing or 0 where there is none. */
    next_pg?: Count;
    prev_pg?: Count;
    factions?: List<ListedFaction>;
  };
  /** Those that haven't answered the player yet. */
  requests?: List<AskedFaction>;
}

/** What the members do together while an event lasts. */
export interface FactionQuest {
  id: Count;
  num: Count;
  title: PlainText;
  desc: PlainText;
  /** It opens once all before it are done. */
  locked: boolean;
  /** Shown as it stands, but "complete" closes a quest, also before its goal is reached. */
  state: PlainText;
  progress: Count;
  goal: Count;
  percent: Count;
  /** What the player has done themselves. */
  my_actions?: Count;
  has_contrib: boolean;
  contrib_members: Count;
  contrib: {
    contrib_id: Count;
    contrib_img: string;
    contrib_name: PlainText;
    contrib_count: Count;
    contrib_percent: PlainText;
  }[];
  /** The player helps, which is shown in the place of the state. */
  is_assisting?: Flag;
  /** An empty list shows no card. */
  rewards?: List<{ title: PlainText; image: string; qty: Count }>;
}

export interface FactionQuests {
  quests?: List<FactionQuest>;
  event_info?: {
    time_left?: SecondsLeft;
    event_active?: boolean;
    complete_quests: Count;
    total_quests: Count;
  };
}

/** What the members have earned. Comes once there is a rank. */
interface FactionPoints {
  /** Of the last season. */
  faction_rank: Count;
  day_pts: PlainText;
  max_day_pts: PlainText;
  day_percent: Count;
  season_pts: PlainText;
  max_season_pts: PlainText;
  season_percent: Count;
  alltime_pts: PlainText;
  /** Each picture stands below the address of the content server. */
  awards: List<{ path: string; count: Count }>;
}

export interface FactionProfile extends Partial<FactionPoints>, Waiting {
  f_id: Count;
  name?: PlainText;
  tag?: PlainText;
  flag?: string;
  ext_msg?: PlainText;
  /** For members alone, and how much is new on their board. */
  int_msg?: PlainText;
  faction_alerts?: Count;
  /** Members, of how many. */
  capacity?: PlainText;
  age?: PlainText;
  div?: PlainText;
  /** 1 while it takes members. */
  recruiting?: Count;
  is_in_faction?: Flag;
  /** A no while the player's request waits. */
  can_request_join?: Flag;
  /** Whoever asks is a member at once. */
  auto_invite?: Flag;
  leader?: PlainText;
  leader_id?: Count;
  leader_src?: string;
  /** Members of other squads may fight each other. */
  is_civil_war?: Flag;
  /** The war that runs or comes next. To members, `enrolled` tells whether they take part themselves. */
  war_data?: Maybe<{ is_active?: boolean; enrolled?: boolean; start_ts?: Moment; end_ts?: Moment }>;
  faction_quest?: FactionQuests;
  /** Its leader hears how to find members. */
  display_auto_invite_notice?: boolean;
}

export interface FactionMember {
  u_id: Count;
  name: PlainText;
  src: string;
  /** The name of an icon, such as `death-skull`. */
  status?: string;
  online_status?: 'online' | '';
  war_status?: boolean;
  /** Points, in place of the season's most where that differs. */
  daily: Count;
  season: Count;
  season_max?: Count;
}

interface Connection {
  id: Count;
  tag: PlainText;
}

export interface FactionMembers
  extends Partial<Pick<FactionProfile, 'f_id' | 'tag' | 'name' | 'flag' | 'is_in_faction'>> {
  /** Missing where the faction hides them. Without a leader nobody may act on anybody. */
  members?: { leader?: FactionMember; officers?: List<FactionMember>; members?: List<FactionMember> };
  count?: Count;
  max?: Count;
  daily_max?: Count;
  season_max?: Count;
  friends?: List<Connection>;
  enemies?: List<Connection>;
  /** The flags of both, by their ids. */
  con_flags?: Record<string, string>;
}

export interface JoinRequest {
  r_id: Count;
  /** Who asks, twice. */
  member_id: Count;
  u_id: Count;
  /** The player's name. */
  link_title: PlainText;
  msg: PlainText;
  ts_string: PlainText;
  request_type: string;
  connection_type: Count;
}

interface MemberActions {
  load_faction_list_new: { segments: [] | [page: Count]; form: Promised; answer: FactionList };
  load_faction: {
    segments: [faction: Count];
    form: Promised;
    answer: FactionProfile | (Refusal & { f_id?: undefined });
  };
  do_send_faction_request: {
    segments: [faction: Count, 0, 0, 1];
    /** One of these, or a refusal. */
    answer: Partial<Txn> &
      Partial<HomeFaction> & {
        /** The player is in a faction already. */
        code?: 'in_faction';
        /** They have asked too many: all of those. Beside it, `in_faction` tells that one has taken them. */
        requests?: List<AskedFaction>;
        faction_response?: { f_id: Count; msg: MarkupText };
      };
  };
  cancel_faction_request: { segments: [faction: Count]; answer: Partial<Txn> };
  /** For factions that take everybody. */
  send_auto_join_request: {
    segments: [faction: Count, 0, 0, 1];
    answer:
      | { txn_result: 1; message: MarkupText; faction_id: Count }
      | { txn_result: 0; message: MarkupText; faction_id?: undefined };
  };
  load_faction_members_new: { segments: [faction: Count]; answer: FactionMembers };
  do_faction_member_remove: { segments: [faction: Count, member: Count]; answer: Partial<Txn> };
  load_faction_requests: {
    segments: [faction: Count];
    /** Leaders and officers have `is_admin`, whatever it holds. */
    answer: { txn?: undefined; is_admin?: unknown; data?: { requests?: List<JoinRequest> } } | Refusal;
  };
  do_faction_request: {
    segments: [request: Count, type: string, accepts: 0 | 1, connection: Count];
    answer: { faction_response?: Partial<Txn> };
  };
  /** Tells the player's allies that the faction looks for members. */
  faction_recruit: { answer: { response?: Txn } };
  leave_faction: { answer: { txn?: boolean; response?: MarkupText } };
  /** What finished quests have brought. */
  faction_quest_collect: { answer: Partial<Txn> };
}

export interface BoardEntry {
  /** 0 for the game itself. */
  u_id: Count;
  alias: PlainText;
  msg: PlainText;
  /** In words, or the moment itself. */
  ts: Moment | PlainText;
  /** It stays at the top. */
  sticky?: boolean;
  /** Its presence tells that one of these is the way that the entry leads. */
  link?: unknown;
  data?: LinkedWords;
  stub?: string;
  /** A boss, and who fights it. The battle began at `ts`. */
  b_id?: Count;
  uid?: Count;
}

/** Something that a member, or the whole faction, has done. */
export interface FactionDeed {
  /** About a faction. All else is about a player. */
  type?: Known<'faction_feed'>;
  empty?: undefined;
  msg?: undefined;
  /** The faction's flag, and who has done it. */
  img: string;
  f_id: Count;
  u_id: Count;
  name: PlainText;
  u_img?: string;
  raw_msg: PlainText;
  /** Whom the words are about. */
  display_faction?: boolean;
  connected_faction_id?: Count;
  connected_faction_name?: PlainText;
  display_user?: boolean;
  connected_user_id?: Count;
  connected_user_name?: PlainText;
  msg_append?: PlainText;
  ts: PlainText;
}

/** The only entry of a list in which there is nothing yet. */
export interface NoDeeds {
  empty: true;
  msg: PlainText;
}

interface BoardActions {
  load_faction_msg_board: {
    answer:
      | (Badges & {
          txn?: undefined;
          /** An empty one holds one entry, whose `msg` is "Your Private Message Board is currently empty.". */
          social?: List<BoardEntry>;
          /** By their ids. */
          user_images?: Record<string, string>;
        })
      | Refusal;
  };
  post_faction_msg_board: {
    form: { msg: string; sticky: '0' };
    answer: { txn: true | 1 | '1'; src: string } | Refusal;
  };
  load_feed: {
    segments: [faction: Count, about: 'member' | 'alliance' | 'enemy' | 'public'];
    /** Some show it to their members alone. */
    answer: { locked?: Flag; feed?: List<FactionDeed | NoDeeds> };
  };
}

/** Their addresses, by their numbers. */
type Flags = Record<string, string>;

interface Somebody {
  u_id: Count;
  name: PlainText;
}

/** The faction as its leaders can change it. Settings are on when they are 1. */
export interface FactionForm {
  my_flag_num?: Count;
  my_flag_src?: string;
  owned_flags?: Flags;
  purchasable_flags?: Flags;
  /** 0 traditional, 1 modern. */
  division?: Count;
  recruit?: Count;
  privacy?: Count;
  auto_invite?: Count;
  war?: Count;
  civil_war?: Count;
  civil_war_feature_enabled?: boolean;
  ext_message: PlainText;
  int_message: PlainText;
  officer_1?: Somebody;
  officer_2?: Somebody;
  officer_3?: Somebody;
  /** Who else could be one. */
  users: Somebody[];
  /** The player can choose another leader, from these. */
  show_leader: boolean;
  leader_list: Somebody[];
}

type Officer = `officer_${1 | 2 | 3}_id`;

/** What the server doesn't like, by field. `mobile` is none of them. */
export type FormErrors = {
  [field in
    | 'name'
    | 'tag'
    | 'icon_id'
    | 'ext_message'
    | 'int_message'
    | 'recruit'
    | 'privacy'
    | 'war'
    | 'civil_war'
    | 'leader_id'
    | 'mobile'
    | Officer]?: MarkupText;
};

interface FormActions {
  get_create_faction: { answer: { flags?: Flags } };
  can_create_faction: { answer: Txn };
  get_edit_faction: { segments: [faction: Count]; answer: (FactionForm & { txn?: undefined }) | Refusal };
  buy_flag: {
    form: { flag_id: Count };
    answer: (FactionForm & { txn?: undefined; error_response?: Pick<FormErrors, 'icon_id'> }) | Refusal;
  };
  /** Founds a faction, or changes the player's own. */
  create_faction: {
    form: {
      /** Empty when the faction stands already. */
      name: string;
      tag: string;
      division: 0 | 1;
      icon_id: Count;
      ext_message: string;
      int_message: string;
      recruiting: 0 | 1;
      auto_invite: 1 | 2;
      /** Left out where they didn't change. */
      privacy?: 0 | 1;
      privacy_confirm?: 'yes';
      war?: 0 | 1;
      war_confirm?: 'yes';
      civil_war?: 0 | 1;
      civil_war_confirm?: 'yes';
      /** Empty where the player can't choose one. */
      leader_id?: Count;
      leader_id_confirm?: 'yes';
    } & { [seat in Officer]?: Count };
    answer:
      | { success: 1; f_id: Count; error_response?: undefined }
      | { success: 0; error_response?: FormErrors };
  };
}

export interface FactionsActions extends MemberActions, BoardActions, FormActions {}
