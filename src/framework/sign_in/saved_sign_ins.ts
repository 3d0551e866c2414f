import { phone } from '../../phone';
import type { Framework, NetworkKey } from '../types';

export type SignInAnswer = Record<string, unknown>;

export type SavedRecord = Partial<
  Record<NetworkKey, { response: SignInAnswer; network: NetworkKey; ts: number }>
>;

const KEY = 'saved_auth';
/** The keychain outlives the app. Only with this mark in local storage is its entry this install's own. */
const MARK = 'saved_auth_in_keychain';

/**
 * The saved sign-in of each network: in the keychain where one answers, else in local storage. What stands in
 * both is newer in local storage: an earlier client or a failing keychain left it there.
 */
export class SavedSignIns {
  private turn: Promise<unknown> = Promise.resolve();
  /** What the keychain holds: servers renew the sign-in often, and a keychain is slow. */
  private kept: SavedRecord | undefined;

  constructor(private readonly framework: Framework) {}

  read(): Promise<SavedRecord> {
    return this.inTurn(() => this.readBoth().catch(() => this.readStorage()));
  }

  change(edit: (saved: SavedRecord) => void): Promise<void> {
    return this.inTurn(async () => {
      try {
        const saved = await this.readBoth();
        edit(saved);
        await this.writeKeychain(saved);
      } catch {
        const saved = this.readStorage();
        edit(saved);
        this.framework.writeObject(KEY, saved);
      }
    });
  }

  /** Gives what was saved until now. */
  clear(): Promise<SavedRecord> {
    return this.inTurn(async () => {
      const saved = await this.readBoth().catch(() => this.readStorage());
      this.framework.deleteItem(KEY);
      this.framework.deleteItem(MARK);
      await this.removeKeychain();
      return saved;
    });
  }

  private readStorage(): SavedRecord {
    const saved = this.framework.getObject<SavedRecord>(KEY);
    return saved && typeof saved === 'object' ? saved : {};
  }

  private async readBoth(): Promise<SavedRecord> {
    if (!phone.keychain) return this.readStorage();
    if (!this.framework.isFlagSet(MARK)) {
      await this.removeKeychain();
      return this.readStorage();
    }
    this.kept ??= JSON.parse((await phone.keychain.get(KEY, this.service)) || '{}') as SavedRecord;
    return { ...this.kept, ...this.readStorage() };
  }

  private async writeKeychain(saved: SavedRecord): Promise<void> {
    const { keychain } = phone;
    if (!keychain) throw 'no_keychain';
    const text = JSON.stringify(saved);
    this.kept = undefined;
    await keychain.set(KEY, this.service, text);
    if (!this.framework.isFlagSet(MARK) || this.framework.getString(KEY)) {
      // The record in local storage goes only now that the new one is known to be there.
      if ((await keychain.get(KEY, this.service)) !== text) throw 'keychain_lost_entry';
      if (!this.framework.setFlag(MARK)) throw 'keychain_entry_unmarked';
      this.framework.deleteItem(KEY);
    }
    this.kept = saved;
  }

  private async removeKeychain(): Promise<void> {
    // An entry that stays is never used: its mark is gone.
    await phone.keychain?.remove(KEY, this.service).catch(() => {});
  }

  private get service(): string {
    return this.framework.config('framework.keychain_namespace') || '';
  }

  /** One after another: no sign-out is overtaken by the sign-in before it. */
  private inTurn<T>(step: () => Promise<T>): Promise<T> {
    const done = this.turn.then(step);
    this.turn = done.catch(() => {});
    return done;
  }
}
