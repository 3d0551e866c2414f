import { loadedPlayer } from '../../../app/loaded_player';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId } from '../../../ui/dom';
import { drawFirst, drawLast, html } from '../../../ui/markup';

const ATTRIBUTES = { en: 'header.energy', st: 'header.stamina' };

/** Shows once what credits are good for: over the card that offers a refill, pointing at those the player has. */
export function showCreditsTutorial(attribute: keyof typeof ATTRIBUTES): void {
  const player = loadedPlayer();
  if (!player) return;
  framework.setFlag('ftue_fp_tutorial');
  // The unit stands behind the number.
  const fp = (player.get('offer') ?? '').split(' ').slice(0, -1).join(' ');
  const bubble = {
    fp,
    src: framework.plugin('QorImageManager', 'getImagePath', ['coin']),
    type: QorLanguage.fetch(ATTRIBUTES[attribute]),
  };
  drawLast('inline_card_container', html('fp_tutorial_modal_template', QorLanguage.extend('header', bubble)));

  const cell = byId('header_fp_container')?.getBoundingClientRect();
  const card = byId('inline_card_container')?.getBoundingClientRect();
  if (!cell || !card) return;
  const place = {
    left: cell.left - card.left,
    top: cell.top - card.top,
    width: cell.width,
    height: cell.height,
  };
  drawFirst('inline_card_container', html('fp_header_highlight_template', { fp, ...place }));
}
