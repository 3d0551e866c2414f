import type { ContentKind } from './types';

export interface ContentFile {
  name: string;
  key: ContentKind;
}

export const contentFolders: Record<ContentKind, string> = {
  js: 'scripts',
  css: 'styles',
  html: 'templates',
  lang: 'language',
};

/** What a release replaces, in the order in which it is fetched. */
export const contentFiles: readonly ContentFile[] = [
  { name: 'framework.js', key: 'js' },
  { name: 'all.min.html', key: 'html' },
  { name: 'all.min.js', key: 'js' },
  { name: 'all.min.css', key: 'css' },
  { name: 'en.json', key: 'lang' },
];

/** Which release this is: the folder it stands in on the content server. */
export interface ReleaseName {
  target: string;
  env: string;
  version: string;
}

/** The list that a release is published with: its name, the SHA-256 of each file, and the maker's signature. */
interface ReleaseList extends ReleaseName {
  files: Record<string, string>;
  signature: string;
}

const numbersOf = (version: string): number[] =>
  [0, 1, 2, 3].map((place) => Number.parseInt(version.split('.')[place] ?? '', 10) || 0);

/** The last number tells what is news; the others only guard against a release of an earlier line. */
export function isNewer(offered: string, running: string): boolean {
  const [a, b] = [numbersOf(offered), numbersOf(running)];
  const first = a.findIndex((number, place) => number !== b[place]);
  return a[3]! > b[3]! && a[first]! > b[first]!;
}

export const releaseListFile = 'release.json';

export const releaseFolder = ({ target, env, version }: ReleaseName): string => `${target}/${env}/${version}`;

export const releasePath = ({ key, name }: ContentFile): string => `${key}/${name}`;

/** The bytes under the signature. They hold the release's name, so that no list passes for another release's. */
export function signedBytes({
  target,
  env,
  version,
  files,
}: Omit<ReleaseList, 'signature'>): Uint8Array<ArrayBuffer> {
  const digests = contentFiles.map((file) => files[releasePath(file)]);
  return new TextEncoder().encode(JSON.stringify([target, env, version, ...digests]));
}

export async function digest(bytes: BufferSource): Promise<string> {
  const hash = new Uint8Array(await crypto.subtle.digest('SHA-256', bytes));
  return Array.from(hash, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** The digests of exactly this release, or a refusal. `publicKey` is an ECDSA P-256 key, SPKI in base64. */
export async function readReleaseList(
  text: string,
  release: ReleaseName,
  publicKey: string,
): Promise<Record<string, string>> {
  const list: ReleaseList = { ...JSON.parse(text), ...release };
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey('spki', fromBase64(publicKey), algorithm, false, ['verify']);
  const signed = await crypto.subtle.verify(algorithm, key, fromBase64(list.signature), signedBytes(list));
  if (!signed) throw new Error(`release_not_signed ${releaseFolder(release)}`);
  return list.files;
}

const fromBase64 = (text: string) => Uint8Array.from(atob(text), (char) => char.charCodeAt(0));
