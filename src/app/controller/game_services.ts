import { framework } from '../../plugins/framework';

/** Players of other networks have no ids in the game services. */
const NETWORK_KEYS: Record<string, 'fb' | 'tp'> = { fb: 'fb', anon: 'tp', pass: 'tp' };

export const getNetworkKey = (): 'fb' | 'tp' | '' => NETWORK_KEYS[framework.getNetwork() || ''] ?? '';

export const getLeaderboardId = (name: string): string | false => serviceId('leaderboard_ids', name);

export const getAchievementId = (name: string): string | false => serviceId('achievement_ids', name);

type ServiceIds = Record<string, Record<string, Record<string, Record<string, string>>>>;

function serviceId(table: string, name: string): string | false {
  const ids = framework.config<ServiceIds>(table);
  const env = String(framework.config('env'));
  return (ids && ids[framework.currentTarget()]?.[env]?.[getNetworkKey()]?.[name]) || false;
}
