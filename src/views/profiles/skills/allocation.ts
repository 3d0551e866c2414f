export const ATTRIBUTES = ['en', 'st', 'hp', 'att', 'def'] as const;
export type Attribute = (typeof ATTRIBUTES)[number];

/** Skill points for a point of an attribute, and how much the attribute then shows more. */
const price = (attribute: Attribute): number => (attribute === 'st' ? 2 : 1);
const worth = (attribute: Attribute): number => (attribute === 'hp' ? 10 : 1);

/** What the player chooses before it is sent. */
export class Allocation {
  private points: Partial<Record<Attribute, number>> = {};

  constructor(public available: number) {}

  canAdd(attribute: Attribute, points: number): boolean {
    return this.available >= points * price(attribute);
  }

  add(attribute: Attribute, points: number): boolean {
    if (!this.canAdd(attribute, points)) return false;
    this.available -= points * price(attribute);
    this.points[attribute] = this.chosen(attribute) + points;
    return true;
  }

  /** How much higher the attribute stands by the choice. */
  gain(attribute: Attribute): number {
    return this.chosen(attribute) * worth(attribute);
  }

  /** What is to be sent, once. */
  take(): Partial<Record<Attribute, number>> | undefined {
    const { points } = this;
    this.points = {};
    return Object.keys(points).length > 0 ? points : undefined;
  }

  private chosen(attribute: Attribute): number {
    return this.points[attribute] ?? 0;
  }
}
