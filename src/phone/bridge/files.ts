import type { Phone, PhoneFile } from '../types';
import { type Done, type Fail, plugin } from './plugin';

/** Plug-in: cordova-plugin-file. Its entries follow the browsers' old file system interface. */

interface Entry extends PhoneFile {
  isDirectory: boolean;
  moveTo(folder: Folder, name: string, done: Done, fail: Fail): void;
  copyTo(folder: Folder, name: string, done: Done, fail: Fail): void;
  remove(done: Done<void>, fail: Fail): void;
}

interface Folder extends Entry {
  createReader(): { readEntries(done: Done<Entry[]>, fail: Fail): void };
  getFile(name: string, options: { create: boolean }, done: Done<TextFile>, fail: Fail): void;
  getDirectory(name: string, options: { create: boolean }, done: Done<Folder>, fail: Fail): void;
  removeRecursively(done: Done<void>, fail: Fail): void;
}

interface TextFile extends Entry {
  file(done: Done<File>, fail: Fail): void;
  createWriter(done: Done<Writer>, fail: Fail): void;
}

interface Writer {
  error: unknown;
  onwriteend: () => void;
  onerror: () => void;
  truncate(length: number): void;
  write(data: Blob): void;
}

interface System {
  requestFileSystem(type: number, size: number, done: Done, fail: Fail): void;
  resolveLocalFileSystemURL(path: string, done: Done<Entry>, fail: Fail): void;
}

const PERSISTENT = 1;
const NOT_FOUND = 1;

export function files(): Phone['files'] {
  const roots = plugin<{ applicationDirectory: string; dataDirectory: string }>('cordova.file');
  return (
    roots && {
      applicationDirectory: roots.applicationDirectory,
      dataDirectory: roots.dataDirectory,
      async open(room = 0) {
        await new Promise((done, fail) => system().requestFileSystem(PERSISTENT, room, done, fail));
      },
      async list(path) {
        const reader = (await find<Folder>(path)).createReader();
        return new Promise((done, fail) => reader.readEntries(done, fail));
      },
      readText,
      write,
      async move(from, to) {
        const [entry, target] = [await find(from), await place(to)];
        await new Promise((done, fail) => entry.moveTo(target.folder, target.name, done, fail));
      },
      async copy(from, to) {
        const [entry, target] = [await find(from), await place(to)];
        await new Promise((done, fail) => entry.copyTo(target.folder, target.name, done, fail));
      },
      async makeDirectory(path) {
        const { folder, name } = await place(path);
        await new Promise((done, fail) => folder.getDirectory(name, { create: true }, done, fail));
      },
      async remove(path) {
        const entry = await find<Folder>(path);
        await new Promise<void>((done, fail) =>
          entry.isDirectory ? entry.removeRecursively(done, fail) : entry.remove(done, fail),
        );
      },
      async exists(path) {
        try {
          await find(path);
          return true;
        } catch (error) {
          if ((error as { code?: number })?.code === NOT_FOUND) return false;
          throw error;
        }
      },
    }
  );
}

const system = () => globalThis as unknown as System;

const find = <E extends Entry = Entry>(path: string): Promise<E> =>
  new Promise((done, fail) => system().resolveLocalFileSystemURL(path, done as Done<Entry>, fail));

/** The folder that an entry stands in, and its name there. */
async function place(path: string): Promise<{ folder: Folder; name: string }> {
  const [, parent = '', name = ''] = /^(.*\/)([^/]+)\/?$/.exec(path) ?? [];
  return { folder: await find<Folder>(parent), name };
}

async function readText(path: string): Promise<string> {
  const entry = await find<TextFile>(path);
  const file = await new Promise<File>((done, fail) => entry.file(done, fail));
  // The plug-in's files are none of the browser's: only the reader that it replaces can read them. It reads in
  // pieces, and would break a letter that lies across two of them, were it asked for text.
  const bytes = await new Promise<ArrayBuffer>((done, fail) => {
    const reader = new FileReader();
    reader.onload = () => done(reader.result as ArrayBuffer);
    reader.onerror = () => fail(reader.error);
    reader.readAsArrayBuffer(file);
  });
  return new TextDecoder().decode(bytes);
}

async function write(path: string, data: Blob): Promise<void> {
  const { folder, name } = await place(path);
  const entry = await new Promise<TextFile>((done, fail) =>
    folder.getFile(name, { create: true }, done, fail),
  );
  const writer = await new Promise<Writer>((done, fail) => entry.createWriter(done, fail));
  // Writing alone would leave the end of a longer file behind it.
  await written(writer, () => writer.truncate(0));
  await written(writer, () => writer.write(data));
}

function written(writer: Writer, act: () => void): Promise<void> {
  return new Promise((done, fail) => {
    writer.onwriteend = done;
    writer.onerror = () => fail(writer.error);
    act();
  });
}
