import { createPublicKey, type KeyObject, sign } from 'node:crypto';
import {
  contentFiles,
  contentFolders,
  digest,
  type ReleaseName,
  releaseListFile,
  releasePath,
  signedBytes,
} from '../src/framework/release_list';

/**
 * The files of one release by their path in its folder; the signed list comes last, as it announces the others.
 * `read` gives a file of the built folder.
 */
export async function layOutRelease(
  read: (path: string) => Promise<string>,
  release: ReleaseName,
  key: KeyObject,
): Promise<Map<string, string>> {
  const laidOut = new Map<string, string>();
  const files: Record<string, string> = {};
  for (const file of contentFiles) {
    const text = await read(`${contentFolders[file.key]}/${file.name}`);
    const content = file.name === 'all.min.js' ? nameRelease(text, release.version) : text;
    laidOut.set(releasePath(file), content);
    files[releasePath(file)] = await digest(new TextEncoder().encode(content));
  }
  const list = { ...release, files };
  const signature = sign('sha256', signedBytes(list), { key, dsaEncoding: 'ieee-p1363' }).toString('base64');
  return laidOut.set(releaseListFile, JSON.stringify({ ...list, signature }, null, 2));
}

/** What phones verify releases with: the setting `release_key` of the deployment. */
export const publicHalf = (key: KeyObject): string =>
  createPublicKey(key).export({ type: 'spki', format: 'der' }).toString('base64');

/** A released script must know its own version, or phones would fetch it again and again. */
function nameRelease(script: string, version: string): string {
  const parts = script.split(/(?<=\bversion:)"\d+(?:\.\d+){3}"/);
  if (parts.length !== 2) throw new Error('The app script names no version, or more than one');
  return parts.join(JSON.stringify(version));
}
