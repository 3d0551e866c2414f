import { remove, write } from './storage';

/** Keeps the link that has opened the app until the game can follow it. */
export function keepOpenedLink(url: string, data?: object): void {
  // An iPhone also hands over how Facebook's dialogs return, tokens and all, and mail addresses that no app has taken.
  if (/^(fb\d+|mailto):/.test(url)) return;
  write('open_url', url);
  // What came with an earlier link says nothing about this one.
  if (data) write('open_url_data', JSON.stringify(data));
  else remove('open_url_data');
}
