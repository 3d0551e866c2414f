import { BoostView } from './boosts/boost_view';

export const alertClasses = { BoostView };
export const alertViews = { boost_view: 'BoostView' } as const;
