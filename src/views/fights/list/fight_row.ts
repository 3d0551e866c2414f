/** Somebody to fight, as the lists show them. */
export interface FightRow {
  u_id: string | number;
  name: string;
  lvl: number | string;
  online?: boolean;
  /** Health in percent. */
  hp_prog?: number;
  /** The size of their squad. */
  ally?: number | string;
  /** They can be attacked now. */
  act?: boolean;
  dead?: boolean;
  battle?: boolean;

  hitlist?: boolean;
  hitlist_paid_by?: string;
  hitlist_amt?: string;
  hl_code?: string;

  rival?: boolean;
  /** Folded. */
  hide?: boolean;
  atk_hist?: string;
  atk_time?: string;
}
