import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { draw, type Markup } from '../../../ui/markup';
import type { BaseWars } from './base_wars';
import type { AnyWarMode } from './mode';

/** Variables with what all templates of a mode get: its key, its texts, and those that all modes share. */
export const withTexts = <V extends object>(key: AnyWarMode['key'], variables: V) =>
  QorLanguage.extend(['wars', key], { ...variables, key });

/** A part of a mode's screen: it draws into its place, and answers the taps there until another part takes it. */
export abstract class WarRegion extends QorView {
  /** The place's name: `header` is `battle_arena_header_container`. */
  protected abstract readonly place: string;

  constructor(protected readonly war: BaseWars) {
    super();
  }

  protected get placeId(): string {
    return `${this.war.mode.key}_${this.place}_container`;
  }

  protected texts<V extends object>(variables: V) {
    return withTexts(this.war.mode.key, variables);
  }

  protected fill(contents: Markup): void {
    draw(this.placeId, contents);
    this.take();
  }

  /** Answers the taps of its place from now on. */
  protected take(): void {
    const place = byId(this.placeId);
    if (this.el !== place) this.setElement(place);
  }
}
