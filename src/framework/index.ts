/*
 * Loading this module creates one framework and makes it reachable as a global.
 */
import { createFramework } from './facade';

export { createFramework };

globalThis.framework = createFramework();
