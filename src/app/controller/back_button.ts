import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { closeTopLayer } from '../../ui/layers';
import { hasHomeScreen } from '../loaded_player';
import type { ContextModel } from '../models/context_model';
import { giveUpWaiting, isRenewing } from './connection';
import { isLoading } from './loading';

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
  if (closeTopLayer()) return true;
  // The result of a fight has the page to itself, as if it lay over it.
  const covers = context.current_context_type === 'fullscreen';
  if (covers) context.revertContext();
  return covers;
}

/**
 * What the player waits for is given up. On the way back already, or while the page comes anew by itself, the press goes one
 * step further.
 */
function takeBackTap(context: ContextModel): boolean {
  const goesOn = context.isReturning || isRenewing();
  if (!hasHomeScreen() || (goesOn && context.current_context === 'home_view')) return true;
  giveUpWaiting();
  return !goesOn;
}
