import { loadedPlayer } from '../../../app/loaded_player';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId } from '../../../ui/dom';
import { drawFirst, html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';

const ATTRIBUTES = { en: 'header.energy', st: 'header.stamina' } as const;

/** Shows once what credits are good for: over the card that offers a refill, pointing at those the player has. */
export function showCreditsTutorial(attribute: keyof typeof ATTRIBUTES): void {
  const player = loadedPlayer();
  // Wars have figures of their own, and cover those that it points at.
  if (!player || document.querySelector('.own-figures')) return;
  framework.setFlag('ftue_fp_tutorial');
  // The unit stands behind the number.
  const fp = (player.get('offer') ?? '').split(' ').slice(0, -1).join(' ');
  const bubble = {
    fp,
    src: picture('coin'),
    type: QorLanguage.fetch(ATTRIBUTES[attribute]),
  };
  // Above the card, which it pushes down.
  drawFirst(
    'inline_card_container',
    html('fp_tutorial_modal_template', QorLanguage.extend('header', bubble)),
  );
  const cell = byId('header_fp_container')?.getBoundingClientRect();
  if (!cell) return;
  const { left, top, width, height } = cell;
  drawFirst('inline_card_container', html('fp_header_highlight_template', { fp, left, top, width, height }));
}
