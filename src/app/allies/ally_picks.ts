import type { Ally, Supporter } from '../../contract/squad';
import { framework } from '../../plugins/framework';
import { QorLanguage, type TextOf } from '../../plugins/qor_language';
import { byId, setText, toggle } from '../../ui/dom';
import { html, type Markup } from '../../ui/markup';
import { removeRow, rows } from '../../ui/rows';
import { toast } from '../../ui/toast';

/** The ids of what belongs to the choice on its screen. */
interface Place {
  list: string;
  /** Picks everybody, then nobody. */
  all: string;
  /** Can be tapped once somebody is picked. */
  send: string;
  /** Shows how many are picked. */
  count?: string;
}

const text = (key: TextOf<'invite'>): string => QorLanguage.fetch(`invite.${key}`);

/**
 * A choice of allies, for whatever is sent to many at once. Its rows are drawn here and marked by `toggle`; what the
 * picked ones get is the screen's affair.
 */
export class AllyPicks {
  private picked: string[] = [];
  private unpicks = false;

  constructor(private readonly place: Place) {}

  /** In the order in which they were picked. */
  get ids(): readonly string[] {
    return this.picked;
  }

  /** Nobody in a new list is picked yet. */
  draw(allies: (Ally | Supporter)[], empty: Markup): void {
    const level = text('level');
    rows(this.place.list, allies, (ally) => html('ally_pick_template', { ...ally, level }), { empty });
    toggle(this.place.all, allies.length > 0);
    this.clear();
  }

  toggle(row: HTMLElement): void {
    if (isPicked(row)) this.unpick(row);
    else if (!this.pick(row)) this.tellLimit();
    this.update();
  }

  /** Everybody who is shown, as far as the limit allows; the next time nobody who is shown. */
  toggleAll(): void {
    const shown = this.rows().filter((row) => !row.hidden);
    if (this.unpicks) {
      for (const row of shown) this.unpick(row);
    } else {
      const left = shown.filter((row) => !isPicked(row) && !this.pick(row));
      if (left.length > 0) this.tellLimit();
    }
    this.unpicks = !this.unpicks;
    this.update();
  }

  /** Whoever got something leaves the list. */
  sent(ids: readonly string[]): void {
    for (const row of this.rows()) if (ids.includes(row.dataset.id!)) removeRow(row);
    this.picked = this.picked.filter((id) => !ids.includes(id));
    toggle(this.place.all, this.rows().length > 0);
    this.update();
  }

  private clear(): void {
    for (const row of this.rows()) row.ariaChecked = 'false';
    this.picked = [];
    this.update();
  }

  private get limit(): number {
    return framework.config<number>('friend_invite_limit') || 50;
  }

  private pick(row: HTMLElement): boolean {
    if (this.picked.length >= this.limit) return false;
    row.ariaChecked = 'true';
    this.picked.push(row.dataset.id!);
    return true;
  }

  private unpick(row: HTMLElement): void {
    row.ariaChecked = 'false';
    this.picked = this.picked.filter((id) => id !== row.dataset.id);
  }

  private rows(): HTMLElement[] {
    return [...(byId(this.place.list)?.querySelectorAll<HTMLElement>('.ally-pick') ?? [])];
  }

  private tellLimit(): void {
    toast.failure(text('friend_limit'));
  }

  private update(): void {
    const { all, send, count } = this.place;
    // Where nobody is picked, there is nobody to unpick.
    if (this.picked.length === 0) this.unpicks = false;
    const label = byId(all)?.firstElementChild;
    if (label) label.textContent = text(this.unpicks ? 'deselect_all' : 'select_all');
    byId(send)?.toggleAttribute('disabled', this.picked.length === 0);
    if (count) setText(count, `${this.picked.length}/${this.limit}`);
  }
}

const isPicked = (row: HTMLElement): boolean => row.ariaChecked === 'true';
