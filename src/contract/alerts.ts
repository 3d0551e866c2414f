export type AlertsActions = Record<never, never>;
