import type { CreditVault, PiggyBank } from '../../../contract/shop';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { countdown } from '../../../ui/countdown';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { ordered } from './purchase';

const store = () => findView('shop_sub_view');

/** Credits that the player has saved by spending others. They are bought back when the bank is full. */
export const piggy_bank: CardKind<PiggyBank> = {
  draw: ({ data }) =>
    html(
      'piggy_bank_template',
      QorLanguage.extend('piggy_bank', {
        ...data,
        ordered: ordered(data.id, 'piggybank'),
        picture: `${framework.config('deployment.root_cdn_url')}common/piggy_bank_unc_fx.png`,
      }),
    ),
  drawn({ data }) {
    const id = 'piggy_bank_timer';
    if (data.e_ts) countdown({ id, element: id, seconds: Number(data.e_ts) });
  },
  taps: {
    'click #bb_purchase_piggy_bank': ({ data }, control) => store().buyPiggyBank(data.id, control),
  },
};

export const vaultOffer = (vault: CreditVault) => ({ ...vault, ordered: ordered(vault.id, 'creditvault') });

/** The Lock Box: the same, to be opened at any time. */
export const credit_vault: CardKind<CreditVault> = {
  draw: ({ data }) => html('credit_vault_template', QorLanguage.extend('credit_vault', vaultOffer(data))),
  taps: {
    'click .credit-vault-select': (_card, control) => store().buyCreditVault(undefined, control),
  },
};
