/** A number, which may arrive as a text. `ui/numbers.ts` reads it. */
export type Count = number | string;

/** Yes or no in one of the server's ways. `ui/outcome.ts` reads it. */
export type Flag = boolean | number | string;

/** Plain text: the page shows each character as it stands. */
export type PlainText = string;

/** Text with markup. What players have written is escaped in it. */
export type MarkupText = string;

/** Seconds since the epoch, by the game server's clock. */
export type Moment = Count;

/** How many seconds are left from the moment of the answer. */
export type SecondsLeft = Count;

/** Nobody reads what comes back. */
export type Nothing = Record<never, never>;

/** How an action went, in the server's own words. */
export interface Txn {
  txn: boolean;
  msg?: MarkupText;
}

type None<Fields> = { [Name in keyof Fields]?: undefined };

/** The same where a success brings all of `Done`, and a refusal none of it but perhaps its own fields. */
export type Result<Done, Refused = unknown> =
  | (Txn & { txn: true } & Done & None<Omit<Refused, keyof Done>>)
  | (Txn & { txn: false } & Refused & None<Omit<Done, keyof Refused>>);

/** One of two records. What only the other has can be asked for, too. */
export type Either<One, Other> =
  (One & None<Omit<Other, keyof One>>) | (Other & None<Omit<One, keyof Other>>);
