import { framework } from '../../plugins/framework';
import type { StatsModel } from '../models/stats_model';

const stats = () => framework.fetchObject('stats', 'StatsModel') as StatsModel;

export const trackAction = (action: string): void => stats().trackAction(action);

export const qGetActionCount = (action: string) => stats().qGetActionCount(action);

export const qResetActionCount = (action: string) => stats().qResetActionCount(action);

export const addUserStat = (name: string, entry: unknown): void => stats().addUserStat(name, entry);

export const qFetchUserStat = (name: string) => stats().qFetchUserStat(name);

export const qResetUserStat = (name: string) => stats().qResetUserStat(name);
