import { phone } from '../phone';
import type { Framework } from './types';

export class Connection {
  constructor(private readonly framework: Framework) {}

  /** The phone and the web view each miss connections that the other sees. */
  isConnected(): boolean {
    const type = phone.network?.type() ?? 'none';
    return type !== 'none' || navigator.onLine;
  }

  /** Waits for a connection, for as long as it takes. */
  async qCheckConnection(): Promise<true> {
    const { framework } = this;
    if (framework.config('framework.allow_offline') || framework.isConnected()) return true;
    await pause();
    if (!framework.isConnected()) {
      framework.setActivityIndicator(
        'No Connection Detected',
        'An internet connection is required, please check your settings.',
      );
    }
    while (!framework.isConnected()) await pause();
    return true;
  }
}

const pause = () => new Promise((resolve) => setTimeout(resolve, 250));
