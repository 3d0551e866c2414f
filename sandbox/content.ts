import { AppConfig } from '../src/app/config/app_config';

/** Releases for phones that renew their content over the air. */
export interface ContentServer {
  /** The public half of the key that signs the releases; the served configuration carries it. */
  releaseKey: string;
  /** The newest content version. */
  current(target: string): string;
  /** A file of a release by its path, such as `ios/prod/3.17.0.1/js/framework.js`. */
  read(path: string): Promise<Uint8Array | string | undefined>;
}

/** `dir` is the built folder that a release is made of. */
export async function openContent(_dir: string): Promise<ContentServer> {
  return { releaseKey: '', current: () => AppConfig.version, read: async () => undefined };
}
