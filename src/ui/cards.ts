import { framework } from '../plugins/framework';
import { findView } from './registered';

/** Opens an inline card, the small modal card that any screen may show. An unknown kind opens nothing. */
export function openCard(kind: string, data?: unknown, onTop = false): boolean {
  const host = known('inline_card', kind) && findView('inline_card');
  if (host) host.render(kind, data, onTop);
  return Boolean(host);
}

/** Shows a full-screen card over the whole page. */
export function showCard(kind: string, data?: unknown): boolean {
  const host = known('card', kind) && findView('card');
  if (host) host.render(kind, data);
  return Boolean(host);
}

function known(layer: 'inline_card' | 'card', kind: string): boolean {
  if (globalThis.card_kinds?.[layer]?.[kind]) return true;
  framework.log(`DrovekMobile :: No card of kind ${kind} in this build`);
  return false;
}
