import type { LogService } from '../types';

/** Reports a provider's failure on its way to the caller. */
export async function reported<T>(framework: LogService, step: string, call: Promise<T>): Promise<T> {
  try {
    return await call;
  } catch (error) {
    framework.err(`Auth :: ${step}`, error);
    throw error;
  }
}
