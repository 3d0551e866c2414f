export type ShellActions = Record<never, never>;
