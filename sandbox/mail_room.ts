import { escapeText } from '../src/plugins/markup';
import { decodeForm, text } from './form';
import { file, type Reply } from './reply';
import type { Mail, World } from './world/world';

/** The mails that the game has sent, newest first. What a mail asks for is done with its button. */
export function mailRoom({ mails }: World, notice = ''): Reply {
  const list = mails.map(draw).reverse().join('') || '<p>No mail yet.</p>';
  return file(
    'mail.html',
    `<!doctype html><html lang="en"><meta name="viewport" content="width=device-width"><title>Mail</title>
<style>body { font: 16px/1.5 system-ui; max-width: 34em; margin: 2em auto; padding: 0 1em }</style>
<h1>Mail</h1><p role="status">${notice}</p>${list}</html>`,
  );
}

export function answerMail(world: World, query: URLSearchParams, body: string): Reply {
  world.mails[Number(query.get('mail'))]?.action?.run(text(decodeForm(body).value));
  return mailRoom(world, 'Done. You can go back to the game.');
}

function draw({ to, subject, words, action }: Mail, index: number): string {
  const field = action?.field
    ? `<label>${action.field} <input type="password" name="value" required></label> `
    : '';
  const form = action
    ? `<form method="post" action="?mail=${index}">${field}<button>${action.label}</button></form>`
    : '';
  return `<hr><h2>${escapeText(subject)}</h2><p>To ${escapeText(to)}</p><p>${escapeText(words)}</p>${form}`;
}
