import type { AnyRecord } from '../../plugins/record';
import { askOnce } from '../../ui/action';
import { openCard } from '../../ui/cards';
import { plainText } from '../../ui/markup';
import { openPanel } from '../../ui/panel';
import { path } from '../../ui/path';
import { findView } from '../../ui/registered';
import { playerField } from '../loaded_player';
import { allNumeric, viewHome } from './destinations';

/** What a link lets a player do for another, and the values that it needs. */
const HELP = {
  battle: { action: 'do_help_attack', req_id: 'Router._battleHelp', fits: allNumeric },
  quest: { action: 'do_quest_help', req_id: 'Router._questHelp', fits: allNumeric },
  minigame: { action: 'minigame_help_friend', req_id: 'Router._minigameHelp', fits: allNumeric },
  recruit: { action: 'do_contract_help_sr', req_id: 'Router._recruitElite', fits: Boolean },
} as const;

/** Where the server doesn't say how it went. */
export const UNABLE_TO_HELP = 'Unable to Help!';

/** Anybody can write a link, and a fight costs whoever follows it: the player has the last word. */
const askToFight = (confirmed: () => unknown): void => openPanel('fight_link_panel_view', { confirmed });

/** A broken link only leads home. */
export async function help(kind: keyof typeof HELP, ...values: (string | undefined)[]): Promise<void> {
  if (!HELP[kind].fits(...values)) await viewHome();
  else if (kind === 'battle') askToFight(() => lendAHand(kind, values));
  else await lendAHand(kind, values);
}

/** Tells over the home screen how it went. */
async function lendAHand(kind: keyof typeof HELP, values: (string | undefined)[]): Promise<void> {
  const { action, req_id } = HELP[kind];
  if (!(await viewHome())) return;
  const reply = await askOnce(null, path(action, ...(values as string[])), { req_id, ignore_lock: true });
  if (reply.state === 'answered') cardResponse(kind, reply.answer);
}

/** The part of an answer that holds the words for the player, where it isn't the answer itself. */
const WORDS_IN: Record<string, string> = {
  battle: 'response',
  quest: 'response',
  recruit: 'response',
  invite: 'submit_code_response',
};

export function cardResponse(kind: string, answer: AnyRecord): void {
  const words = answer[WORDS_IN[kind] ?? ''] ?? answer;
  openCard('modal', plainText(words.msg || UNABLE_TO_HELP));
}

export function punch(player?: string, target?: string): void {
  if (allNumeric(player, target)) askToFight(() => punchAlong(player!, target!));
  else viewHome();
}

/** The social feed tells how a punch went. */
async function punchAlong(player: string, target: string): Promise<void> {
  const reply = await askOnce(null, path('do_punch_help', target, player), {
    req_id: 'SocialFeedView.punchHelp',
    ignore_lock: true,
  });
  if (reply.state === 'answered')
    findView('social_feed_view').parseResponse('punch', reply.answer, playerField('name'));
}
