import { framework } from '../../plugins/framework';
import { drawLast, html } from '../../ui/markup';

const onPage = () => document.querySelectorAll('#mobile_wrapper *');

/** What stands around every screen. Everything else on the page belongs to whoever plays. */
let frame: ReadonlySet<Element> = new Set();

export function drawFrame(): void {
  drawLast(document.body, html('wrapper', { mobile_web: !framework.isNativeApp() }));
  frame = new Set(onPage());
}

/** Leaves the page as empty as before anyone has signed in. */
export function clearFrame(): void {
  for (const element of onPage()) {
    if (!frame.has(element)) element.remove();
  }
}
