export type ShopActions = Record<never, never>;
