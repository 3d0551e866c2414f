import { revertModalContext } from '../../../app/controller/contexts';
import type { Answer } from '../../../framework/types';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { byId, removeById } from '../../../ui/dom';
import { drawFirst, html, type Markup } from '../../../ui/markup';

/** Relayed from the help desk, with markup in both texts. */
export interface Article {
  id: string | number;
  title: string;
  body: string;
}

export const articleList = (articles: Article[] = []): Markup =>
  html('articles_template', QorLanguage.extend('support', { articles }));

const MODAL = 'support_modal_wrapper';

/** The modal over the game that support and help share. */
export abstract class HelpDeskView extends QorView {
  /** The player closes the modal, and with it the way back to it. */
  leave(): void {
    this.removeModal();
    revertModalContext();
  }

  protected removeModal(): void {
    removeById(MODAL);
  }

  protected showPage(title: string, page: Markup, back = false): void {
    this.removeModal();
    const version_string = this.framework.config('version');
    const frame = QorLanguage.extend('support', { title, page, back, version_string });
    drawFirst('mobile_wrapper', html('support_modal_template', frame));
    this.setElement(`#${MODAL}`);
  }

  /** Turns to another page, unless the modal was closed meanwhile. */
  protected async turnTo(request: string, req_id: string): Promise<void> {
    const reply = await this.framework.ask<Answer>(request, { req_id });
    if (reply.state === 'answered' && byId(MODAL)) this.render(reply.answer);
  }
}
