import { QorLanguage, type TextOf } from '../../plugins/qor_language';
import { isRecord } from '../../plugins/record';
import { askOnce } from '../../ui/action';
import { openCard } from '../../ui/cards';
import { html, type Markup, plainText } from '../../ui/markup';

/** Tells the player's allies that the faction looks for members. */
export async function recruit(_event: Event, button: HTMLElement): Promise<void> {
  const reply = await askOnce(button, 'faction_recruit/', { req_id: 'FactionView.factionRecruit' });
  const response = reply.state === 'answered' && reply.answer.response;
  if (isRecord(response)) openCard('modal', plainText(response.msg));
}

/** In place of what a faction shows to its members alone. */
export const hiddenList = (title: TextOf<'faction'>): Markup =>
  html(
    'faction_hidden_template',
    QorLanguage.extend('faction', { title: QorLanguage.fetch(`faction.${title}`) }),
  );
