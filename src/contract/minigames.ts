import type {
  Count,
  Either,
  Known,
  List,
  MarkupText,
  Maybe,
  Moment,
  PlainText,
  SecondsLeft,
  Txn,
} from './values';

export interface GameClock {
  time: SecondsLeft;
  /** The same, as it reads until it ticks. */
  ts: PlainText;
}

export interface WonItem {
  name: PlainText;
  simple_name?: PlainText;
  type?: string;
  /** Its picture's address, or its name after `cdn_url`. */
  src?: string;
  cdn_url?: string;
  atk?: Count;
  def?: Count;
}

/** What a turn or a round brings. Credits are called differently from answer to answer. */
export interface Winnings {
  xp?: Count;
  cash?: Count | false;
  points?: Count;
  fps?: Count;
  item?: WonItem;
  items?: List<WonItem>;
}

/** How a player stands in a game. */
export interface Minigame {
  id: Count;
  /** The player. */
  u_id: Count;
  /** Others are listed, but can't be played. */
  game_type: Known<'calendar' | 'high_roller' | 'shooter'>;
  game_name: PlainText;
  /** Keys, chips or shots, and what one is called. */
  num_shots: Count;
  shot_label: PlainText;
  /** Until the round is over, and until the next free turn. */
  game_timer?: GameClock;
  shot_timer?: GameClock;
  /** Said where no round runs. */
  time_left?: PlainText;
  /** A round runs. */
  active: boolean;
  /** The player has never played it. */
  first_game: boolean;
  /** Its rules open by themselves, once on each device. */
  show_help: boolean;
  friends_helping: Count;
  friends_required: Count;
  /** The player's credits. */
  offer: Count;
  /** Doors to open, hands to win, targets to hit. */
  targets_left: Count;
  total_targets: Count;
}

export interface CalendarGame extends Minigame {
  game_type: 'calendar';
  /** What the doors are called. */
  targets_label: PlainText;
  /** The picture behind them. */
  background_img?: string;
}

/** What playing cards counts towards. */
export interface CardAchievement {
  image: string;
  text: PlainText;
  completed: Count;
  count: Count;
}

export interface CardGame extends Minigame {
  game_type: 'high_roller';
  achievement?: CardAchievement;
}

/** Words come from the range's theme. */
export interface ShooterGame extends Minigame {
  game_type: 'shooter';
  location_name?: PlainText;
  theme_name: PlainText;
  /** What stands on the fence: tins, or plain targets. */
  container_theme_name: Known<'tin'>;
  /** It can still be played. */
  store_open: boolean;
  can_start: boolean;
  /** The clip's, and those that it has no place for. */
  shots_to_show: Count;
  max_shots_to_show: Count;
  shots_to_hide?: Count;
  ammo_label: PlainText;
  ammo_label_upper: PlainText;
  action_label: PlainText;
  target_label_upper: PlainText;
  targets_label: PlainText;
  /** How far the player is, in percent and in words. */
  rate?: Count;
  rate_text?: PlainText;
}

type AnyGame = CalendarGame | CardGame | ShooterGame;

export interface ListedGame extends Minigame {
  loc_name?: PlainText;
  /** Its picture. Without one, the style `<theme_name>-quest-banner` may bring it. */
  list_view?: string;
  theme_name?: string;
  rewards?: { points?: { xp: Count; cash: Count; fp?: Count }; items?: List<WonItem> };
  /** Its figures can be read. A record says so too. */
  status?: boolean | object;
  shots_title: PlainText;
  targets_title: PlainText;
  time_left_text?: PlainText;
  in_progress?: PlainText;
  /** What opens it. */
  access_achv?: PlainText;
  /** How far the player is, in percent and in words. */
  rate?: Count;
  rate_text?: PlainText;
  /** Why it can't be played, and until when. */
  cal_lock?: PlainText;
  locked?: true;
}

export interface Door {
  door: Count;
  row?: Count;
  /** Only false is closed. */
  open?: boolean;
  /** How much has to happen before it can be opened. */
  target_locks?: Count;
}

export interface Doors {
  doors?: List<Door>;
  /** As digits. The first door is an even one. */
  even_color: string;
  even_border: string;
  odd_color: string;
  odd_border: string;
  /** Four of them. */
  door_imgs?: List<string>;
  /** The picture behind them, and the calendar's name as a picture. */
  bg_src: string;
  header_src: string;
  start_ts: Moment;
  end_ts: Moment;
  game_timer?: GameClock;
  targets_left: Count;
  total_targets: Count;
}

export interface OpenedDoor {
  txn: true;
  message?: PlainText;
  payout: Winnings;
  /** None until the last door is open. */
  clear_payout?: Maybe<Winnings>;
  /** How often the player has cleared it, and may. */
  completed: Count;
  max_plays: Count;
}

export interface PlayingCard {
  /** The suit, from 1 to 4. The first two are red. */
  class: Count;
  symbol: Count;
}

