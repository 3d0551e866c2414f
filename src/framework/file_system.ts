import { type PhoneFiles, phone } from '../phone';
import { type ContentFile, contentFolders, digest } from './release_list';
import type { ContentKind, FileEntry, FileService, Framework } from './types';

const DOWNLOAD_TIMEOUT = 30_000;
const CHANGING = 'content_changing';
/** More than all content takes. */
const ENOUGH_ROOM = 10_000_000;

/** The shipped content, which can only be read, and its copy in the data folder, which updates replace. */
export class FileSystem implements FileService {
  constructor(private readonly framework: Framework) {}

  async qInitFileSystem(): Promise<true> {
    if (this.framework.currentTarget() === 'web') return true;
    try {
      await files().open();
    } catch {
      throw 'fs_init_error';
    }
    return true;
  }

  getApplicationRootPath(folder?: string, name?: string): string {
    return join(`${phone.files?.applicationDirectory ?? ''}www/`, folder, name);
  }

  getDataRootPath(folder?: string, name?: string): string {
    return join(phone.files?.dataDirectory ?? '', folder, name);
  }

  async qReadFile(kind: ContentKind, name: string): Promise<string> {
    const entries = await files().list(this.getDataRootPath(contentFolders[kind]));
    if (!entries.some((entry) => entry.name === name)) throw false;
    return files().readText(this.getDataRootPath(contentFolders[kind], name));
  }

  async qReadDirectory(path: string): Promise<FileEntry[]> {
    return files().list(path);
  }

  async qFetchLocalAssetPaths(kind: ContentKind): Promise<FileEntry[]> {
    try {
      return await files().list(this.getDataRootPath(contentFolders[kind]));
    } catch {
      this.framework.log('FileSystem :: Unable to build asset list');
      throw 'fs_asset_list_error';
    }
  }

  /** Fetches a content file into a working file. Nothing reaches the disk whose digest isn't the published one. */
  async qDownloadFile(address: string, file: ContentFile, published: string | undefined): Promise<true> {
    const bytes = await this.qFetchBytes(address, file.name);
    if ((await digest(bytes)) !== published) throw `file_digest_error ${file.name}`;
    await files().write(this.getDataRootPath('', file.name), new Blob([bytes]));
    return true;
  }

  /** Puts the downloaded file in the place of the installed one. */
  async qUpdateFile(file: ContentFile): Promise<ContentFile> {
    const folder = contentFolders[file.key];
    await files().move(this.getDataRootPath('', file.name), this.getDataRootPath(folder, file.name));
    this.framework.log(`FileSystem :: Downloaded file ${file.name} to ${folder}`);
    return file;
  }

  async qDeleteAssetDirectories(): Promise<true> {
    for (const folder of Object.values(contentFolders)) {
      const path = this.getDataRootPath(folder);
      if (await files().exists(path)) await files().remove(path);
    }
    return true;
  }

  async qCreateAssetDirectories(): Promise<true> {
    try {
      for (const folder of Object.values(contentFolders)) {
        await files().makeDirectory(this.getDataRootPath(folder));
      }
    } catch {
      throw 'fs_init_dir_error';
    }
    this.framework.log('FileSystem :: qCreateAssetDirectories()');
    return true;
  }

  async qCopyAssetDirectories(): Promise<true> {
    for (const folder of Object.values(contentFolders)) {
      const shipped = await files().list(this.getApplicationRootPath(folder));
      for (const { name } of shipped.filter((entry) => entry.isFile).reverse()) {
        await files().copy(this.getApplicationRootPath(folder, name), this.getDataRootPath(folder, name));
      }
    }
    this.framework.log('FileSystem :: qCopyAssetDirectories()');
    return true;
  }

  /**
   * Changes content files so that a start after a kill in between rebuilds them from the shipped copy.
   * The loader reads the flag. Local storage reaches the disk late, so a folder stands for it as well.
   */
  async qChangeContent(change: () => Promise<void>): Promise<void> {
    this.framework.writeString('force_local_only', 'true');
    await files().makeDirectory(this.getDataRootPath(CHANGING));
    await change();
    await files().remove(this.getDataRootPath(CHANGING));
    this.framework.deleteItem('force_local_only');
  }

  /** Some phones don't say why they couldn't write a file. */
  async qIsFull(): Promise<boolean> {
    try {
      await files().open(ENOUGH_ROOM);
      return false;
    } catch {
      return true;
    }
  }

  qIsContentBroken(): Promise<boolean> {
    return files().exists(this.getDataRootPath(CHANGING));
  }

  async qFetchBytes(address: string, name: string): Promise<Uint8Array<ArrayBuffer>> {
    const stop = new AbortController();
    const timer = setTimeout(() => stop.abort(), DOWNLOAD_TIMEOUT);
    try {
      const response = await fetch(encodeURI(address), { cache: 'no-store', signal: stop.signal });
      if (response.status !== 200) {
        this.framework.warn(
          `FileSystem :: qDownloadFile failed to download file ${name} with code ${response.status}`,
        );
        throw false;
      }
      const bytes = new Uint8Array(await response.arrayBuffer());
      if (!bytes.length) throw false;
      return bytes;
    } catch (reason) {
      if (!stop.signal.aborted) throw reason;
      this.framework.warn(`FileSystem :: qDownloadFile timed out on ${name}`);
      throw 'file_download_timeout';
    } finally {
      clearTimeout(timer);
    }
  }
}

/** A missing service fails the call that needs it, as a refusing one does. */
function files(): PhoneFiles {
  if (!phone.files) throw 'no_file_system';
  return phone.files;
}

const join = (root: string, folder?: string, name = ''): string =>
  `${root}${folder ? `${folder}/` : ''}${name}`;
