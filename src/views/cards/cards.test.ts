// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { joinTemplates } from '../../../scripts/templates';
import { answersArrive, testBed } from '../../app/test_bed';
import type { Reply } from '../../framework/types';
import { framework } from '../../plugins/framework';
import { QorTemplateManager } from '../../plugins/qor_template_manager';
import type { Card, CardKind } from '../../ui/card_kind';
import * as cards from '../../ui/cards';
import { closeTopLayer } from '../../ui/layers';
import { Markup } from '../../ui/markup';
import { CardView } from './card/card_view';
import { InlineCardView } from './inline_card/inline_card_view';

/**
 * Read once for the whole run; the setup puts the same text into a fresh document before each
 * test.
 */
const templates = await joinTemplates(import.meta.dirname);

// The kinds of these tests are no cards of the game.
const openCard = cards.openCard as (kind: string, data?: unknown) => void;
const showCard = cards.showCard as typeof openCard;

const text = (words: string): CardKind => ({ draw: () => new Markup(words) });
/**
 * Just execute is watched; the other two are there to complete the shape of a callback.
 */
const callback = () => ({ execute: vi.fn(), disable() {}, destroy() {} });

let bed: ReturnType<typeof testBed>;
let host: InlineCardView;
let layer: CardView;
/**
 * Settles the request made last, since a new load puts its own resolver here.
 */
let answer: (reply: Reply<string>) => void;
/**
 * The kinds below write into this one array, so the setup empties it in place rather than
 * replacing it.
 */
const told: unknown[] = [];

const kinds: Record<string, CardKind> = {
  note: text('<div id="bb_inline_card_modal"><b class="alert-close bb_close_inline_card">x</b></div>'),
  empty: { draw: () => false },
  loaded: {
    // Stays open until the test calls answer, which lets a test put other cards in between.
    load: () => new Promise<Reply<string>>((resolve) => (answer = resolve)),
    draw(card: Card<unknown, string>) {
      told.push(card.answer);
      return new Markup(card.answer);
    },
  },
  listed: {
    load: () => new Promise<Reply<string>>((resolve) => (answer = resolve)),
    // Throws when rows is no array, as with { rows: 3 }: a number has no join.
    draw: ({ answer }) => new Markup(answer.rows.join()),
  },
  offer: {
    ...text('<i class="buy" data-id="7"></i>'),
    taps: { 'click .buy': ({ data }, { dataset }) => told.push([data, dataset.id]) },
    follows: { skill_point_updated: (points) => told.push(`${points} points`) },
    lends: { buyAll: () => told.push('all') },
  },
  update: { ...text('Update'), locks: true },
};

/**
 * Undefined means that no card is open; an empty text means one that is open but shows no words,
 * such as one still waiting for its answer.
 */
const shown = () => document.getElementById('inline_card_container')?.textContent;
const covering = () => document.getElementById('card_container')?.textContent;
const notified = () => bed.notify.mock.calls.map(([event]) => event);
const tap = (selector: string) => document.querySelector<HTMLElement>(selector)!.click();

// The order matters: the templates stand in the document while qInit runs, the game's bare page
// replaces them, and the kinds are set before the views are built, because postInit of a card
// layer goes through them.
beforeEach(async () => {
  bed = testBed();
  document.body.innerHTML = `<div id="template_container">${templates}</div>`;
  await QorTemplateManager.qInit(framework);
  document.body.innerHTML = '<div id="game_content"><p></p></div><div id="layers"></div>';
  globalThis.card_kinds = { inline_card: kinds, card: kinds };
  told.length = 0;
  host = bed.build('inline_card', new InlineCardView());
  layer = bed.build('card', new CardView());
  bed.context.resetContext('home_view');
  // What building the views and resetting the context told is no part of a test.
  bed.notify.mockClear();
});

// The callback set for the note is still waiting when the offer is dismissed. That dismissal
// clears it before running it, so the second one finds nothing to run.
test('a card that takes the place of another dismisses nothing; the first callback runs with the next dismissal', () => {
  const close = callback();
  openCard('note');
  host.callbacks.close = close;
  openCard('offer');
  expect(document.querySelectorAll('#inline_card_container')).toHaveLength(1);
  expect(close.execute).not.toHaveBeenCalled();
  expect(notified()).toEqual([]);
  host.dismissCard();
  host.dismissCard();
  expect(close.execute).toHaveBeenCalledOnce();
});

// The second dismissal has no callback left and no card to close, yet it is told, because it isn't
// silent.
test('a silent dismissal runs the callback and tells nobody', () => {
  const close = callback();
  openCard('note');
  host.callbacks.close = close;
  host.dismissCard(true);
  expect(close.execute).toHaveBeenCalledOnce();
  expect(notified()).toEqual([]);
  host.dismissCard();
  expect(notified()).toContain('inline_card_dismissed');
});

