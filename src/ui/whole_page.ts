import { QorLanguage } from '../plugins/qor_language';
import type { QorView } from '../plugins/qor_view';
import { closeLayer, closeTopLayer, type LayerOptions, openLayer } from './layers';
import { html, type Markup } from './markup';

interface WholePage extends Partial<LayerOptions> {
  /** The element's id, and what more its looks need. */
  id: string;
  look?: string;
  /** The id of the arrow that leads out, which does what the back button does. */
  back?: string;
  title: string;
  /** Beside the title. */
  note?: string;
  contents: Markup;
}

/** Opens a page over the game, with its title and the arrow that leads out. The view takes it. */
export function openWholePage(
  view: QorView,
  { id, look, back, title, note, contents, ...layer }: WholePage,
): void {
  const page = QorLanguage.extend('header', { id, look, back, title, note, contents });
  const element = openLayer(html('whole_page_template', page), { close: () => closeLayer(id), ...layer });
  element.querySelector('.page-back')!.addEventListener('click', closeTopLayer);
  view.setElement(element);
}
