import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { byId } from '../../ui/dom';
import { revertContext } from './contexts';
import { hasHomeScreen } from './launch';
import { isLoading } from './loading';

/** Phones with a back button; the system's own handling would leave the app. */
export function bindSoftKeys(): void {
  if (!['android', 'amazon-fireos'].includes(framework.currentTarget())) return;
  document.addEventListener('backbutton', (event) => {
    event.preventDefault();
    catchBackButton();
  });
}

export function catchBackButton(): void {
  const user = framework.fetchObject('user');
  const context = framework.fetchObject('context');
  if (!user || !context || user.isInFtue()) return;
  if (isLoading()) {
    // A press takes back the last tap. On the way back it goes one step further, if there is one.
    const further = context.returning > 0;
    if (!hasHomeScreen() || (further && context.current_context === 'home_view')) return;
    framework.giveUpRequests();
    if (!further) return;
  }
  const card = byId('card_container');
  if (card) {
    // Nothing beneath it may move unseen, not even an open panel: the press takes the card's own way out, if any.
    card.querySelector<HTMLElement>('.closer')?.click();
    return;
  }
  if (context.current_context === 'home_view' && !context.current_soft_context) showCard('confirm_app_exit');
  else revertContext();
}
