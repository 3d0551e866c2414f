import type { JobResult, Remedy } from '../../../contract/quests';
import type { Count } from '../../../contract/values';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { html, type Markup } from '../../../ui/markup';
import { nounFor } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { type ResultRow, resultBox } from '../../../ui/result_box';

/** What helps after a refusal, when the server names something that the player can get. */
export function remedyOf(act: Remedy | null | undefined): 'items' | 'energy' | undefined {
  if (!act) return undefined;
  if (act.data !== undefined && act.data !== null) return 'items';
  if (act.icon === 'en') return 'energy';
  return ['quest-buy-items', 'quest-missing-items'].includes(act.class ?? '') ? 'items' : undefined;
}

/** The box that tells what a run gave and took. */
export function jobResultBox(result: JobResult, energy: Count): Markup {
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
  energy: Count,
): ResultRow[] {
  const word = (key: TextOf<'quest_response'>) => QorLanguage.fetch(`quest_response.${key}`);
  const left = kills_remaining === undefined ? '' : ` (${kills_remaining} ${word('left')})`;
  const rows: (ResultRow | false)[] = [
    Boolean(cash) && { icon: 'currency-cash', text: `${cash}`, look: 'gained' },
    Boolean(xp) && { icon: 'currency-xp', text: `${xp}`, look: 'gained' },
    Number(kills) > 0 && {
      icon: 'icon-shambling-zombie',
      text: `+${kills} ${nounFor(kills, word('kills'))}${left}`,
      look: 'gained',
    },
    { icon: 'icon-electric', text: `- ${energy} ${word('energy')}`, look: 'lost' },
    Number(gps) > 0 && { icon: 'currency-gp', text: `${gps} ${word('gp')}`, look: 'news' },
  ];
  return rows.filter((row) => row !== false);
}
