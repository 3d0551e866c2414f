import { phone } from '../../phone';
import { KeptFile } from '../../phone/kept_file';
import type { Framework, NetworkKey } from '../types';

export type SignInAnswer = Record<string, unknown>;

type SavedRecord = Partial<Record<NetworkKey, { response: SignInAnswer; network: NetworkKey; ts: number }>>;

const KEY = 'saved_auth';
/** Earlier clients marked their keychain entry in local storage. */
const OLD_MARK = 'saved_auth_in_keychain';

/**
 * The saved sign-in of each network: in the keychain where the phone has one, else in a file; in a browser, in local
 * storage. The keychain outlives the app: only with the file beside it is its entry this install's own. What stands
 * in both is newer in the file, where a failing keychain left it.
 */
export class SavedSignIns {
  private readonly file = new KeptFile<SavedRecord>('saved_auth.json');
  private turn: Promise<unknown> = Promise.resolve();
  /** What the keychain holds: servers renew the sign-in often, and a keychain is slow. */
  private kept: SavedRecord | undefined;

  constructor(private readonly framework: Framework) {}

  read(): Promise<SavedRecord> {
    return this.inTurn(() => this.readAll().catch(() => this.readOpenly()));
  }

  change(edit: (saved: SavedRecord) => void): Promise<void> {
    return this.inTurn(async () => {
      try {
        const saved = await this.readAll();
        edit(saved);
        await this.writeKeychain(saved);
      } catch {
        const saved = await this.readOpenly();
        edit(saved);
        await this.writeOpenly(saved);
      }
    });
  }

  /** Gives what was saved until now. */
  clear(): Promise<SavedRecord> {
    return this.inTurn(async () => {
      const saved = await this.readAll().catch(() => this.readOpenly());
      if (phone.files) await this.file.remove().catch((error) => this.report(error));
      for (const key of [KEY, OLD_MARK]) this.framework.deleteItem(key);
      await this.removeKeychain();
      return saved;
    });
  }

  private async readOpenly(): Promise<SavedRecord> {
    const file = phone.files && (await this.file.read().catch((error) => this.report(error)));
    const saved = file ?? this.framework.getObject<SavedRecord>(KEY);
    return saved && typeof saved === 'object' ? saved : {};
  }

  private async writeOpenly(saved: SavedRecord): Promise<void> {
    if (phone.files) {
      await this.file.write(saved).then(
        () => this.framework.deleteItem(KEY),
        (error) => this.report(error),
      );
    } else {
      this.framework.writeObject(KEY, saved);
    }
  }

  private async readAll(): Promise<SavedRecord> {
    const open = await this.readOpenly();
    if (!phone.keychain) return open;
    if (!(await this.file.read()) && !this.framework.isFlagSet(OLD_MARK)) {
      await this.removeKeychain();
      return open;
    }
    this.kept ??= JSON.parse((await phone.keychain.get(KEY, this.service)) || '{}') as SavedRecord;
    return { ...this.kept, ...open };
  }

  private async writeKeychain(saved: SavedRecord): Promise<void> {
    const { keychain } = phone;
    if (!keychain) throw 'no_keychain';
    const text = JSON.stringify(saved);
    this.kept = undefined;
    await keychain.set(KEY, this.service, text);
    const open = await this.file.read();
    if (!open || Object.keys(open).length > 0) {
      // The record outside goes only now that the new one is known to be there.
      if ((await keychain.get(KEY, this.service)) !== text) throw 'keychain_lost_entry';
      await this.writeOpenly({});
    }
    this.kept = saved;
  }

  private async removeKeychain(): Promise<void> {
    // An entry that stays is never used: the file beside it is gone.
    await phone.keychain?.remove(KEY, this.service).catch(() => {});
  }

  /** A disk that fails must not keep anybody from playing, or from leaving. */
  private report(error: unknown): undefined {
    this.framework.err('Auth :: Unable to reach the saved sign-ins', error);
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