// The button carries two closing classes and sits in the box that closes too, so one click matches
// three controls. The first takes the card out of the document, and the others find it no longer
// open.
test('one tap on a button in a box that closes too dismisses once', () => {
  openCard('note');
  tap('.alert-close');
  expect(shown()).toBeUndefined();
  expect(notified().filter((event) => event === 'inline_card_dismissed')).toHaveLength(1);
});

// The first answer belongs to a card that has left the document, so its kind's draw never runs;
// that is why told holds a single entry.
test('a late answer draws nothing into the card that has come since', async () => {
  openCard('loaded');
  openCard('offer');
  answer({ state: 'answered', answer: 'late' });
  await answersArrive();
  expect(shown()).toBe('');
  openCard('loaded');
  answer({ state: 'answered', answer: 'in time' });
  await answersArrive();
  expect(shown()).toBe('in time');
  expect(told).toEqual(['in time']);
});

// Neither reply is an answer, so the card closes by the plain path, without going through the
// report of an unreadable card.
test.each<Reply<string>>([{ state: 'failed', reason: 'connection_lost' }, { state: 'dropped' }])(
  'a card whose request was %o closes itself',
  async (reply) => {
    openCard('loaded');
    expect(shown()).toBe('');
    answer(reply);
    await answersArrive();
    expect(shown()).toBeUndefined();
  },
);

// Null is refused before drawing, and the number of rows throws while drawing. Both end in the
// same place: the card closes first, then the failure is reported.
test.each([
  ['empty', 'loaded', null],
  ['of a shape that its kind can not draw', 'listed', { rows: 3 }],
])('a card whose answer is %s closes itself and says so', async (_, kind, sent) => {
  openCard(kind);
  answer({ state: 'answered', answer: sent as never });
  await answersArrive();
  expect(shown()).toBeUndefined();
  expect(bed.calls).toContain('generic_response_view.failureResponse');
});

// An unknown name opens no layer at all, while the empty kind opens one and closes it again when
// draw gives false.
test('neither an unknown kind nor one without content leaves a shade behind', () => {
  openCard('unheard_of');
  openCard('empty');
  layer.render('unheard_of');
  expect(shown()).toBeUndefined();
  expect(covering()).toBeUndefined();
});

// The note has a closing control and the held card is excused by holds. The offer has neither, so
// it accounts for the one report.
test('a card that nobody could close is named, unless it may hold the player', () => {
  openCard('note');
  kinds.held = { ...text('Wait'), holds: true };
  openCard('held');
  expect(bed.err).not.toHaveBeenCalled();
  openCard('offer');
  expect(bed.err).toHaveBeenCalledOnce();
});

// The tap sees the data that the card was opened with and the id as the string '7'. The event goes
// to the inline host alone, so the points are told once though both layers know the kind.
test('a kind brings its taps, the events that it follows and operations for the host', () => {
  openCard('offer', 'spring');
  tap('.buy');
  host.handleEvent('skill_point_updated', 7);
  (host as unknown as { buyAll(): void }).buyAll();
  expect(told).toEqual([['spring', '7'], '7 points', 'all']);
});

// The event is one of those that close an inline card, whatever its kind.
test('a refill panel closes the card that led to it', () => {
  openCard('offer');
  host.handleEvent('launching_energy_panel', undefined);
  expect(shown()).toBeUndefined();
});

// Neither dismissal nor an injected view moves the locked update; close does. Of the two cards
// held back, the later one, the note, then stands there, and one more close leaves the layer
// empty.
test('an update that has to be made can not be passed; what came meanwhile is shown once it is closed', () => {
  showCard('update');
  showCard('offer');
  showCard('note');
  layer.dismissCard();
  layer.dismissCardNoRedir();
  layer.renderInjectable({ injectable: true, render: () => document.createElement('p') });
  expect(covering()).toBe('Update');
  layer.close();
  expect(document.getElementById('bb_inline_card_modal')).not.toBeNull();
  layer.close();
  expect(covering()).toBeUndefined();
});

test.each([
  ['leads home', { is_valid: true }, ['footer.navHome']],
  ['leaves a player who chooses a character there', { is_valid: true, char_sel: 1 }, []],
  ['leads nowhere at the door', { is_valid: false }, []],
])('closing a full-screen card %s', (_, player, calls) => {
  bed.player = player;
  // Calls recorded during the setup would otherwise be counted with those of the closing.
  bed.calls.length = 0;
  showCard('note');
  closeTopLayer();
  expect(covering()).toBeUndefined();
  expect(bed.calls).toEqual(calls);
});
