/** A number, which may arrive as a text. `ui/numbers.ts` reads it. */
export type Count = number | string;

/** Yes or no in one of the server's ways. `ui/outcome.ts` reads it. */
export type Flag = boolean | number | string;

/** Plain text: the page shows each character as it stands. */
export type PlainText = string;

/** Text with markup. What players have written is escaped in it. */
export type MarkupText = string;

/** One of these numbers, which may arrive as a text. */
export type Code<Meaning extends number> = Meaning | `${Meaning}`;

/** One of these words, or any other: what that comes to stands beside it. */
export type Known<Word extends string> = Word | (string & Record<never, never>);

/** How a server says "none", if it doesn't leave the field out. */
export type None = null | false | '' | [];

/** One thing, or none. `plugins/given.ts` reads it. */
export type Maybe<Thing> = Thing | None;

/** In their order, or by their keys. `plugins/given.ts` reads it, and `rows` draws it as it comes. */
export type List<Thing> = Thing[] | Record<string, Thing> | None;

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

type Without<Fields> = { [Name in keyof Fields]?: undefined };

/** The same where a success brings all of `Done`, and a refusal none of it but perhaps its own fields. */
export type Result<Done, Refused = unknown> =
  | (Txn & { txn: true } & Done & Without<Omit<Refused, keyof Done>>)
  | (Txn & { txn: false } & Refused & Without<Omit<Done, keyof Refused>>);

/** One of two records. What only the other has can be asked for, too. */
export type Either<One, Other> =
  (One & Without<Omit<Other, keyof One>>) | (Other & Without<Omit<One, keyof Other>>);
