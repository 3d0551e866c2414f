import type { Answer } from '../../../framework/types';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { closeLayer, openLayer } from '../../../ui/layers';
import { draw, html, type Markup } from '../../../ui/markup';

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
  protected abstract readonly context: 'support_view' | 'help_view';

  leave(): void {
    closeLayer(MODAL);
  }

  protected turnPage(title: string, page: Markup, back = false): void {
    const texts = QorLanguage.extend('support', {
      title,
      page,
      back,
      version_string: this.framework.config('version'),
    });
    if (!byId(MODAL)) {
      const { context } = this;
      openLayer(html('support_modal_template', texts), { context, close: () => this.leave() });
    }
    draw('support_modal_content', html('support_page_template', texts));
    this.setElement(`#${MODAL}`);
  }

  /** Asks for another page. There is none to show once the modal was closed. */
  protected async ask<T = Answer>(request: string, req_id: string): Promise<T | undefined> {
    const reply = await this.framework.ask<T>(request, { req_id });
    return reply.state === 'answered' && this.el.isConnected ? reply.answer : undefined;
  }
}
