import type { Callback } from '../../../framework/types';
import { QorView } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { closeLayer, closeOnBack, openLayer } from '../../../ui/layers';
import { drawFirst, type Markup } from '../../../ui/markup';

/** Who hears of a choice: a deferred call, else a function. */
export interface ChoiceListener<Choice> {
  callback?: (choice: Choice) => unknown;
  callback_obj?: Callback;
}

/** Where a key leads in a list of so many options. */
const STEPS: Record<string, (at: number, count: number) => number> = {
  ArrowDown: (at, count) => (at + 1) % count,
  ArrowUp: (at, count) => (at - 1 + count) % count,
  Home: () => 0,
  End: (_at, count) => count - 1,
};

/** A bar on a screen, whose buttons open a list of options over the page. */
export abstract class DropDown<Choice> extends QorView {
  /** The ids of the bar and of the layer that holds the open list. */
  protected abstract readonly bar: string;
  protected abstract readonly layer: string;

  /** The id of the element that the bar stands in. */
  protected place = '';
  protected listener: ChoiceListener<Choice> = {};
  /** The button whose list is open. */
  protected opener?: HTMLElement;

  /** Takes the bar off its screen, before that sets up another. */
  destroy_view(): void {
    this.close();
    this.inPlace(this.bar)?.remove();
    this.setElement(null);
  }

  close(): void {
    const { opener } = this;
    this.opener = undefined;
    closeLayer(this.layer);
    this.setElement(byId(this.place));
    opener?.setAttribute('aria-expanded', 'false');
    opener?.focus();
  }

  /** Arrows walk through the options; Escape and Tab leave the choice as it was. */
  moveByKey({ key }: KeyboardEvent): false | undefined {
    const options = this.optionElements();
    const step = STEPS[key];
    if (step) options[step(options.indexOf(document.activeElement as HTMLElement), options.length)]?.focus();
    else if (key === 'Escape' || key === 'Tab') this.close();
    else return undefined;
    return false;
  }

  /** By its id. The page beneath may have a bar, too. */
  protected inPlace(id: string): Element | null | undefined {
    return byId(this.place)?.querySelector(`#${id}`);
  }

  protected drawBar(markup: Markup): void {
    // A list left open by the screen before would lie over this one for good.
    if (this.opener) this.close();
    drawFirst(this.place, markup);
    this.setElement(byId(this.place));
  }

  /** Over the page, or within a layer that has the bar. */
  protected openList(opener: HTMLElement, list: Markup, within?: HTMLElement): void {
    const close = () => this.close();
    if (within) {
      drawFirst(within, list);
      closeOnBack(byId(this.layer), close);
    } else openLayer(list, { leaves: 'page', close, over: () => this.opener && close() });
    this.setElement(byId(this.layer));
    this.opener = opener;
    opener.setAttribute('aria-expanded', 'true');
    const options = this.optionElements();
    (options.find((option) => option.matches('[aria-selected=true]')) ?? options[0])?.focus();
  }

  protected report(choice: Choice): void {
    const { callback_obj, callback: tell } = this.listener;
    if (callback_obj) callback_obj.execute([choice]);
    else tell?.(choice);
  }

  private optionElements(): HTMLElement[] {
    return [...(byId(this.layer)?.querySelectorAll<HTMLElement>('[role=option]') ?? [])];
  }
}
