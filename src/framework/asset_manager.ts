import { FileSystem } from './file_system';
import type { Framework } from './types';

/** The loading panel: a title and a detail; a false title keeps the line that stands there. */
export type Indicator = Framework['setActivityIndicator'];

export class AssetManager {
  private readonly files: FileSystem;

  constructor(private readonly framework: Framework) {
    this.files = new FileSystem(framework);
  }

  async qLinkAssetFiles(_indicator?: Indicator): Promise<true> {
    this.framework.log('AssetManager :: qLinkAssetFiles');
    await this.files.qInitFileSystem();
    return true;
  }
}
