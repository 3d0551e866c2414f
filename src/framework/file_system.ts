import type { ContentKind, FileEntry, FileService, Framework } from './types';

export class FileSystem implements FileService {
  constructor(private readonly framework: Framework) {}

  async qInitFileSystem(): Promise<true> {
    this.framework.log('FileSystem :: qInitFileSystem');
    return true;
  }

  getApplicationRootPath(_folder?: string): string {
    return '';
  }

  async qReadFile(_kind: ContentKind, _name: string): Promise<string> {
    throw false;
  }

  async qReadDirectory(_path: string): Promise<FileEntry[]> {
    return [];
  }
}
