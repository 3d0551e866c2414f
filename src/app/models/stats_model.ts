import type { Framework } from '../../framework/types';

/** Counts and lists that this device keeps of what its player does. */
export class StatsModel {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }

  trackAction(action: string): void {
    this.run('qIncrementCount', 'user_actions', action, 1);
  }

  /** False for an action that was never counted. */
  async qGetActionCount(action: string): Promise<number | false> {
    return this.run('qFetchCount', 'user_actions', action);
  }

  async qResetActionCount(action: string): Promise<boolean> {
    return this.run('qResetCount', 'user_actions', action);
  }

  addUserStat(name: string, entry: unknown): void {
    this.run('qUpdateAggregateEntry', 'user_stats', name, entry);
  }

  async qFetchUserStat(name: string): Promise<unknown[] | false> {
    return this.run('qFetchAggregatedEntries', 'user_stats', name);
  }

  async qResetUserStat(name: string): Promise<boolean> {
    return this.run('qResetAggregatedEntries', 'user_stats', name);
  }

  private run(operation: string, table: string, ...rest: unknown[]) {
    return this.framework.plugin('QorStats', operation, ['dvm_stats', table, ...rest]);
  }
}
