import type { VersionInfo } from './app/controller/version';
import type { ErrorKind, NetworkKey } from './framework/types';

/** Its name says it all. */
type Bare = undefined;

/** Panels at the bottom that announce themselves. */
type Panel = 'energy' | 'fw_health' | 'health' | 'hoard' | 'quick_view_menu' | 'season' | 'stamina' | 'token';

/** What a war mode is told from outside, and tells of itself. */
interface War {
  joined_war: Bare;
  left_war: Bare;
  /** Figures of its header. */
  wars_header_change: unknown;
  /** Words for the player. */
  render_msg: string;
}

/** What the parts of the app tell each other, channel by channel, and what an event carries. */
export interface Events {
  app: {
    user_authenticated: Bare;
    user_logout: Bare;
    auth_fail: { login_type: NetworkKey; event: string; error?: unknown };
    /** The player's record has been loaded. */
    user_obj_loaded: Bare;
    app_home_initialized: Bare;
    branch_boot_initialized: Bare;
    branch_resume_initialized: Bare;
    update_available: { current: VersionInfo | false; target: VersionInfo; can_close: unknown; desc: string };

    /** `returned`: no other screen has come, the player is back where they were before. */
    context_changed: { context: string | false; returned?: boolean };
    /** A screen drew itself anew: its locks are put on. */
    main_display_changed: Bare;
    profile_modal_opened: Bare;
    inline_card_dismissed: Bare;
    skill_allocator_closed: Bare;

    purchase_arrived: Bare;
    /** While the player did something else. */
    purchase_credited: Bare;
    /** What can be bought for real money has changed. */
    orders_changed: Bare;

    ftue_ready_to_route: Bare;
    do_ftue_route: { key: string; from_launch?: boolean; name: unknown };
    ftue_character_selected: Bare;
    ftue_disable_header_footer: Bare;
    ftue_completed: Bare;
    /** The player has done what a stage of the tutorial asks for. */
    updateFTUEStage: Bare;
  };
  app_user: {
    level_up: Bare;
    achievement: Bare;
    skill_pts: Bare;
    /** How many there are to spend. */
    skill_point_updated: unknown;
    gated_features_updated: object;
    render_inline_modal: Bare;
    ally_droppped: Bare;
    energy_earned: Bare;
    energy_purchased: Bare;
    stamina_earned: Bare;
    stamina_purchased: Bare;
    /** In the shop, for money. */
    credits_purchased: Bare;
    health_earned: Bare;
    health_purchased: Bare;
  };
  /** A phone and its connection. */
  system: Record<ErrorKind, Bare> & {
    /** Somebody has waited for it. Carries the request's path. */
    answer_lost: string;
    /** The server has answered a screen with nothing, or with nothing that it can use. */
    empty_answer: Bare;
    connection_regained: Bare;
    app_resigning: Bare;
    app_activating: Bare;
    app_attribution_loaded: Bare;
    keyboard_will_show: { height: number };
    keyboard_did_hide: Bare;
  };
  /** Cards that led to a panel make way as it comes; its locks are put on once it stands. */
  panel: Record<`launching_${Panel}_panel`, Bare> & Record<`${Panel}_panel_launched`, { context: string }>;
  home: { ftue_completed: Bare };
  carousel: { starter_pack_purchased: Bare };
  daily_rewards: { daily_reward_collected: Bare };
  goals: {
    quest_completed: Bare;
    battle_completed: Bare;
    boss_attacked: Bare;
    helped: Bare;
    daily_quest_complete: Bare;
    faction_quest_increment: Bare;
    set_loot_chest_count: number;
  };
  battle_arena: War;
  faction_wars: War & {
    tokens_purchased: string;
    tokens_gifted: { u_id: unknown; qty: unknown };
  };
  minigame: { render_shop: Bare };
}

export type Channel = keyof Events;
/** Each war mode has a channel, which its key names. */
export type WarChannel = { [C in Channel]: Events[C] extends War ? C : never }[Channel];
/** Of any channel, or of those that somebody follows. */
export type EventName<Of extends Channel = Channel> = { [C in Of]: keyof Events[C] & string }[Of];
