/*
 * Gives the support and help screens one modal and a way to change the page inside it. The first
 * `turnPage` opens the layer; later ones swap its content while it stands. When the layer reports
 * that it is over, the typed texts are kept in `ticket`, to be put back into pages drawn
 * afterwards.
 */
import type { ActionPath, AnswerTo } from '../../../contract';
import type { Article } from '../../../contract/account';
import type { List } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { closeLayer, openLayer } from '../../../ui/layers';
import { cleanStaffText, draw, html, type Markup } from '../../../ui/markup';
import { KeptText, typedTexts } from '../../../ui/typed_text';

export const articleList = (articles: List<Article> | undefined): Markup =>
  html(
    'articles_template',
    QorLanguage.extend('support', {
      articles: listOf(articles).map(({ body, ...article }) => ({ ...article, body: cleanStaffText(body) })),
    }),
  );

const MODAL = 'support_modal_wrapper';

/** The modal over the game that support and help share. */
export abstract class HelpDeskView extends QorView {
  protected abstract readonly context: 'support_view' | 'help_view';

  /** A ticket that was begun is there again when the player comes back. */
  private ticket?: KeptText;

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
      const modal = openLayer(html('support_modal_template', texts), {
        context,
        close: () => this.leave(),
        over: () => {
          // The texts are read from the modal's element at this moment, not when it was opened.
          this.ticket = new KeptText(typedTexts(modal));
        },
      });
    }
    draw('support_modal_content', html('support_page_template', texts));
    this.setElement(`#${MODAL}`);
    // The fields have to be drawn before their texts can return, so this comes last.
    this.ticket?.putBack();
  }

  /** Asks for another page. There is none to show once the modal was closed. */
  protected async ask<Path extends ActionPath>(
    request: Path,
    req_id: string,
  ): Promise<AnswerTo<Path> | undefined> {
    const reply = await this.framework.ask(request, { req_id });
    // Undefined stands both for a failed request and for a modal closed while waiting; callers
    // draw nothing in either case.
    return reply.state === 'answered' && this.el.isConnected ? reply.answer : undefined;
  }
}
