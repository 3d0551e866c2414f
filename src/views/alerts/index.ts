import { BoostView } from './boosts/boost_view';
import { ignore_invites } from './cards/ignore_invites';
import { GameAlertView } from './list/game_alert_view';

export const alertClasses = { BoostView, GameAlertView };
export const alertViews = { boost_view: 'BoostView', game_alert_view: 'GameAlertView' } as const;
export const alertCards = { ignore_invites };
