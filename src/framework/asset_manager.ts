import type { FileSystem } from './file_system';
import type { ContentKind, Framework } from './types';

/** The loading panel: a title and a detail; a false title keeps the line that stands there. */
export type Indicator = Framework['setActivityIndicator'];

const LINK_TIMEOUT = 5000;
/** How often a full phone is asked whether it has room by now. */
const ROOM_INTERVAL = 2000;

const linked: readonly { kind: ContentKind; name: string }[] = [
  { kind: 'js', name: 'all.min.js' },
  { kind: 'css', name: 'all.min.css' },
  { kind: 'html', name: 'all.min.html' },
];

/** Puts the data folder's content into the page, and rebuilds that folder from the shipped copy when it must. */
export class AssetManager {
  constructor(
    private readonly framework: Framework,
    private readonly files: FileSystem,
  ) {}

  async qLinkAssetFiles(indicator?: Indicator): Promise<true> {
    this.framework.log('AssetManager :: qLinkAssetFiles');
    if (this.framework.currentTarget() === 'web') {
      fillTemplates(await fetchTemplates());
      return true;
    }
    if (this.framework.config('framework.build_updated') || this.framework.config('framework.local_only')) {
      this.framework.log('AssetManager :: qLinkAssetFiles - build updated deleting local image cache');
      this.framework.deleteItem('_local_images');
    } else {
      // The framework that runs now may itself be half of an update: only the loader can start the shipped one.
      if (await this.files.qIsContentBroken()) throw 'content_change_interrupted';
      if (await this.link(indicator).catch(() => false)) return true;
    }
    await this.rebuildWithRoom(indicator);
    return this.link(indicator);
  }

  /** On a full phone it waits until the player has made room. */
  private async rebuildWithRoom(indicator?: Indicator): Promise<void> {
    try {
      await this.rebuild();
    } catch (reason) {
      if (!(await this.files.qIsFull())) throw reason;
      indicator?.('No Space Left', 'Your device is full. Free some space, and the game will start.');
      await new Promise((resolve) => setTimeout(resolve, ROOM_INTERVAL));
      await this.rebuildWithRoom(indicator);
      indicator?.('Initializing, please wait...');
    }
  }

  private rebuild(): Promise<void> {
    return this.files.qChangeContent(async () => {
      await this.files.qDeleteAssetDirectories();
      this.framework.log('AssetManager :: Deleted asset directories');
      await this.files.qCreateAssetDirectories();
      this.framework.log('AssetManager :: Created asset directories');
      await this.files.qCopyAssetDirectories();
    });
  }

  private async link(indicator?: Indicator): Promise<true> {
    const show = (percent: number) => indicator?.(false, `${percent}% Complete`);
    try {
      for (const [index, { kind, name }] of linked.entries()) {
        show(index * 30);
        const entries = await this.files.qFetchLocalAssetPaths(kind);
        show(index * 30 + 15);
        this.framework.log(`AssetManager :: Creating asset tags for ${kind}`);
        for (const entry of entries) {
          if (entry.name === name) await this.linkFile(kind, name, entry.toURL());
          else this.framework.log(`AssetManager :: Skipping File ${entry.name}`);
        }
      }
      show(100);
      return true;
    } catch (reason) {
      this.framework.warn(`AssetManager :: qLinkTypedAssetFiles failed with error ${reason}`);
      throw reason;
    }
  }

  private async linkFile(kind: ContentKind, name: string, address: string): Promise<void> {
    if (kind === 'js') return load(Object.assign(document.createElement('script'), { src: address }));
    if (kind === 'css') {
      return load(Object.assign(document.createElement('link'), { rel: 'stylesheet', href: address }));
    }
    try {
      const markup = await this.files.qReadFile('html', name);
      // A battery that died may have left half of it, with which no start ever draws a screen.
      if (!markup.trimEnd().endsWith('</script>')) throw 'templates_torn';
      fillTemplates(markup);
    } catch (reason) {
      this.framework.warn(`AssetManager :: qReadFile failed to read file ${name} with error: ${reason}`);
      throw reason;
    }
  }
}

/** Some web views report neither outcome; the file counts as loaded then. */
function load(element: HTMLElement): Promise<void> {
  return new Promise((resolve, reject) => {
    element.onload = () => resolve();
    element.onerror = () => reject(`unable to load ${element.outerHTML}`);
    setTimeout(resolve, LINK_TIMEOUT);
    document.getElementById('linked_code_container')?.replaceChildren(element);
  });
}

function fillTemplates(markup: string): void {
  const container = document.getElementById('template_container');
  if (container) container.innerHTML = markup;
}

async function fetchTemplates(): Promise<string> {
  const response = await fetch('templates/all.min.html');
  if (!response.ok) throw response.statusText;
  return response.text();
}
