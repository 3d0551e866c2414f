import { leaveConnectionCard } from '../../../app/controller/connection';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

/** Something came between the player and the server. The one button always leads on. */
const connectionCard = (analytics: string, texts: TextOf<'card'>[], lost = false): CardKind => ({
  analytics,
  lasting: true,
  holds: true,
  draw: () =>
    html('card_connection_template', {
      // The controller takes this one away by its id once the connection is back.
      id: lost ? 'connection_card_container' : '',
      title: QorLanguage.fetch(lost ? 'card.connection_lost' : 'card.connection_trouble'),
      texts: texts.map((key) => QorLanguage.fetch(`card.${key}`)),
      button: QorLanguage.fetch(lost ? 'card.retry' : 'card.reload'),
    }),
  taps: { 'click #connection_card_close': leaveConnectionCard },
});

export const connectionCards = {
  connection_lost: connectionCard('card_lost_connection', ['connection_copy'], true),
  connection_404: connectionCard('card_connection_404', ['connection_404_copy']),
  connection_timeout: connectionCard('card_connection_timeout', ['connection_timeout_copy']),
  connection_zero: connectionCard('card_connection_cors', ['connection_zero_copy']),
  connection_parse: connectionCard('card_parse_error', [
    'parse_response_error_copy_1',
    'parse_response_error_copy_2',
  ]),
};
