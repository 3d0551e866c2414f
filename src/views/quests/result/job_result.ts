import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { isRecord } from '../../../plugins/record';
import { html, type Markup } from '../../../ui/markup';
import { nounFor } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { type ResultRow, resultBox } from '../../../ui/result_box';
import type { AllianceAssist } from '../assist/assist';
import type { Quest } from '../job';

/** What one run of a job came to. */
export interface JobResult {
  txn?: unknown;
  /** What the server proposes after a refusal. */
  act?: { data?: unknown; icon?: string; class?: string } | null;
  cash?: string;
  xp?: string;
  kills?: number | string;
  kills_remaining?: number | string;
  gps?: number | string;
  inv_out?: { src: string; name: string; qty?: number | string; att: number; def: number; own: number };
  /** A key to a raid boss. Even when it is false, the result wants to be read before the next run. */
  raid_drop?: unknown;
  raid_info?: { count: number | string; name: string };
  alliance_assist?: AllianceAssist | null;
  can_share_contract?: unknown;
  help_button?: unknown;
}

export interface JobAnswer {
  quests?: Quest[];
  quest_response?: JobResult;
}

/** What helps after a refusal, when the server names something that the player can get. */
export function remedyOf({ act }: JobResult): 'items' | 'energy' | undefined {
  if (!isRecord(act)) return undefined;
  if (act.data !== undefined && act.data !== null) return 'items';
  if (act.icon === 'en') return 'energy';
  return ['quest-buy-items', 'quest-missing-items'].includes(String(act.class)) ? 'items' : undefined;
}

/** The box that tells what a run gave and took. */
export function jobResultBox(result: JobResult, energy: number | string): Markup {
  const isKey = trueLike(result.raid_drop);
  const template = isKey ? 'quest_response_key_template' : 'quest_response_drop_template';
  return resultBox({
    color: isKey ? 'blue' : 'green',
    rows: gainsAndLosses(result, energy),
    content: html(template, QorLanguage.extend('quest_response', { ...result })),
  });
}

export function gainsAndLosses(
  { cash, kills, kills_remaining, xp, gps }: JobResult,
  energy: number | string,
): ResultRow[] {
  const word = (key: TextOf<'quest_response'>) => QorLanguage.fetch(`quest_response.${key}`);
  const left = kills_remaining === undefined ? '' : ` (${kills_remaining} ${word('left')})`;
  const rows: (ResultRow | false | undefined | '' | 0)[] = [
    cash && { icon: 'currency-cash', text: cash, look: 'gained' },
    xp && { icon: 'currency-xp', text: xp, look: 'gained' },
    kills && {
      icon: 'icon-shambling-zombie',
      text: `+${kills} ${nounFor(kills, word('kills'))}${left}`,
      look: 'gained',
    },
    { icon: 'icon-electric', text: `- ${energy} ${word('energy')}`, look: 'lost' },
    gps && { icon: 'currency-gp', text: `${gps} ${word('gp')}`, look: 'news' },
  ];
  return rows.filter((row): row is ResultRow => Boolean(row));
}