/** Without the card that was asked for, a hand counts as refused. */
export interface Hand {
  txn: true;
  /** The dealer's for a wager, and the player's besides for a bet. */
  cards?: { dealer?: PlayingCard; player?: PlayingCard | null };
  process?: { game_won: boolean };
  data?: { chips?: Count; wins_earned?: Count; wins_required?: Count };
  achievement?: CardAchievement;
  game_timer?: GameClock;
  /** Of a hand that was won. */
  payout?: { response_array: Winnings };
  /** Of the last hand that the round asked for. */
  complete?: { response_message?: Winnings };
}

export interface RefusedHand {
  txn: false;
  msg?: Maybe<{
    err: 'no_shots' | 'not_enough_shots' | 'out_of_time' | 'wager' | 'no_hand';
    msg: PlainText;
  }>;
}

export interface ShotOutcome {
  /** Null: there is nothing to say. */
  txn: boolean | null;
  message?: PlainText;
  /** The target has fallen, with something behind it or without. */
  state?: { won_payout?: boolean; missed_payout?: boolean };
  payout?: Winnings;
  /** Of the last target. */
  clear_payout?: Winnings & { title?: PlainText };
  /** None are left. */
  buy_shots?: true;
}

interface RangeAnswer {
  minigame?: ShooterGame;
  /** Null where there was nothing to shoot at: then there are words for it. */
  response?: ShotOutcome | null;
  generic_response?: Txn;
}

export interface TurnsOffer {
  /** Where it's missing, the place in the list tells, from 1. */
  tier?: Count;
  payout: Count;
  cost: Count;
  ammo_icon?: string;
}

interface Passage {
  title: PlainText;
  body: MarkupText;
}

export interface GameRules {
  intro: Passage;
  clear_payout?: Passage;
  single_payout?: Passage;
  ammo?: Passage;
  store?: Passage;
  friend_help?: Passage;
}

export interface SinglePayout extends Winnings {
  payout_percent: Count;
}

type GameAndPlayer = [game: Count, player: Count];

interface TurnActions {
  get_calendar_doors: { segments: [game: Count]; answer: Doors };
  do_minigame_shoot_target: {
    segments: [...GameAndPlayer, door: Count, row: Count];
    /** A refusal with "Purchase more" in it offers keys. */
    answer: { minigame?: CalendarGame; response?: OpenedDoor | { txn: false; message?: PlainText } };
  };
  /** Deals the dealer's card for a wager, and the player's for a bet. */
  deal_card: {
    form: { game: Count; wager: Count } | { game: Count; bet_type: 'higher' | 'lower' };
    answer: Hand | RefusedHand;
  };
  /** Begins the round anew, however far it is. */
  reset_minigame: {
    form: { minigame_id: Count };
    answer: { minigame?: CardGame; status?: Partial<CardGame>; game_timer?: GameClock };
  };
  do_minigame_start: { segments: GameAndPlayer; answer: RangeAnswer };
  do_minigame_shoot: { segments: GameAndPlayer; answer: RangeAnswer };
}

interface TurnsActions {
  do_minigame_store: { segments: [game: Count]; answer: { items?: Maybe<TurnsOffer[]> } };
  do_minigame_buyshots: {
    segments: [game: Count, tier: Count];
    /** A refusal with "Insufficient" in it offers credits. */
    answer:
      | { minigame?: AnyGame; response: { txn: true; message: PlainText; cost: Count } }
      | { minigame?: undefined; response: { txn: false; message: PlainText; cost?: Count } };
  };
  load_minigame_help_data: {
    segments: [game: Count];
    answer: { help?: { helping: Count; required: Count } };
  };
  do_minigame_request_help: { segments: [game: Count]; answer: { response?: Txn } };
  do_minigame_help: { segments: [game: Count, friend: Count, asked: Moment]; answer: Txn };
  minigame_help_friend: { segments: [game: Count, friend: Count, asked: Moment]; answer: Txn };
}

interface GuideActions {
  /** One text a line: what it's about, a colon, and the words. */
  do_minigame_feed: { segments: [game: Count]; answer: { feed_items?: List<{ text: PlainText }> } };
  do_minigame_payoutlist_help: {
    segments: [game: Count];
    answer: {
      header_src: string;
      /** Things, with what comes along with each. */
      clear_payout?: { items: List<WonItem & Winnings> };
      single_payout_title?: PlainText;
      /** A list for each wager, the highest first, where a game has wagers. */
      single_payout?: Maybe<SinglePayout[] | SinglePayout[][]>;
      help?: GameRules & { intro_2?: { body: MarkupText } };
    };
  };
  do_minigame_payoutlist_shooter: {
    segments: [game: Count];
    answer: {
      clear_payout_title?: PlainText;
      clear_payout?: Winnings[];
      single_payout_title?: PlainText;
      single_payout?: SinglePayout[];
    };
  };
  do_minigame_howtoplay: {
    segments: [game: Count];
    answer: GameRules & { intro2?: { body: MarkupText } };
  };
}

export interface MinigamesActions extends TurnActions, TurnsActions, GuideActions {
  load_minigame_list: { segments: ['all']; answer: { minigames?: List<ListedGame> } };
  load_minigame: {
    segments: [game: Count];
    /** What the record leaves out is as the list has it. */
    answer: Either<{ minigame?: Partial<AnyGame> }, { response: { txn: false; msg: PlainText } }>;
  };
}
