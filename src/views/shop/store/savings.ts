import { saleFace, sellFor } from '../../../app/controller/sale_faces';
import type { CreditVault, PiggyBank } from '../../../contract/shop';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';

const store = () => findView('shop_sub_view');

/** Credits that the player has saved by spending others. They are bought back when the bank is full. */
export const piggy_bank: CardKind<PiggyBank> = {
  draw({ data }) {
    const words = `${QorLanguage.fetch('piggy_bank.buy_for')} $${data.cost} USD`;
    const card = {
      ...data,
      ends: Number(data.e_ts) > 0,
      face: saleFace(data.id, 'piggybank', words, 'green-button'),
      picture: `${framework.config('deployment.root_cdn_url')}common/piggy_bank_unc_fx.png`,
    };
    return html('piggy_bank_template', QorLanguage.extend('piggy_bank', card));
  },
  drawn: ({ data, element }) => sellFor(data.e_ts, 'piggy_bank_timer', element),
  taps: {
    'click #bb_purchase_piggy_bank': ({ data }, control) => store().buyPiggyBank(data.id, control),
  },
};

export const vaultOffer = (vault: CreditVault, words = QorLanguage.fetch('credit_vault.buy_now')) => ({
  ...vault,
  face: saleFace(vault.id, 'creditvault', words),
});

/** The Lock Box: the same, to be opened at any time. */
export const credit_vault: CardKind<CreditVault> = {
  draw: ({ data }) => html('credit_vault_template', QorLanguage.extend('credit_vault', vaultOffer(data))),
  taps: {
    'click .credit-vault-select': (_card, control) => store().buyCreditVault(undefined, control),
  },
};
