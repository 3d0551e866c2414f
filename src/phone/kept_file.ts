import { type PhoneFiles, phone } from './index';

/**
 * A record in a file of the app's own folder. Local storage reaches the disk up to a minute late, so what an app
 * must not lose when it is killed stands here. A kill leaves the old record or the new one, never a torn one.
 */
export class KeptFile<Content> {
  private turn: Promise<unknown> = Promise.resolve();
  /** The file as it was read or written last; empty when there is none. */
  private known: string | undefined;

  constructor(private readonly name: string) {}

  /** Nothing where nothing was ever written whole. */
  read(): Promise<Content | undefined> {
    return this.inTurn(async (files, path, draft) => {
      this.known ??= await readWhole(files, path, draft);
      return parse(this.known);
    });
  }

  /** Once this resolves, the record outlives the app. */
  write(content: Content): Promise<void> {
    const text = JSON.stringify(content);
    return this.inTurn(async (files, path, draft) => {
      this.known = undefined;
      await files.write(draft, new Blob([text]));
      await files.move(draft, path);
      this.known = text;
    });
  }

  remove(): Promise<void> {
    return this.inTurn(async (files, path, draft) => {
      this.known = undefined;
      for (const file of [draft, path]) if (await files.exists(file)) await files.remove(file);
    });
  }

  private inTurn<T>(step: (files: PhoneFiles, path: string, draft: string) => Promise<T>): Promise<T> {
    const done = this.turn.then(() => {
      const { files } = phone;
      if (!files) throw 'no_file_system';
      const path = `${files.dataDirectory}${this.name}`;
      return step(files, path, `${path}.new`);
    });
    this.turn = done.catch(() => {});
    return done;
  }
}

async function readWhole(files: PhoneFiles, path: string, draft: string): Promise<string> {
  if (!(await files.exists(path))) {
    if (!(await files.exists(draft))) return '';
    // Killed between the two steps by which some phones replace a file.
    await files.move(draft, path);
  }
  return files.readText(path);
}

function parse<T>(text: string): T | undefined {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
