export type ProfilesActions = Record<never, never>;
