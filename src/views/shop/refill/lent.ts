import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { dismissCard } from '../../../ui/cards';
import { openPanel } from '../../../ui/panel';
import { findView } from '../../../ui/registered';

type Id = number | string;

declare module '../../cards/inline_card/inline_card_view' {
  interface InlineCardView {
    buyStamina(): void;
    /** For an ally when one is named. The seconds are those until the next token. */
    buyTokens(tokens: Id, tokens_max: Id, seconds?: Id | false, receiver?: Id): void;
    buyCredit(): void;
  }
}

/** The ways to a refill that the events take through the layer of the inline cards. */
export const lent = {
  buyStamina(): void {
    setAnalyticsScreen('inline_card_buy_stamina');
    dismissCard();
    openPanel('stamina_panel_view');
  },

  buyTokens(tokens: Id, tokens_max: Id, seconds?: Id | false, receiver?: Id): void {
    setAnalyticsScreen('inline_card_war_buy_tokens');
    dismissCard();
    openPanel(
      'token_panel_view',
      {},
      {
        show: (panel) => panel.render(tokens, receiver, tokens_max, seconds),
      },
    );
  },

  buyCredit(): void {
    setAnalyticsScreen('inline_card_battle_buy_points');
    dismissCard();
    findView('shop_view').showFPOffersOnly();
  },
};
