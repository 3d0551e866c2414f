import { updateBadges } from '../../../app/badges';
import { playerField } from '../../../app/loaded_player';
import type { LetterKind, Letters } from '../../../contract/chat';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { html, type Markup } from '../../../ui/markup';
import { rows } from '../../../ui/rows';
import { keepSeen, seenLetters } from './kept';
import { type Listed, letterPage } from './letter';
import { refreshCounts } from './page';

/** Draws a list of messages, or a whole conversation, the oldest first. */
export function fillLetters(kind: LetterKind, answer: Letters, talking = false): void {
  updateBadges(answer);
  refreshCounts();
  const letters = listOf(answer.msgs);
  const seen = seenLetters(kind);
  if (talking) for (const { md5 } of letters) if (md5) seen[md5] = true;
  const draw = drawerOf(kind, talking, seen);
  rows('message_content', talking ? [...letters].reverse() : letters, draw, {
    empty: nothingYet(kind, talking),
  });
  keepSeen(kind, seen, answer.ts);
}

/** Adds what was just written, and returns its line. */
export function addLetter(kind: LetterKind, letter: Listed): Element | null {
  rows('message_content', [letter], drawerOf(kind, true), { append: true });
  return document.querySelector('#message_content > :last-child');
}

export function drawerOf(kind: LetterKind, talking: boolean, seen = {}): (letter: Listed) => Markup {
  const me = playerField('u_id');
  const { game_lang } = QorLanguage.extend('message_view');
  return (letter) => {
    const page = letterPage(letter, { kind, me, talking, seen });
    return html(page.own_msg ? 'user_msg_template' : 'msg_template', { ...page, game_lang });
  };
}

/** Lists lead to people whom the player can write to. */
const nothingYet = (kind: LetterKind, talking: boolean): Markup =>
  html(
    'no_messages_template',
    QorLanguage.extend('message_view', {
      talking,
      is_public: kind === 'public',
    }),
  );
