/** What a table holds under a name from outside. All objects know `constructor`: it's in none of them. */
export const own = <Table extends object>(
  table: Table,
  name: PropertyKey | undefined,
): Table[keyof Table] | undefined =>
  name !== undefined && Object.hasOwn(table, name) ? table[name as keyof Table] : undefined;
