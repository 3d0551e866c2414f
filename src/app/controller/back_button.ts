import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { byId } from '../../ui/dom';
import type { ContextModel } from '../models/context_model';
import { hasHomeScreen } from './launch';
import { isLoading } from './loading';

const CARDS = ['card', 'inline_card', 'modal', 'full_modal', 'bb_bottom_panel'].map(
  (id) => `#${id}_container`,
);

/** How cards and panels are left by hand. One without such a control holds the player. */
const WAYS_OUT =
  '.close-button, .alert-close, .bb_close_inline_card, .bb_close_panel, [id^="bb_close_"], #alert_card_close, [id^="bb_dismiss"]';

/** Phones with a back button, whose own handling would leave the app. In a browser, Escape closes what is open. */
export function bindSoftKeys(): void {
  const target = framework.currentTarget();
  if (target === 'web') {
    document.addEventListener('keydown', ({ key, isComposing }) => {
      const context = key === 'Escape' && !isComposing && contexts();
      if (context) closeTopmost(context);
    });
  } else if (target !== 'ios') {
    document.addEventListener('backbutton', (event) => {
      event.preventDefault();
      catchBackButton();
    });
  }
}

export function catchBackButton(): void {
  const context = contexts();
  if (!context || closeTopmost(context)) return;
  if (context.current_context === 'home_view') showCard('confirm_app_exit');
  else context.revertContext();
}

/** Newcomers are led by the hand, and not back. */
function contexts(): ContextModel | false {
  const user = framework.fetchObject('user');
  return user && !user.isInFtue() && framework.fetchObject('context');
}

/** Tells whether anything lay over the page, even if it can't be closed. */
function closeTopmost(context: ContextModel): boolean {
  if (isLoading()) return takeBackTap(context);
  const card = cardOnTop();
  if (card) card.querySelector<HTMLElement>(WAYS_OUT)?.click();
  else if (context.current_soft_context || context.current_context_type !== 'inline') context.revertContext();
  else return false;
  return true;
}

/** What the player waits for is given up. On the way back already, the press goes one step further. */
function takeBackTap(context: ContextModel): boolean {
  const { isReturning, current_context } = context;
  if (!hasHomeScreen() || (isReturning && current_context === 'home_view')) return true;
  framework.giveUpRequests();
  return !isReturning;
}

/** Cards reach from side to side; a toast doesn't, and is in nobody's way. */
function cardOnTop(): Element | null | undefined {
  const page = byId('mobile_wrapper')?.getBoundingClientRect();
  return page && document.elementFromPoint(page.left + 2, page.top + page.height / 2)?.closest(CARDS.join());
}
