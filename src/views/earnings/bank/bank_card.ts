import type { AnswerTo } from '../../../contract';
import { framework } from '../../../plugins/framework';
import type { CardKind } from '../../../ui/card_kind';

export const bank: CardKind<undefined, AnswerTo<'load_bank_info'>> = {
  context: 'bank_modal_view',
  shows_deeds: true,
  load: () => framework.ask('load_bank_info', { req_id: 'InlineCardView.showBank' }),
  draw: ({ answer }) => framework.getPersistentView('bank_view').render(answer).el,
};
