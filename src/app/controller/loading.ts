import { framework } from '../../plugins/framework';
import { byId, hide, show } from '../../ui/dom';
import { clean, draw } from '../../ui/markup';

let hiding: ReturnType<typeof setTimeout> | undefined;

/** Shows the page-wide loading panel. Texts that are missing leave their lines as they are. */
export function triggerLoadingFn(text?: string, detail?: string, hideAfter = 0): void {
  clearTimeout(hiding);
  if (text) draw('loading_panel_text', clean(text));
  if (detail) draw('loading_panel_text_detail', clean(detail));
  show('loading_panel');
  if (hideAfter > 0) hiding = setTimeout(triggerLoadedFn, hideAfter);
}

export function triggerLoadedFn(): void {
  byId('loading_panel_text')?.replaceChildren();
  byId('loading_panel_text_detail')?.replaceChildren();
  hide('loading_panel');
}

export const isLoading = (): boolean => byId('loading_panel')?.hidden === false;

/** Every request shows the panel while it runs, unless it asks for silence. */
export function setLoadingFns(): void {
  framework.setLoadingFunction(() => triggerLoadingFn());
  framework.setLoadedFunction(triggerLoadedFn);
}
