import { fileURLToPath } from 'node:url';
import { API, type Checker, type Symbol as Member, SymbolFlags, type Type, TypeFlags } from 'typescript/sync';

/**
 * Whether a field that may be left out is, by its way: `load_home_new.faction.requests`. Some servers say "none" by a
 * `false` or a `null` in its place.
 */
export type Leaves = (way: string, field: unknown) => boolean | 'false' | 'null';

/** What the contract says of a field, whichever of its records an answer is. */
interface Field {
  optional: boolean;
  types: Type[];
}

const NOTHING = TypeFlags.Undefined | TypeFlags.Null | TypeFlags.Never;

/** Leaves out of answers what a real server may: the contract's types know it. */
export class Sparing {
  private readonly checker: Checker;
  private readonly contract: Type;
  /** Each question to the compiler goes to a process of its own. */
  private readonly known = new Map<string, Field>();

  constructor(private readonly leaves: Leaves | true) {
    const root = fileURLToPath(new URL('..', import.meta.url));
    const file = `${root}src/contract/index.ts`;
    const { checker, program } = new API({ cwd: root }).createProgram([file], { strict: true }).getProject();
    const name = checker.resolveName('Contract', SymbolFlags.Interface, program.getSourceFile(file));
    this.checker = checker;
    this.contract = checker.getDeclaredTypeOfSymbol(name!);
  }

  answer(action: string, answer: object): object {
    const { types } = this.field(this.field([this.contract], action).types, 'answer');
    return this.spare(answer, types, action) as object;
  }

  /** A copy: answers hold records of the world. */
  private spare(value: unknown, types: Type[], way: string): unknown {
    if (typeof value !== 'object' || value === null) return value;
    if (Array.isArray(value)) return value.map((each) => this.spare(each, this.field(types, '0').types, way));
    const kept = Object.entries(value).flatMap(([name, each]) => {
      const { optional, types: inner } = this.field(types, name);
      const at = `${way}.${name}`;
      const left = optional && (this.leaves === true || this.leaves(at, each));
      if (typeof left === 'string') return [[name, JSON.parse(left)]];
      return left ? [] : [[name, this.spare(each, inner, at)]];
    });
    return Object.fromEntries(kept);
  }

  private field(types: Type[], name: string): Field {
    const key = `${types.map(({ id }) => id)} ${name}`;
    const known = this.known.get(key) ?? this.ask(types, name);
    this.known.set(key, known);
    return known;
  }

  /** A record that has no such field doesn't count, nor one that says so: `field?: undefined`. */
  private ask(types: Type[], name: string): Field {
    const members = types.flatMap((type) => type.getProperty(name) ?? []);
    const told = members
      .map((member) => ({ member, types: this.typesOf(member) }))
      .filter(({ types }) => types.length > 0);
    if (told.length > 0) {
      return {
        optional: told.every(({ member }) => member.flags & SymbolFlags.Optional),
        types: told.flatMap((each) => each.types),
      };
    }
    const entries = types.flatMap((type) => type.getNumberIndexType() ?? type.getStringIndexType() ?? []);
    return { optional: false, types: entries.flatMap(membersOf) };
  }

  private typesOf = (member: Member): Type[] => membersOf(this.checker.getTypeOfSymbol(member));
}

const membersOf = (type: Type): Type[] =>
  (type.isUnionType() ? [...type.getTypes()] : [type]).filter(({ flags }) => !(flags & NOTHING));
