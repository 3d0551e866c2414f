type Lists = Record<string, object>;

type Names<L extends Lists> = { [A in keyof L]: keyof L[A] }[keyof L];

type Joined<L extends Lists> = {
  [Name in Names<L>]: { [A in keyof L]: Name extends keyof L[A] ? L[A][Name] : never }[keyof L];
};

type Twice<L extends Lists> = {
  [A in keyof L]: { [B in keyof L]: A extends B ? never : keyof L[A] & keyof L[B] }[keyof L];
}[keyof L];

type Refusal<Names> = [Names] extends [never] ? unknown : { listed_twice: Names };

/** Joins lists of names. A name that stands in two of them doesn't compile: the last one would win unseen. */
export const joined = <L extends Lists>(lists: L & Refusal<Twice<L>>): Joined<L> =>
  Object.assign({}, ...Object.values(lists));
