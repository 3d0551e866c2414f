/** The games of the family that have a row, from the top. */
const GAMES = ['Ostrel', 'Brannik', 'Quorra'] as const;

/** Those that the configuration knows by name and has a store link for. */
export function linkedGames(names: Record<string, string>, links: Record<string, string>) {
  const ids = Object.keys(links);
  return GAMES.flatMap((name) => {
    const id = ids.find((key) => names[key] === name);
    return id ? [{ id, key: name.toLowerCase() as Lowercase<typeof name> }] : [];
  });
}
