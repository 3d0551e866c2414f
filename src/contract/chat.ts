export type ChatActions = Record<never, never>;
