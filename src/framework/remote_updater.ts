import type { Indicator } from './asset_manager';
import type { FileSystem } from './file_system';
import {
  contentFiles,
  type ReleaseName,
  readReleaseList,
  releaseFolder,
  releaseListFile,
  releasePath,
} from './release_list';
import type { Framework } from './types';

/** Tells the loader that the page reloads because of an update. */
const MARK = 'remote_updated';

/** Brings content that is newer than the running one from the content server, then starts the page anew. */
export class RemoteUpdater {
  constructor(
    private readonly framework: Framework,
    private readonly files: FileSystem,
  ) {}

  /** Never settles after an installed update: the page reloads. */
  async qUpdate(indicator?: Indicator): Promise<true> {
    const version = this.framework.config<string>('version') || '';
    if (this.framework.config('framework.local_only')) {
      this.framework.log(`RemoteUpdater :: Skipping Remote Update local_only [version ${version}]`);
      return true;
    }
    const server_version = await this.askServerVersion(version);
    if (!isNewer(server_version, version)) {
      this.framework.log('RemoteUpdater :: System already up to date!');
      return true;
    }
    // Without this a release whose files carry another version would be fetched at every start.
    if (this.framework.config('framework.remote_updated')) {
      const message = 'RemoteUpdater :: Recent remote update not recognized by system, reverting to local';
      this.framework.warn(message, { version, server_version });
      return true;
    }
    const key = this.framework.config<string>('deployment.release_key');
    if (!key) {
      this.framework.log('RemoteUpdater :: No release key, updates are never installed');
      return true;
    }
    if (!this.canMark()) {
      this.framework.warn('RemoteUpdater :: Unable to mark an update, none is installed');
      return true;
    }
    this.framework.log('RemoteUpdater :: System updating...');
    try {
      await this.install(server_version, key, indicator);
    } catch (reason) {
      this.framework.warn(`RemoteUpdater :: Unable to remote update ${reason}`);
      throw reason;
    }
    this.framework.writeString(MARK, 'true');
    setTimeout(() => location.reload(), 100);
    return new Promise(() => {});
  }

  /** Without its mark, each start would take the update for a new one, fetch it and reload. */
  private canMark(): boolean {
    const written = this.framework.writeString(MARK, 'true');
    this.framework.deleteItem(MARK);
    return written;
  }

  private async askServerVersion(version: string): Promise<string> {
    const path = `version/${version}/${this.framework.currentTarget()}?ts=${Date.now()}`;
    const reply = await this.framework.ask(`${this.framework.config('framework.base_url')}${path}`, {
      method: 'GET',
      absolute_url: true,
      req_id: 'RemoteUpdater.qCheckVersion',
      dont_track: true,
    });
    const current = reply.state === 'answered' && reply.answer?.current;
    if (!current) return '';
    this.framework.setConfig('server_version', current);
    this.framework.log(`RemoteUpdater :: Current Version: ${version}. Server Version ${current}`);
    return String(current);
  }

  /** Nothing is replaced before all files are here and verified. */
  private async install(version: string, key: string, indicator?: Indicator): Promise<void> {
    const release: ReleaseName = {
      target: this.framework.currentTarget(),
      env: this.framework.config<string>('env') || '',
      version,
    };
    const { root_cdn_url, ftp_root_dir } = this.framework.config('deployment.');
    const folder = `${root_cdn_url}${ftp_root_dir}${releaseFolder(release)}`;
    const list = await this.files.qFetchBytes(`${folder}/${releaseListFile}`, releaseListFile);
    const digests = await readReleaseList(new TextDecoder().decode(list), release, key);
    for (const [index, file] of contentFiles.entries()) {
      const path = releasePath(file);
      await this.files.qDownloadFile(`${folder}/${path}`, file, digests[path]);
      indicator?.('Downloading Updates', `${((index + 1) * 100) / contentFiles.length}% Complete`);
    }
    await this.files.qChangeContent(async () => {
      for (const file of contentFiles) await this.files.qUpdateFile(file);
    });
  }
}

/** The last number tells what is news; the others only guard against a release of an earlier line. */
function isNewer(offered: string, running: string): boolean {
  const [a, b] = [offered, running].map((version) =>
    [0, 1, 2, 3].map((place) => Number.parseInt(version.split('.')[place] ?? '', 10) || 0),
  );
  const first = a.findIndex((number, place) => number !== b[place]);
  return a[3] > b[3] && a[first] > b[first];
}
