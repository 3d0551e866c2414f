import type { Framework } from '../../src/framework/types';
import type { Phone } from '../../src/phone';
import type { PhoneDesk } from './desk';

/** The page beside the phone: what a hand, another app or a server does to it. */

interface PhoneWindow extends Window {
  phoneDesk: PhoneDesk;
  pretendedPhone: Phone;
  _framework: Framework | null;
}

type Act = (app: Framework, desk: PhoneDesk) => unknown;

const find = <E extends HTMLElement>(selector: string) => document.querySelector<E>(selector)!;

const frame = find<HTMLIFrameElement>('iframe');
const target = find<HTMLSelectElement>('#target');
const size = find<HTMLSelectElement>('#size');
const phone = () => frame.contentWindow as unknown as PhoneWindow;

const link = Object.assign(document.createElement('input'), { value: 'profile/user/2/', ariaLabel: 'Link' });
const product = Object.assign(document.createElement('select'), { ariaLabel: 'Product' });

/** A button, and the kinds of phones that have it when not all do. */
type Control = [label: string, act: Act, kinds?: string[]];

/** The phone asks on its own screen how a sign-in, a purchase or a share shall end. */
const groups: Record<string, (HTMLElement | Control)[]> = {
  App: [
    ['Pause', (_, desk) => desk.pause()],
    ['Resume', (_, desk) => desk.resume()],
    ['Back button', (_, desk) => desk.back(), ['android', 'amazon-fireos']],
    ['Kill and start', (_, desk) => desk.kill()],
    ['Install anew', (_, desk) => desk.reinstall()],
  ],
  'From outside': [
    link,
    ['Push message', (_, desk) => desk.push({ data: JSON.stringify({ redirect: link.value }) })],
    ['Tapped link', (_, desk) => desk.openLink(`morvaineapp://${link.value}`)],
    ['Read the link', (app) => app.checkDeepLink()],
  ],
  'Sign in': [
    ['Facebook', (app) => app.qAuthFB()],
    ['Google', (app) => app.qAuthGoogle(), ['android']],
    ['Apple', (app) => app.qAuthApple(), ['ios']],
    ['Amazon', (app) => app.qAuthAmazon(), ['amazon-fireos']],
    ['Guest', (app) => app.qAuthAnon()],
    ['Sign out', (app) => app.qLogout()],
  ],
  'Switch back to': [
    ['Facebook player', (app) => app.qAuthSaved('fb')],
    ['Google player', (app) => app.qAuthSaved('gg'), ['android']],
    ['Apple player', (app) => app.qAuthSaved('aa'), ['ios']],
    ['Guest or Amazon player', (app) => app.qAuthSaved('anon')],
  ],
  'Buy and share': [
    product,
    ['Buy', (app) => app.qPlugin('QorPurchase', 'qMakePurchase', [product.value])],
    [
      'Share',
      (app) => app.plugin('QorShare', 'share', [{ url: `https://play.tessaroplay.test/${link.value}` }]),
    ],
  ],
};

function drawControls(): void {
  const drawn = Object.entries(groups).map(([title, controls]) => {
    const group = document.createElement('fieldset');
    const offered = controls.filter(
      (row) => !Array.isArray(row) || (row[2] ?? [target.value]).includes(target.value),
    );
    group.append(
      Object.assign(document.createElement('legend'), { textContent: title }),
      ...offered.map((row) => (Array.isArray(row) ? button(row[0], row[1]) : row)),
    );
    return group;
  });
  find('#controls').replaceChildren(...drawn);
}

function button(label: string, act: Act): HTMLButtonElement {
  const element = Object.assign(document.createElement('button'), { textContent: label });
  element.onclick = async () => {
    const { _framework: app, phoneDesk: desk } = phone();
    try {
      if (app) await act(app, desk);
    } catch (reason) {
      desk.note(`${label} failed: ${JSON.stringify(reason)}`);
    }
  };
  return element;
}

function show(): void {
  const app = phone()._framework;
  const desk = phone().phoneDesk;
  if (!app || !desk) return;
  if (!product.length) {
    for (const sku of app.plugin('QorPurchase', 'getProductSkus') || []) product.add(new Option(sku));
  }
  const state = {
    'Signed in with': app.getNetwork() || 'nothing',
    'Purchases kept': Object.keys(app.plugin('QorPurchase', 'getPendingPurchases') || {}).join(', '),
    'Link waiting': app.getString('open_url') || '',
    'Link read': (app.getDeepLinkArray() || []).join(' / '),
  };
  const terms = Object.entries(state).flatMap(([name, value]) => [
    Object.assign(document.createElement('dt'), { textContent: name }),
    Object.assign(document.createElement('dd'), { textContent: value || '-' }),
  ]);
  find('#state').replaceChildren(...terms);
  find('#log').textContent = [...desk.log].reverse().join('\n');
}

function turnOn(): void {
  const [width = '', height = ''] = size.value.split(' x ');
  Object.assign(frame, { width, height });
  product.replaceChildren();
  drawControls();
  frame.src = `/?phone=${target.value}`;
}

target.value = new URLSearchParams(location.search).get('phone') ?? 'android';
target.onchange = turnOn;
size.onchange = turnOn;
turnOn();
setInterval(show, 500);
