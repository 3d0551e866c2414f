import { framework } from '../../../plugins/framework';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { picture } from '../../../ui/picture';
import { lent } from './lent';
import { drawCard } from './refill_cards';
import { refillTokens } from './war_tokens';

interface TokenData {
  cost?: number | string;
  tokens?: number | string;
  tokens_max?: number | string;
  refill_amount?: number | string;
}

const text = (key: TextOf<'inline_card'>): string => QorLanguage.fetch(`inline_card.${key}`);

const no_tokens: CardKind<TokenData> = {
  draw({ data }) {
    const { cost, tokens, refill_amount } = data;
    const known = cost !== undefined && tokens !== undefined && refill_amount !== undefined;
    const amount = known ? `${refill_amount} ` : '';
    return drawCard({
      title: text('out_of_tokens'),
      copy: text('insufficent_tokens'),
      desc: text('tokens'),
      icon: picture('token'),
      controls: [
        {
          id: 'bb_buy_tokens_inline_card',
          face: 'yellow-button',
          label: `${text('buy')} ${amount}${text('tokens')}`,
          price: known ? cost : undefined,
        },
      ],
    });
  },
  taps: {
    async 'click #bb_buy_tokens_inline_card'(card, control) {
      if (await refillTokens(control)) card.close();
    },
  },
};

const no_keys: CardKind<{ bottom?: number } | undefined> = {
  place: (data) => `bottom-${data?.bottom ?? 64}`,
  draw: () =>
    drawCard({
      title: text('out_of_keys'),
      copy: text('insufficent_keys'),
      desc: text('keys'),
      icon: framework.config<string>('key_image') || undefined,
      controls: [{ id: 'bb_buy_keys_inline_card', face: 'yellow-button', label: text('refill_keys') }],
    }),
  lends: lent,
  taps: {
    'click #bb_buy_keys_inline_card'(card) {
      card.close();
      framework.notify('render_shop', 'minigame');
    },
  },
};

/** What runs out in faction wars and in the calendar's game. */
export const eventCards = { no_tokens, no_keys };
