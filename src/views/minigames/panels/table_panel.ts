import { BottomPanel } from '../../../ui/panel';
import type { Table } from '../kind';

/** A panel that slides up over the table of a game. */
export abstract class TablePanel extends BottomPanel {
  protected table!: Table;

  override postInit(options: { table?: Table } & Parameters<BottomPanel['postInit']>[0] = {}): void {
    super.postInit(options);
    if (options.table) this.table = options.table;
  }
}
