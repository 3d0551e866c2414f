import type { Indicator } from './asset_manager';
import { FileSystem } from './file_system';
import type { Framework } from './types';

export class RemoteUpdater {
  private readonly files: FileSystem;

  constructor(private readonly framework: Framework) {
    this.files = new FileSystem(framework);
  }

  async qUpdate(_indicator?: Indicator): Promise<true> {
    this.framework.log('RemoteUpdater :: System already up to date!');
    await this.files.qInitFileSystem();
    return true;
  }
}
