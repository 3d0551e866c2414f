import { framework } from '../../plugins/framework';
import { integer } from '../../ui/numbers';
import { loadedPlayer } from '../loaded_player';
import { openScreen } from '../open_screen';
import {
  joinBossBattle,
  joinRaid,
  viewClan,
  viewFaction,
  viewHome,
  viewMessages,
  viewProfile,
  viewRaids,
} from './destinations';
import { help, punch } from './help';
import { inviteCodeIn, submitInviteCode } from './invite_code';
import { viewCampaignReward, viewReward } from './rewards';

type LinkParams = Record<string, unknown>;

/** What a link says behind its route: `campaignrewards/<variant>/<value>/<value>/<value>`. */
export interface Link {
  variant?: string;
  values: (string | undefined)[];
  params: LinkParams;
}

type Route = (link: Link) => unknown;

const nowhere: Route = () => {};

/** By the first two segments, else by the first alone. Any other link leads home. */
const routes = new Map(
  Object.entries<Route>({
    'boss/raid': ({ values: [raid] }) => joinRaid(raid),
    'boss/view': ({ values: [owner, boss, start] }) => joinBossBattle(owner, boss, start),
    boss: nowhere,
    raid: () => viewRaids(),
    'battle/bounty': () => openScreen('fight_hitlist_list_view', { ignore_lock: true }),
    'battle/help_attack': ({ values: [player, target] }) => help('battle', player, target),
    battle: () => openScreen('fight_list_view', { ignore_lock: true }),
    war: () => openScreen('faction_wars_view'),
    arena: () => openScreen('battle_arena_view'),
    battleroyale: () => openScreen('battle_royale_view'),

    // Shared links say `help`, those of the server `request_help`.
    'quests/help': ({ values: [player, quest] }) => help('quest', player, quest),
    'quests/request_help': ({ values: [player, quest] }) => help('quest', player, quest),
    quests: nowhere,
    dailyquest: () => openScreen('shop_daily_quests_view'),
    'minigame/help_friend': ({ values: [game, player, time] }) => help('minigame', game, player, time),
    minigame: () => openScreen('mini_game_view'),
    'play/punch': ({ values: [player, target] }) => punch(player, target),
    play: nowhere,

    'profile/recruit': ({ values: [code] }) => help('recruit', code),
    profile: ({ values: [player] }) => viewProfile(player),
    faction: ({ values: [faction] }) => viewFaction(faction),
    factions: ({ values: [faction] }) => viewFaction(faction),
    alliances: ({ variant }) => viewClan(variant),

    'offers/store': ({ values: [section, item] }) => {
      const crates = integer(section) === 0 && integer(item) === 9;
      // Browsers sell no credits to take out of it.
      const bank = section === 'piggy' && framework.currentTarget() !== 'web';
      if (crates) openScreen('shop_crate_view');
      else openScreen(bank ? 'linked_piggy_bank' : 'linked_offers', { ignore_lock: true });
    },
    offers: () => openScreen('linked_offers', { ignore_lock: true }),
    'gift/received': () => openScreen('game_alerts_view'),
    gift: () => openScreen('gifts_received_view'),
    campaignrewards: viewCampaignReward,
    reward: viewReward,
    rewards: viewReward,

    'home/inbox': viewMessages,
    'home/alerts': () => openScreen('game_alerts_view'),
    home: () => viewHome(),
  }),
);

export function redirectWithArray(segments?: string[] | false | null, params?: LinkParams | false): void {
  if (!segments || !loadedPlayer()) return;
  const [first = '', variant, ...values] = readable(segments);
  framework.log(`Router :: Opening Redirect URL. Paramaters: [${segments.join(', ')}]`);
  const route = routes.get(`${first}/${variant}`) ?? routes.get(first);
  if (route && !values.some(leavesPath)) route({ variant, values, params: params || {} });
  else viewHome();
  submitInviteCode((params && params.invite_code) || inviteCodeIn(segments.join('/')));
}

export function redirectFromStub(path: string): void {
  if (path.includes('?invite')) submitInviteCode(inviteCodeIn(path));
  else redirectWithArray(path.split('/'));
}

/** The segments as they were meant: without the query behind the last, decoded, and without a leading slash. */
function readable(segments: string[]): string[] {
  const last = segments.length - 1;
  const plain = segments.map((segment, at) => decode(at === last ? segment.split('?')[0]! : segment));
  return plain[0] ? plain : plain.slice(1);
}

function decode(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}

/** A raid's id may have its invite behind it. */
const leavesPath = (value: string): boolean => /^\.\.?(&|$)/.test(value);
