import deployment from './deployment.json' with { type: 'json' };

const chatColors: Record<number, string> = {
  1: 'default',
  2: 'grey',
  3: 'hot_pink',
  4: 'indigo',
  5: 'lavender',
  // The style classes carry this spelling.
  6: 'turqoise',
  7: 'yellow',
  8: 'orange',
  9: 'red',
  10: 'brown',
  100: 'christmas',
  101: 'valentines',
  102: 'stpaddys',
  103: 'easter',
  104: 'june',
  105: 'america',
  106: 'canada',
  107: 'august',
  108: 'september',
  109: 'october',
};

/** What the play screens offer and show; the rules themselves stay on the server. */
export const gameplay = {
  pvp_stamina_settings: { normal: { min: 1, max: 10 } },
  boss_stamina_settings: { normal: { min: 1, max: 4 }, power: { min: 5, max: 20 } },
  boss_default: 'coop',
  battle_arena_settings: { stamina: { min: 1, max: 10 }, forum_post: deployment.battle_arena_changes },
  battle_royale_config: {
    minimum_version: '4.0.0',
    engine_urls: {
      production: deployment.battle_royale_server,
      development_tessarohub: deployment.battle_royale_server_dev,
    },
    tutorial_video: deployment.battle_royale_video,
    /** In milliseconds. */
    lobby_poll_interval: 5000,
  },

  faction_civil_war_toggle: true,
  faction_wars_settings: {
    stamina: { min: 1, max: 3 },
    token_cutoff: 20,
    token_refill_qty: 67,
    token_refill_cost: 4,
    token_max_qty: 300,
    heal_cost: 1,
    compete_war_toggle: false,
  },

  minigame_settings: { high_roller: { wager: { min: 1, max: 4 }, invalid: [3] } },
  lottery_settings: {
    select_numbers_max: 18,
    /** The highest index: a ticket has five numbers. */
    lottery_number_column_max: 4,
    max_ticket_number: 10,
    zero_pad_ticket_number_length: 9,
  },
  gp_settings: { boss_max: 5000, help_max: 1000, quest_max: 5000, battle_max: 5000 },
  boosts_settings: { energy_type: 1, stamina_type: 2, attack_type: 'attack' },

  chat_shop_colors: Object.fromEntries(
    Object.entries(chatColors).map(([id, color]) => [id, { color, id: Number(id) }]),
  ),
  chat_shop_purchase_types: ['chat_color_purchase'],
  friend_invite_limit: 50,
  wishlist_size: 5,

  ftue_free_refill_lvl: 10,
  ftue_max_skill_allocate: { attack: 1, health: 1 },
  ftue_purchase_type: 'vehicle',
  skill_points_force_below_lvl: 50,
  /** Attack and defence together from which a new item is worth arming. */
  trigger_arm_prompt: 15,

  fp_settings: { deal_interval: 345600, best_deal_base: 500, most_popular_base: 200 },
  modal_settings: { skill_el_height: 60, skill_container_height: 212 },
};
