import type { ChatMode } from './mode';
import { room } from './room/room';

/** Everything that the chat's frame can show, by name. */
export const modes = { room };

export type ModeName = keyof typeof modes;
export type DataOf<Name extends ModeName> = (typeof modes)[Name] extends ChatMode<infer Data> ? Data : never;
