export type SquadActions = Record<never, never>;
