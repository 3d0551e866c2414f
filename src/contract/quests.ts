import type { Boss } from './bosses';
import type { RaidKeys } from './raids';
import type { LandList } from './shop';
import type { Count, Flag, Known, List, Maybe, PlainText, Result, Txn } from './values';

/** What a job takes, and how much of it the player lacks. */
export interface QuestItem {
  id: Count;
  src: string;
  name: PlainText;
  qty: Count;
  is_short: boolean;
  need?: Count;
  /** For one: in cash, and by the hour. */
  cost?: Count;
  upkeep?: Count;
  /** `quests/item/22` when nobody sells it, and only a job brings it. It ends with the item. */
  link?: string;
}

export interface Mastery {
  /** The stars that were earned, of how many. */
  current_completes?: Count;
  star_count: Count;
  /** This run has reached the last one. */
  target_achieved: boolean;
  is_complete: boolean;
  img: string;
}

/** One job. Every answer about it renews what it names. */
export interface Quest {
  id: Count;
  name: PlainText;
  /** What it takes: energy and things. */
  en: Count;
  inv_in?: List<QuestItem>;
  /** What it pays: bare cash, but "+8 XP". */
  cash_val: Count;
  xp?: Count;
  kills?: Count;
  /** What it may bring. */
  inv_out?: { src: string; name: PlainText };
  /** How far it is mastered, in percent. */
  rate: Count;
  ach?: Mastery;
  locked?: { msg: PlainText };
}

export interface Location {
  loc_id: Count;
  loc_name: PlainText;
  /** The large picture's address, and a small icon's. */
  loc_src: string;
  loc_img: string;
  /** Says what opens it. */
  locked?: PlainText;
  /** In percent. */
  progress?: Count;
  /** Who waits at the player's location: their battles, or those that could begin. */
  boss?: Maybe<Boss>;
  single_boss?: Maybe<Boss>;
}

/** Where the player is, and where else they could be. */
export interface LocationData {
  current: Count;
  loc_name: PlainText;
  loc_prog: Count;
  loc_complete: boolean;
  loc_item?: Maybe<Location[]>;
}

/** The jobs of the player's location. */
export interface JobList {
  quests: List<Quest>;
  location?: {
    loc_name: PlainText;
    loc_img: string;
    /** In the tutorial: all but the first job stands in the shade. */
    intro?: boolean;
  };
  loc_data?: LocationData;
  /** Missing in the tutorial. */
  raid?: Partial<RaidKeys> & {
    raid_keys_enabled: boolean;
    /** While raids run. 1 stands for one that the player is in: there is no progress to show. */
    has_raid: Flag;
    /** Keys are left over, which can be traded in. */
    has_turn_in: boolean;
  };
  /** The player has just arrived there: whatever it says, it counts by being there. */
  travel?: unknown;
  /** The job to look at, and its location. */
  l_id?: Count;
  q_id?: Count;
}

export interface Ally {
  u_id: Count;
  name: PlainText;
  /** What they are called instead. */
  alias?: PlainText;
  image: string;
}

/** Who of the squad lent a hand with a job, or that there would be room for one who does. */
export interface AllianceAssist {
  squad_user?: Ally;
  /** The ally's, where their own record has none. */
  alias?: PlainText;
  space_avail?: Count;
}

/** What one run of a job came to. */
export interface JobResult {
  /** As they are shown: "+$1,080", "+8 XP". */
  cash?: PlainText;
  xp?: PlainText;
  kills?: Count;
  kills_remaining?: Count;
  gps?: Count;
  inv_out?: { src: string; name: PlainText; qty?: Count; att?: Count; def?: Count; own?: Count };
  /** A key to a raid boss. Even when it's false, the result wants to be read before the next run. */
  raid_drop?: Flag;
  /** How many keys the player has by now, and to whom. */
  raid_info?: { count: Count; name: PlainText };
  alliance_assist?: AllianceAssist | null;
  can_share_contract?: Flag;
  /** The player can ask others for help with it. It counts by being there. */
  help_button?: unknown;
}

/** What helps after a refusal. */
export interface Remedy {
  /** Energy. */
  icon?: Known<'en'>;
  /** `land-buy`: the upkeep is too much for the player's properties. */
  class?: Known<'quest-missing-items' | 'quest-buy-items' | 'land-buy'>;
  data?: unknown;
}

interface Refused {
  act?: Remedy | null;
}

export interface QuestsActions {
  load_quest: { answer: JobList };
  /** Moves the player. What is asked for there comes with the answer: jobs or properties. */
  do_location_new: {
    segments: [location: Count, list: 'quest' | 'land'];
    answer: ((JobList | LandList) & { travel: true }) | { travel?: false; msg: PlainText };
  };
  /** From cards and links, which may name the job to look at. */
  do_location: {
    segments: [location: Count] | [location: Count, 'quest'] | [location: Count, 'quest', job: Count];
    answer: JobList;
  };
  do_quest: {
    segments: [job: Count];
    /** With the job as it is by now. */
    answer: { quests?: List<Quest>; quest_response?: Result<JobResult, Refused> };
  };
  /** All that is missing for a job. */
  do_quest_buy: {
    segments: [job: Count];
    answer: { quest_response: Result<{ itm_prchs?: Flag }, Refused> };
  };
  /** The job that an item comes from. Where it's on the list that is open, its id is enough. */
  find_quest_by_item: { segments: [item: Count]; answer: JobList | { q_id?: Count; quests?: undefined } };
  do_ask_for_quest_help: {
    form: { quest_id: Count };
    answer: { response: Txn & { footer?: PlainText } };
  };
  do_quest_help: {
    segments: [player: Count, job: Count] | [player: Count, job: Count, 1];
    /** "+8 XP", but bare cash: "1,080". */
    answer: { response: Result<{ xp: PlainText; cash: PlainText }> };
  };
  /** Calls others into the player's top squad. */
  do_contract_request_help: { answer: { response?: Partial<Txn> } };
}
