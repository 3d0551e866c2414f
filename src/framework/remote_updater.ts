import type { Indicator } from './asset_manager';
import type { FileSystem } from './file_system';
import {
  contentFiles,
  isNewer,
  type ReleaseName,
  readReleaseList,
  releaseFolder,
  releaseListFile,
  releasePath,
} from './release_list';
import type { Framework } from './types';

/** Tells the loader that the page reloads because of an update, and of which. */
const MARK = 'remote_updated';
const INSTALLED = 'installed_release';
/** Which release couldn't be installed, and why. */
const FAILED = 'failed_update';

/** Where releases are announced, where they stand, and who signs them. */
interface ReleaseSource {
  game_server: string;
  folder: string;
  release_key: string;
}

export function releaseSource(framework: Framework): ReleaseSource {
  const { root_cdn_url, ftp_root_dir, release_key } = framework.config('deployment.');
  const game_server = framework.config<string>('framework.base_url') || '';
  return { game_server, folder: `${root_cdn_url}${ftp_root_dir}`, release_key };
}

/** Brings content that is newer than the running one from the content server, then starts the page anew. */
export class RemoteUpdater {
  constructor(
    private readonly framework: Framework,
    private readonly files: FileSystem,
  ) {}

  /** Never settles after an installed update: the page reloads. */
  async qUpdate(indicator?: Indicator, source = releaseSource(this.framework)): Promise<true> {
    const version = this.framework.config<string>('version') || '';
    if (this.framework.config('framework.local_only')) {
      this.framework.log(`RemoteUpdater :: Skipping Remote Update local_only [version ${version}]`);
      this.reportFailedUpdate();
      return true;
    }
    const server_version = await this.askServerVersion(version, source);
    if (this.framework.config('framework.remote_updated')) {
      this.checkInstalled(version);
      return true;
    }
    if (!isNewer(server_version, version)) {
      this.framework.log('RemoteUpdater :: System already up to date!');
      return true;
    }
    if (server_version === this.framework.getString('failed_release')) {
      this.framework.log(
        `RemoteUpdater :: Release ${server_version} failed to start here, waiting for another`,
      );
      return true;
    }
    if (!source.release_key) {
      this.framework.log('RemoteUpdater :: No release key, updates are never installed');
      return true;
    }
    if (!this.canMark(server_version)) {
      this.framework.warn('RemoteUpdater :: Unable to mark an update, none is installed');
      return true;
    }
    this.framework.log('RemoteUpdater :: System updating...');
    try {
      await this.download(server_version, source, indicator);
    } catch (reason) {
      // The content that runs is still whole.
      this.framework.warn(`RemoteUpdater :: Unable to remote update ${reason}`);
      return true;
    }
    await this.install(server_version);
    this.mark(server_version);
    setTimeout(() => location.reload(), 100);
    return new Promise(() => {});
  }

  /** The page on which it failed went away at once, and most likely its report too. */
  private reportFailedUpdate(): void {
    const failed = this.framework.getString(FAILED);
    if (!failed) return;
    this.framework.warn(`RemoteUpdater :: The last remote update failed ${failed}`);
    this.framework.deleteItem(FAILED);
  }

  /** A release whose app script breaks leaves the shipped one running, among files that don't fit it. */
  private checkInstalled(version: string): void {
    const installed = this.framework.getString(INSTALLED);
    if (installed === version) return;
    const message = 'RemoteUpdater :: Recent remote update not recognized by system, reverting to local';
    this.framework.warn(message, { version, installed });
    throw 'release_not_recognized';
  }

  /** Without its mark, each start would take the update for a new one, fetch it and reload. */
  private canMark(release: string): boolean {
    const written = this.mark(release);
    for (const key of [MARK, INSTALLED]) this.framework.deleteItem(key);
    return written;
  }

  private mark(release: string): boolean {
    return this.framework.writeString(INSTALLED, release) && this.framework.writeString(MARK, 'true');
  }

  private async askServerVersion(version: string, { game_server }: ReleaseSource): Promise<string> {
    const path = `version/${version}/${this.framework.currentTarget()}?ts=${Date.now()}`;
    const reply = await this.framework.ask(game_server + path, {
      method: 'GET',
      absolute_url: true,
      req_id: 'RemoteUpdater.qCheckVersion',
      dont_track: true,
    });
    const current = reply.state === 'answered' && (reply.answer as { current?: unknown } | null)?.current;
    if (!current) return '';
    this.framework.setConfig('server_version', current);
    this.framework.log(`RemoteUpdater :: Current Version: ${version}. Server Version ${current}`);
    return String(current);
  }

  private async download(version: string, source: ReleaseSource, indicator?: Indicator): Promise<void> {
    const release: ReleaseName = {
      target: this.framework.currentTarget(),
      env: this.framework.config<string>('env') || '',
      version,
    };
    const folder = source.folder + releaseFolder(release);
    const list = await this.files.qFetchBytes(`${folder}/${releaseListFile}`, releaseListFile);
    const digests = await readReleaseList(new TextDecoder().decode(list), release, source.release_key);
    for (const [index, file] of contentFiles.entries()) {
      const path = releasePath(file);
      await this.files.qDownloadFile(`${folder}/${path}`, file, digests[path]);
      indicator?.('Downloading Updates', `${((index + 1) * 100) / contentFiles.length}% Complete`);
    }
  }

  /** By now all files are here and verified. Broken off, only the shipped copy can start. */
  private async install(version: string): Promise<void> {
    try {
      await this.files.qChangeContent(async () => {
        for (const file of contentFiles) await this.files.qUpdateFile(file);
      });
    } catch (reason) {
      this.framework.writeString(FAILED, `${version} ${reason}`);
      throw reason;
    }
  }
}
