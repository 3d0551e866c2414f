import deployment from '../src/app/config/deployment.json';

/**
 * What the page may load and whom it may call. Scripts run neither inline nor from text.
 * On a phone, updated content comes from the data folder under the shell's own schemes.
 */
export function contentPolicy(): string {
  return JSON.stringify(deployment);
}
