import { formatNumber } from '../../../app/controller/format';
import { loadedPlayer } from '../../../app/loaded_player';
import type { FactionWarGains, HealGains } from '../../../contract/wars';
import { type Count, figure, integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import type { ResultRow } from '../../../ui/result_box';
import { creditsText, secondsTo } from '../base/base_wars_header';
import type { HeaderFigure, WarMode, WarText } from '../base/mode';
import { standingOf } from '../base/standing';
import type { FactionWars } from './faction_wars';

const WIDEST = 7;

/** As it stands, while there's room for it. */
export function pointsText(points: Count = 0): string {
  const text = String(points);
  return text.length > WIDEST ? String(formatNumber(figure(text), { digit_count: 4 })) : text;
}

type Text = WarText<'faction_wars'>;

/** Factions against factions, for several days: members spend tokens of their own, and share one health. */
export const factionWars: WarMode<FactionWars, Text> = {
  key: 'faction_wars',
  analytics: 'war',
  counters: ['faction_wars_attack', 'faction_wars_heal'],
  paths: {
    header: 'get_faction_war_header_data',
    lobby: 'get_faction_war_lobby_data',
    join: 'do_join_faction_war',
    leave: 'do_leave_faction_war',
    collect: 'do_collect_faction_war',
    list: 'get_faction_war_fight_list_data',
    refresh: 'get_faction_war_fight_list_data_refresh',
    saved: 'get_faction_war_saved_list_data',
    attack: 'do_attack_faction_war',
    save: 'do_save_war_target',
    drop: 'do_remove_war_target',
    profile: 'get_faction_war_profile',
    opponent: 'get_faction_war_profile',
    feed: 'get_faction_war_feed',
    leaderboard: 'get_faction_war_leaderboard',
    rewards: 'get_faction_war_rewards',
  },
  templates: {
    feed_entry: 'faction_wars_feed_entry_template',
    killed_lobby: false,
  },
  pictures: { logo: 'faction_wars', ground: 'faction_wars_bg' },
  stamina: 'faction_wars.stamina',

  fields: [
    ...(['is_active', 'is_in', 'time', 'health', 'max_health', 'r_ts', 'stamina', 'st_curr'] as const),
    ...(['tokens', 'tokens_max', 'token_ts', 'war_points', 'offer_points'] as const),
    ...(['w_ts', 'current_ts', 'last_war_ts', 'curr_encd_id', 'last_encd_id'] as const),
  ],
  counted: { health: 'hp', stamina: 'st', tokens: 'token', war_points: 'wp', offer_points: 'fp' },
  isDown: ({ r_ts }, now) => (integer(r_ts) ?? 0) * 1000 > now,

  phase: ({ is_active }) => (trueLike(is_active) ? 'time_remaining' : 'war_starts_in'),
  figures(header, now) {
    const { tokens, tokens_max, war_points } = header;
    const fights = standingOf(header) === 'active_participant';
    const short = fights && (figure(tokens) ?? 0) < (figure(tokens_max) ?? 0);
    const player = loadedPlayer();
    const key: HeaderFigure<FactionWars, Text>['key'] = {
      label: 'buy_tokens',
      press: (war) => war.buyTokens(),
    };
    return [
      {
        box: 'token',
        icon: 'icon-token',
        value: fights && tokens !== undefined ? `${tokens}/${tokens_max ?? tokens}` : '---',
        id: 'fw_token_value',
        seconds: short ? secondsTo(header.due.token, now) : undefined,
        key,
      },
      { box: 'wp', value: `${fights ? pointsText(war_points) : 0} WP`, id: 'fw_wp_value', key },
      {
        label: 'level',
        value: player && player.get('lvl'),
        other: player
          ? `${formatNumber(player.get('lvl_xp'))}/${formatNumber(player.get('lvl_max'))} XP`
          : undefined,
      },
      {
        box: 'fp',
        icon: 'currency-credit',
        value: creditsText(header),
        id: 'fw_offer_value',
        key,
      },
    ];
  },
  heal: (war) => war.openHeal(),

  keys: () => [
    { id: 'bb_faction_war_feed', label: 'feed', icon: 'icon-newspaper', press: (war) => war.openFeed() },
    {
      id: 'bb_faction_war_feed_leader',
      label: 'leaders',
      icon: 'icon-podium-winner',
      press: (war) => war.openLeaderboard(),
    },
    { id: 'bb_faction_war_attack', label: 'attack', press: (war) => war.chooseStamina() },
    {
      id: 'faction_war_faction',
      label: 'faction',
      icon: 'icon-flying-flag',
      press: (war) => war.openProfile(),
    },
    { id: 'faction_war_help', label: 'help', icon: 'icon-help', press: (war) => war.openHelp(), free: true },
  ],

  hasResults: () => true,
  guide: {
    info: [{ name: 'about', parts: ['info_copy_1', 'info_copy_2'] }],
    help: [
      { name: 'joining', parts: ['join_copy'] },
      { name: 'divisions', parts: ['divisions_copy'] },
      { name: 'battles', parts: ['battles_copy_1', 'battles_copy_2'] },
      { name: 'war_tokens', parts: ['tokens_copy_1', 'tokens_copy_2'] },
    ],
  },
  refusals: {
    4: { down: true },
    7: { gone: true },
    8: { gone: true },
    14: {
      short: 'tokens',
      card: {
        kind: 'no_tokens',
        data: ({ refill_cost, refill_amount }, { tokens, tokens_max }) => ({
          cost: refill_cost,
          tokens,
          tokens_max,
          refill_amount,
        }),
      },
    },
    15: { short: 'stamina', card: { kind: 'no_stamina' } },
  },

  gains(
    { points, stamina, xp, health_gained, health_lost, token }: Partial<FactionWarGains & HealGains>,
    texts,
  ) {
    const line = (
      icon: string,
      sign: string,
      amount: unknown,
      name: 'hp' | 'stamina' | 'tokens' | 'wp' | 'xp',
    ): ResultRow[] =>
      figure(amount)
        ? [{ icon, text: `${sign}${amount} ${texts[name]}`, look: sign === '+' ? 'gained' : 'lost' }]
        : [];
    return [
      ...line('icon-laurels', '+', points, 'wp'),
      ...line('icon-fist', '-', stamina, 'stamina'),
      ...line('currency-xp', '+', xp, 'xp'),
      ...line('icon-heart-plus', '+', health_gained, 'hp'),
      ...line('icon-heart-plus', '-', health_lost, 'hp'),
      ...line('icon-token', '-', token, 'tokens'),
    ];
  },
};
