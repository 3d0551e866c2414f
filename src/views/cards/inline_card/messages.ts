/*
 * Draws plain messages as inline cards, small or over the whole page, and announces each once it
 * is drawn.
 */
import type { Callback } from '../../../framework/types';
import { framework } from '../../../plugins/framework';
import { isRecord } from '../../../plugins/record';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';

type Message = string | { msg: string; type?: string; close_callback?: Callback };

const announce = (): void => framework.notify('render_inline_modal', 'app_user');

/** The message card: a text that goes away with a tap. */
export const modal: CardKind<Message> = {
  // A bare string is the message itself; a record may bring a callback too.
  draw({ data }) {
    if (!isRecord(data)) return html('inline_card_modal_template', { msg: data });
    // Left with the host, which runs it at the next dismissal; one still waiting there is
    // replaced.
    if (data.close_callback) findView('inline_card').callbacks.close = data.close_callback;
    return html('inline_card_modal_template', { msg: data.msg });
  },
  drawn: announce,
};

export const modal_full: CardKind<string> = {
  whole_page: true,
  draw: ({ data }) => html('inline_card_modal_template', { msg: data }),
  drawn: announce,
};
