import type { Choice, Package } from '../../../contract/earnings';
import type { Maybe } from '../../../contract/values';
import { some } from '../../../plugins/given';
import { askOnce } from '../../../ui/action';
import type { Card, CardKind } from '../../../ui/card_kind';
import { openCard } from '../../../ui/cards';
import { handover } from '../../../ui/handover';
import { html, plainText } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { packageRewards, rewardTiles } from '../../../ui/rewards';
import { word } from './word';

/** For somebody who was away for long: one package out of several. */
export const view_reward: CardKind<Choice> = {
  draw({ data: { response } }) {
    const choices = Object.entries(response.items || {}).map(([id, choice]) => ({
      id,
      things: rewardTiles(packageRewards(choice)),
    }));
    return handover({
      title: word('welcome_back'),
      description: plainText(response.msg),
      content: html('reward_choices_template', { choices, select: word('select') }),
      close: word('later'),
    });
  },
  taps: { 'click .bb_collect_reward': collect },
};

/** The choice stays until the server has heard of it. */
async function collect(card: Card, button: HTMLElement): Promise<void> {
  const reply = await askOnce(button, path('collect_reward', button.dataset.id!), {
    req_id: 'InlineCardView.collectReward',
    waits: true,
  });
  if (reply.state !== 'answered') return;
  card.close();
  if (reply.answer.response) openCard('collect_reward', reply.answer.response);
}

/** What was in it. */
export const collect_reward: CardKind<{ msg?: string; items?: Maybe<Package> }> = {
  draw: ({ data: { msg, items } }) =>
    handover({
      title: word('welcome_back'),
      description: `${plainText(msg)} ${word('package_opened')}`.trim(),
      content: rewardTiles(packageRewards(some(items) ?? {})),
    }),
};
