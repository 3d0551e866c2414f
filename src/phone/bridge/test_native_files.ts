import type { Native } from './test_shell';

const NOT_FOUND = 1;
const DATA = 'file:///data/';

interface Bytes {
  CDVType?: string;
  data: string;
}

/** The native half of the file plug-in, in memory. Folders end in "/"; `content` is what lies in the data folder. */
export function nativeFiles(content: Map<string, Buffer>): Native {
  /** Scripts name an entry by its place on the disk or by an address of their own. */
  const pathOf = (address: string) =>
    address
      .replace(DATA, '')
      .replace(/^(https:\/\/localhost\/__cdvfile_files__|cdvfile:\/\/localhost\/files)\//, '');

  const entry = (path: string) => {
    const isDirectory = path === '' || path.endsWith('/');
    const name = path.split('/').filter(Boolean).pop() ?? '';
    return {
      isDirectory,
      isFile: !isDirectory,
      name,
      fullPath: `/${path}`,
      filesystemName: 'files',
      nativeURL: DATA + path,
    };
  };

  const find = (address: string) => {
    const path = pathOf(address);
    const found = [path, `${path}/`].find((known) => known === '' || content.has(known));
    if (found === undefined) throw NOT_FOUND;
    return found;
  };

  const make = (folder: string, name: string, bytes: Buffer = Buffer.alloc(0)) => {
    content.set(pathOf(folder) + name, bytes);
    return entry(pathOf(folder) + name);
  };

  const remove = (address: string) => {
    const path = find(address);
    const isBelow = (entry: string) => path.endsWith('/') && entry.startsWith(path);
    for (const known of [...content.keys()]) if (known === path || isBelow(known)) content.delete(known);
    return null;
  };

  const copyTo = (from: string, folder: string, name: string) => make(folder, name, content.get(find(from)));

  return {
    'File.requestAllPaths': () => ({ applicationDirectory: 'file:///app/', dataDirectory: DATA }),
    'File.requestAllFileSystems': () => [{ ...entry(''), filesystemName: 'files' }],
    'File.requestFileSystem': () => ({ name: 'files', root: entry('') }),
    'File.resolveLocalFileSystemURI': (address: string) => entry(find(address)),
    'File.readEntries': (address: string) => {
      const folder = find(address);
      return [...content.keys()]
        .filter((path) => path.startsWith(folder) && /^[^/]+\/?$/.test(path.slice(folder.length)))
        .map(entry);
    },
    'File.getFile': (folder: string, name: string) => make(folder, name, content.get(pathOf(folder) + name)),
    'File.getDirectory': (folder: string, name: string) => make(folder, `${name}/`),
    'File.getFileMetadata': (address: string) => {
      const path = find(address);
      return { name: path, type: '', lastModifiedDate: 0, size: content.get(path)!.length };
    },
    'File.readAsText': (address: string, _encoding: string, start: number, end: number) =>
      content.get(find(address))!.subarray(start, end).toString(),
    'File.readAsArrayBuffer': (address: string, start: number, end: number) =>
      Uint8Array.from(content.get(find(address))!.subarray(start, end)).buffer,
    'File.truncate': (address: string, size: number) => {
      content.set(find(address), content.get(find(address))!.subarray(0, size));
      return size;
    },
    'File.write': (address: string, data: Bytes | string, position: number) => {
      const bytes = Buffer.from(typeof data === 'string' ? data : data.data, 'base64');
      const before = content.get(find(address))!;
      content.set(
        find(address),
        Buffer.concat([before.subarray(0, position), bytes, before.subarray(position + bytes.length)]),
      );
      return bytes.length;
    },
    'File.copyTo': copyTo,
    'File.moveTo': (from: string, folder: string, name: string) => {
      const moved = copyTo(from, folder, name);
      remove(from);
      return moved;
    },
    'File.remove': remove,
    'File.removeRecursively': remove,
  };
}
