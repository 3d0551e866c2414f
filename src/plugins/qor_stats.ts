import type { Framework } from '../framework/types';
import { isRecord } from './record';

type Table = Record<string, unknown>;
type Database = Record<string, Table>;

/** Local counters and lists, by database, table and key. */
export class QorStats {
  framework!: Framework;
  private databases = new Map<string, Database>();

  init(framework: Framework): void {
    this.framework = framework;
  }

  isDisabled(): boolean {
    return this.framework.isInPrivateMode();
  }

  async qIncrementCount(database: string, table: string, key: string, step: number | string): Promise<true> {
    const count = integer(this.read(database, table, key)) || 0;
    return this.write(database, table, key, count + (integer(step) || 0));
  }

  async qFetchCount(database: string, table: string, key: string): Promise<number | false> {
    return integer(this.read(database, table, key));
  }

  async qResetCount(database: string, table: string, key: string): Promise<true> {
    return this.write(database, table, key, 0);
  }

  async qUpdateAggregateEntry(database: string, table: string, key: string, entry: unknown): Promise<true> {
    return this.write(database, table, key, [...list(this.read(database, table, key)), entry]);
  }

  async qFetchAggregatedEntries(database: string, table: string, key: string): Promise<unknown[]> {
    return list(this.read(database, table, key));
  }

  async qResetAggregatedEntries(database: string, table: string, key: string): Promise<true> {
    return this.write(database, table, key, []);
  }

  private read(database: string, table: string, key: string): unknown {
    return this.table(database, table)[key];
  }

  private write(database: string, table: string, key: string, value: unknown): true {
    this.table(database, table)[key] = value;
    // A storage that refuses is no loss here: the counters go on in memory.
    this.framework.writeObject(storageKey(database), this.databases.get(database));
    return true;
  }

  private table(database: string, name: string): Table {
    let tables = this.databases.get(database);
    if (!tables) {
      const stored = this.framework.getObject<Database>(storageKey(database));
      tables = stored && isRecord(stored) ? stored : {};
      this.databases.set(database, tables);
    }
    if (!isRecord(tables[name])) tables[name] = {};
    return tables[name];
  }
}

const storageKey = (database: string): string => `qor_stats_db::${database}`;

const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

function integer(value: unknown): number | false {
  const number = Number.parseInt(String(value), 10);
  return Number.isNaN(number) ? false : number;
}
