import type { Framework } from '../framework/types';

const KEY = '_local_images';

/** Finds the copy of an image that ships with the app, else its address on the content server. */
export class QorImageManager {
  framework!: Framework;
  /** Addresses by file name. */
  private shipped: Record<string, string> = {};
  /** Paths by key; the game's configuration comes after the modules. */
  private paths?: Record<string, string>;

  async qInit(framework: Framework): Promise<true> {
    this.framework = framework;
    if (framework.currentTarget() === 'web') return true;
    const known = framework.getObject<Record<string, string>>(KEY) || {};
    this.shipped = Object.keys(known).length > 0 ? known : await this.listShippedImages();
    return true;
  }

  /** Takes a key of `config_images`, or the name of a shipped file. */
  getImagePath(key: string): string {
    if (this.shipped[key]) return this.shipped[key];
    this.paths ??= this.framework.config<Record<string, string>>('config_images') || undefined;
    const path = this.paths?.[key];
    if (!path) return '';
    return (
      this.shipped[this.getFilenameFromUrl(path)] ?? `${this.framework.config('framework.cdn_url')}${path}`
    );
  }

  getImagePathFromUrl(url: string): string {
    return this.shipped[this.getFilenameFromUrl(url)] ?? url;
  }

  /** Style values bring their addresses in quotes. */
  getFilenameFromUrl(url: string): string {
    return url.replace(/['"]/g, '').split('/').pop() ?? '';
  }

  private async listShippedImages(): Promise<Record<string, string>> {
    const { framework } = this;
    const folder = framework.config<string>('framework.local_img_dir') || '';
    const files = await framework.qReadDirectory(framework.getApplicationRootPath(folder));
    // On iOS the page can't load files by their place on the disk. It finds them beside itself.
    const besidePage = framework.currentTarget() === 'ios';
    const place = (name: string) => new URL(`${folder}/${name}`, location.href).href;
    const shipped = Object.fromEntries(
      files
        .filter((file) => file.isFile)
        .map((file) => [file.name, besidePage ? place(file.name) : file.toURL()]),
    );
    framework.writeObject(KEY, shipped);
    return shipped;
  }
}
