/** Energy, stamina or health: a point comes back every `step` seconds until it is full. */
export class Gauge {
  private since: number;

  constructor(
    private readonly now: () => number,
    public max: number,
    readonly step: number,
    private points = max,
  ) {
    this.since = now();
  }

  get value(): number {
    if (this.points >= this.max) this.since = this.now();
    if (this.points > this.max) return this.points;
    const gained = Math.floor((this.now() - this.since) / this.step);
    this.points = Math.min(this.max, this.points + gained);
    this.since = this.points === this.max ? this.now() : this.since + gained * this.step;
    return this.points;
  }

  get isFull(): boolean {
    return this.value >= this.max;
  }

  /** Seconds until the next point; none are due when it is full. */
  get wait(): number {
    return this.isFull ? 0 : this.step - (this.now() - this.since);
  }

  spend(points: number): boolean {
    if (this.value < points) return false;
    this.points -= points;
    return true;
  }

  gain(points: number): void {
    this.points = Math.max(this.value, Math.min(this.max, this.value + points));
  }

  /** What was paid for counts in full, also beyond the maximum. */
  grant(points: number): void {
    this.points = this.value + points;
  }

  /** Takes what is there of these points, and tells how many that were. */
  lose(points: number): number {
    const lost = Math.min(this.value, points);
    this.points -= lost;
    return lost;
  }

  /** More can be held from now on, and the new points are there. */
  grow(points: number): void {
    this.max += points;
    this.gain(points);
  }

  fill(): void {
    this.points = Math.max(this.value, this.max);
  }
}
