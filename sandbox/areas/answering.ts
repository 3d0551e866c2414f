import type { Action, AnswerTo } from '../../src/contract';

type IsAny<Type> = 0 extends 1 & Type ? true : false;
type FieldOf<Known> = Known extends object ? keyof Known : never;
type ValueOf<Known, Name> = Known extends object ? (Name extends keyof Known ? Known[Name] : never) : never;
type EntryOf<Known> = Known extends readonly (infer Entry)[] ? Entry : never;

/** A field that only other answers have comes back as undefined, and is never sent. */
type Sent<Given> = Plain<
  keyof { [Name in keyof Given as [Given[Name]] extends [undefined] ? never : Name]: true }
>;

/** To the compiler, what goes by any text goes by any number as well. */
type Plain<Names> = string extends Names ? Exclude<Names, number> : Names;

/** The ways to the fields that the contract doesn't know, and to records whose type is too loose to tell. */
type Wrong<Given, Known, Way extends string> = unknown extends Known
  ? never
  : IsAny<Given> extends true
    ? { too_loose: Way }
    : Given extends readonly (infer Entry)[]
      ? Wrong<Entry, EntryOf<Known>, Way>
      : Given extends object
        ? { [Name in Sent<Given>]-?: WrongField<Given[Name], Known, Name, Way> }[Sent<Given>]
        : never;

type WrongField<Given, Known, Name, Way extends string> =
  Name extends FieldOf<Known>
    ? Wrong<Given, ValueOf<Known, Name>, `${Way}.${Name & string}`>
    : Name extends string
      ? string extends Name
        ? { too_loose: Way }
        : { misspelt: `${Way}.${Name}` }
      : { too_loose: Way };

type Checked<Table> = {
  [Name in keyof Table]: Name extends Action
    ? Table[Name] extends (ask: never) => infer Given
      ? [Wrong<Given, AnswerTo<Name>, Name>] extends [never]
        ? unknown
        : Wrong<Given, AnswerTo<Name>, Name>
      : unknown
    : { not_in_the_contract: Name };
};

/**
 * Holds a table of actions against the contract: `answering<PlayerAsk>()({ load_land: ... })`. By itself TypeScript
 * lets a function return more fields than it promises.
 */
export const answering =
  <Asked>() =>
  <Table extends { [Name in Action]?: (ask: Asked) => AnswerTo<Name> | null }>(
    table: Table & Checked<Table>,
  ): Table =>
    table;
