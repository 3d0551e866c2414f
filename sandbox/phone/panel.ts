/*
 * Drives the phone in the iframe from buttons and shows its state. A click runs an `Act` with the
 * framework and desk found in the frame at that moment, then `show` redraws; a timer calls `show`
 * as well, since the frame reports no changes. `turnOn` reloads the frame for another target or
 * size. The page and the frame must share an origin, or the globals can't be read.
 */
import type { Framework } from '../../src/framework/types';
import type { Phone } from '../../src/phone';
import { bringAbout, offeredDeeds } from '../page/deeds';
import type { PhoneDesk } from './desk';
import { describe } from './shop';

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
/**
 * Each kill or change of target replaces the globals in the frame, so they are looked up at every
 * use and not kept.
 */
const phone = () => frame.contentWindow as unknown as PhoneWindow;

/**
 * These two fields are made once and moved into each new drawing of the controls, so a typed link
 * survives a redraw.
 */
const link = Object.assign(document.createElement('input'), { value: 'profile/user/2/', ariaLabel: 'Link' });
const product = Object.assign(document.createElement('select'), { ariaLabel: 'Product' });

const message = () => ({ data: JSON.stringify({ redirect: link.value }) });

/** A button, and the kinds of phones that have it when not all do. */
type Control = [label: string, act: Act, kinds?: string[]];

/** The game gets no messages on Amazon's devices. */
const MESSAGED = ['android', 'ios'];

/** The phone asks on its own screen how a sign-in, a purchase or a share shall end. */
const groups: Record<string, (HTMLElement | Control)[]> = {
  App: [
    ['Pause', (_, desk) => desk.pause()],
    ['Resume', (_, desk) => desk.resume()],
    ['Back button', (_, desk) => desk.back(), ['android', 'amazon-fireos']],
    ['Kill and start', (_, desk) => desk.kill()],
    ['Install anew', (_, desk) => desk.reinstall()],
  ],
  World: [],
  'From outside': [
    link,
    ['Message while playing', (_, desk) => desk.push(message()), MESSAGED],
    [
      'Message tapped',
      (_, desk) => {
        // The pause has to come first: `push` then takes its paused branch, which calls the tap
        // handlers and resumes the app. Without it the message would count as one that came while
        // playing.
        desk.pause();
        desk.push(message());
      },
      MESSAGED,
    ],
    ['Message tapped over the game', (_, desk) => desk.tapMessage(message()), ['ios']],
    ['Link tapped', (_, desk) => desk.openLink(`morvaineapp://${link.value}`)],
  ],
  'Buy and share': [
    product,
    ['Buy', (app) => app.qPlugin('QorPurchase', 'qMakePurchase', [product.value])],
    ['Bring the cash', (_, desk) => desk.payDebts(), ['android', 'ios']],
    [
      'Share',
      (app) =>
        app.plugin('QorShare', 'share', [{ url: `${app.config('appstore_url').applink}/${link.value}` }]),
    ],
  ],
};

function drawControls(): void {
  const drawn = Object.entries(groups).map(([title, controls]) => {
    const group = document.createElement('fieldset');
    // Plain elements stay on every phone. A row without kinds falls back to the current target and
    // so passes; with `ios` chosen, the back button's list lacks it and the row is dropped.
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
      // While the app is still loading there is no framework, and a click does nothing.
      if (app) await act(app, desk);
    } catch (reason) {
      // A reason may be a plain object, like the one `Shop.sell` throws, and JSON shows its code
      // and message.
      desk.note(`${label} failed: ${JSON.stringify(reason)}`);
    }
    show();
  };
  return element;
}

function show(): void {
  const app = phone()._framework;
  const desk = phone().phoneDesk;
  if (!app || !desk) return;
  // Filled only while empty, so the chosen product isn't lost at each tick. If the app has no
  // products to tell yet, the next tick tries again.
  if (!product.length) {
    for (const sku of app.plugin('QorPurchase', 'getProductSkus') || []) {
      const { title, price } = describe(sku);
      product.add(new Option(`${title}, ${price}`, sku));
    }
  }
  frame.classList.toggle('paused', desk.paused);
  const state = {
    Runs: app.config<string>('version') || '',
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
  const log = find('#log');
  // Left alone while nothing is new, so that its lines can be marked and copied.
  if (log.childElementCount === desk.log.length) return;
  const lines = desk.log.map((textContent) => Object.assign(document.createElement('li'), { textContent }));
  // The desk logs oldest first; the panel puts the newest on top. `lines` is an array of its own,
  // so the desk's log keeps its order.
  log.replaceChildren(...lines.reverse());
}

function turnOn(): void {
  const [width = '', height = ''] = size.value.split(' x ');
  Object.assign(frame, { width, height });
  // An emptied list makes `show` fetch the products of the newly started app.
  product.replaceChildren();
  drawControls();
  frame.src = `/?phone=${target.value}`;
}

const FRAME_AROUND = 56;
/**
 * The first option that fits wins, so their order counts. With an inner height of 900, a phone 844
 * high fits (844 + 56 = 900) and one 932 high doesn't. If none fits, the last option is taken.
 */
const fitting = [...size.options].find(
  ({ text }) => Number(text.split(' x ')[1]) + FRAME_AROUND <= innerHeight,
);
size.value = (fitting ?? size.options[size.options.length - 1]!).text;
target.value = new URLSearchParams(location.search).get('phone') ?? 'android';
target.onchange = turnOn;
size.onchange = turnOn;
// The deeds arrive after the first drawing, so the World group stays empty until they are here and
// the controls are drawn again.
offeredDeeds().then((deeds) => {
  groups.World = deeds.map((deed) => [
    deed,
    async (_, desk) => {
      if (await bringAbout(deed)) desk.kill();
    },
  ]);
  drawControls();
});
// Setting a select's value from code fires no change event, so the first start is called by hand,
// after both values are set.
turnOn();
setInterval(show, 500);
