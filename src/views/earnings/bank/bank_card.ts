import type { AnswerTo } from '../../../contract';
import { framework } from '../../../plugins/framework';
import type { CardKind } from '../../../ui/card_kind';
import { findView } from '../../../ui/registered';

export const bank: CardKind<undefined, AnswerTo<'load_bank_info'>> = {
  context: 'bank_modal_view',
  outlasts_doubt: true,
  load: () => framework.ask('load_bank_info', { req_id: 'InlineCardView.showBank' }),
  draw: ({ answer }) => findView('bank_view').render(answer).el,
};
