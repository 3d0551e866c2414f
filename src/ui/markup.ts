import { framework } from '../plugins/framework';
import { Markup } from '../plugins/markup';

export { clean, Markup } from '../plugins/markup';

/** A rendered template, ready for `draw`. */
export const html = (id: string, variables?: object | object[]): Markup =>
  new Markup(framework.html(id, variables));

export type Target = Element | string | null;

const element = (target: Target): Element | null =>
  typeof target === 'string' ? document.getElementById(target) : target;

/** The one door through which markup enters the page. A missing target draws nothing. */
export function draw(target: Target, markup: Markup): void {
  const place = element(target);
  if (place) place.innerHTML = markup.toString();
}

export function drawFirst(target: Target, markup: Markup): void {
  element(target)?.insertAdjacentHTML('afterbegin', markup.toString());
}

export function drawLast(target: Target, markup: Markup): void {
  element(target)?.insertAdjacentHTML('beforeend', markup.toString());
}
