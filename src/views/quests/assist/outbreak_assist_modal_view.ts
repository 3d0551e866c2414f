import { setFullscreenContext } from '../../../app/controller/contexts';
import { openProfile } from '../../../app/profiles';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { callback } from '../../../ui/callback';
import type { CardKind } from '../../../ui/card_kind';
import { dismissCard, openCard } from '../../../ui/cards';
import { draw, html, plainText } from '../../../ui/markup';
import { notRefused, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { toast } from '../../../ui/toast';
import type { AllianceAssist, Ally } from './assist';

interface BoostAnswer {
  txn?: unknown;
  msg?: string;
  response?: { txn?: unknown; msg?: string };
  /** What became of it, by ally. */
  sent?: Record<string, string>;
}

const text = (key: string): string => QorLanguage.fetch(`quest_response.${key}`);

/** The inline card that holds it. */
export const outbreak_assist: CardKind<{ el: HTMLElement }> = {
  analytics: 'inline_card_outbreak_assist',
  draw: ({ data }) => data.el,
};

/** An ally lent a hand with a job: the player can thank them. Or the squad has room for one who would. */
export class OutbreakAssistModalView extends QorView {
  override events: Taps<OutbreakAssistModalView> = {
    'click .quest_send_message': 'sendMessage',
    'click .quest_send_stamina_boost': 'sendBoost',
    'click .quest_assist_profile': 'viewProfile',
    'click .quest_publish_contracts': 'publishContracts',
  };

  private ally?: Ally;

  override render(assist: AllianceAssist): void {
    this.ally = assist.squad_user;
    this.show(assist);
  }

  renderNoAssist(assist: AllianceAssist): void {
    this.show({ ...assist, squad_user: undefined });
  }

  close(): void {
    dismissCard();
  }

  sendMessage(_event: Event, { dataset }: HTMLElement): void {
    const chat = findView('chat');
    if (!chat || !chat.renderPrivateMessageComposer) return;
    setFullscreenContext(
      'chat_view',
      callback(() => chat.close()),
      { dont_trigger_outgoing_cb: true },
    );
    setTimeout(() => chat.renderPrivateMessageComposer?.({ name: dataset.name, u_id: dataset.uid }), 500);
  }

  async sendBoost(_event: Event, button: HTMLElement): Promise<void> {
    const type = this.framework.config<number>('boosts.stamina_type') || 2;
    const done = await act<BoostAnswer>(button, path('send_boosts', type), {
      success: ['txn', notRefused],
      req_id: 'OutbreakAssistModalView.sendBoost',
      data: { target_ids: [this.ally?.u_id] },
      waits: true,
    });
    if (!done) return;
    const { response = done.answer, sent = {} } = done.answer;
    if (notRefused(response.txn)) toast.success(text('stam_boost_sent'));
    else {
      const reason = Object.values(sent).at(-1) ?? response.msg;
      toast.failure(plainText(reason ?? '') || QorLanguage.fetch('shop.refused'));
    }
    this.close();
  }

  viewProfile(_event: Event, { dataset }: HTMLElement): void {
    this.close();
    openProfile(dataset.id, { req_id: 'QuestAssistResponseView.viewProfile' });
  }

  async publishContracts(_event: Event, button: HTMLElement): Promise<void> {
    const done = await act(button, 'do_contract_request_help/', {
      success: ['response.txn', trueLike],
      req_id: 'ProfileView.publishContracts',
      waits: true,
    });
    if (done) toast.outcome(done, QorLanguage.fetch('shop.refused'));
  }

  private show(assist: AllianceAssist): void {
    draw(this.el, html('outbreak_assist_template', QorLanguage.extend('quest_response', { ...assist })));
    openCard('outbreak_assist', { el: this.el });
  }
}
