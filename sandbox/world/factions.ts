export interface Faction {
  id: number;
  tag: string;
  name: string;
  /** The task that the members share, with its count so far. */
  quest: { title: string; tag: string; unit: string; done: number; goal: number };
}

export const foundFactions = (): Faction[] => [
  {
    id: 88,
    tag: 'NW',
    name: 'Ninth Wardens',
    quest: { title: 'Hold the Causeway', tag: 'QUEST', unit: 'Outbreaks', done: 132, goal: 200 },
  },
];
