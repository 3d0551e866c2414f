import type { Framework } from '../../framework/types';

const DATABASE = 'dvm_stats';

/** Counts and lists that this device keeps of what its player does. */
export class StatsModel {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }

  trackAction(action: string): void {
    this.framework.plugin('QorStats', 'qIncrementCount', [DATABASE, 'user_actions', action, 1]);
  }

  /** False for an action that was never counted. */
  async qGetActionCount(action: string): Promise<number | false> {
    return this.framework.plugin('QorStats', 'qFetchCount', [DATABASE, 'user_actions', action]);
  }

  async qResetActionCount(action: string): Promise<boolean> {
    return this.framework.plugin('QorStats', 'qResetCount', [DATABASE, 'user_actions', action]);
  }

  addUserStat(name: string, entry: unknown): void {
    this.framework.plugin('QorStats', 'qUpdateAggregateEntry', [DATABASE, 'user_stats', name, entry]);
  }

  async qFetchUserStat(name: string): Promise<unknown[] | false> {
    return this.framework.plugin('QorStats', 'qFetchAggregatedEntries', [DATABASE, 'user_stats', name]);
  }

  async qResetUserStat(name: string): Promise<boolean> {
    return this.framework.plugin('QorStats', 'qResetAggregatedEntries', [DATABASE, 'user_stats', name]);
  }
}
