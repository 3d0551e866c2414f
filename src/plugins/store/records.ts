import type { Framework } from '../../framework/types';
import type { StoreProduct } from '../../phone';

const KEY = 'qor_purchaseObjects';

/** Older clients wrote the record under `product`. */
interface Entry {
  purchase?: StoreProduct;
  product?: StoreProduct;
  status: 'approved';
}

/** Store transactions by id, kept until the game server has dealt with them. */
export class PurchaseRecords {
  /** What storage refused: the server can still credit it during this run. */
  private held: Record<string, Entry> = {};

  constructor(private readonly framework: Framework) {}

  all(): Record<string, Entry> | false {
    const stored = this.stored();
    return Object.keys(this.held).length > 0 ? { ...this.held, ...(stored || {}) } : stored;
  }

  find(id: string): StoreProduct | false {
    const entry = (this.all() || {})[id];
    return entry?.purchase ?? entry?.product ?? false;
  }

  findByReceipt(receipt: string): StoreProduct | undefined {
    return Object.keys(this.all() || {})
      .map((id) => this.find(id) || undefined)
      .find((record) => record?.transaction?.receipt === receipt);
  }

  isHeld(id: string): boolean {
    return id in this.held;
  }

  /** The first record of a transaction stays. Tells whether it reads back from storage. */
  keep(id: string, purchase: StoreProduct): boolean {
    const stored = this.stored() || {};
    if (stored[id]) return true;
    const entry: Entry = this.held[id] ?? { purchase, status: 'approved' };
    this.framework.writeObject(KEY, { ...stored, [id]: entry });
    const kept = Boolean((this.stored() || {})[id]);
    if (kept) delete this.held[id];
    else this.held[id] = entry;
    return kept;
  }

  drop(id: string): void {
    delete this.held[id];
    const { [id]: dropped, ...others } = this.stored() || {};
    if (dropped) this.framework.writeObject(KEY, others);
  }

  private stored(): Record<string, Entry> | false {
    return this.framework.getObject(KEY) || false;
  }
}
