/** A row of a table of taps: `'click #bb_buy'`. */
const TAP = /(['`])((?:click|submit|change|input|focus|blur|focusin|keydown|mousedown) [^'`\n]*)\1/g;
/** An element by its id: `rows('traps_list', ...)`, `typed('trap_name')`. */
const PLACE =
  /(?<![.\w])(?:rows|draw|drawFirst|drawLast|clocks|byId|show|hide|toggle|removeById|setText|setFittedText|type|typed)\(\s*'([\w-]+)'/g;
/** What a control says of itself: `button.dataset.id`. */
const DATA = /\bdataset\.(\w+)/g;
const DATA_GIVEN = /\bdata-([\w-]+)|\bdataset\.(\w+) (?:\?\?)?= /g;
const SELECTED = /[#.]([\w*-]+)/g;
const ATTRIBUTE = /\b(?:id|class)=\\?"([^"]*)"/g;
const QUOTED = /(['`])((?:(?!\1).)*)\1/g;
const SECTION = /\{\{[#^/][^}]*\}\}/g;
/** Names are put together of words, as in `bb_*`. The `*s` of "5s" is none. */
const WORD = /(?<![^_-])[a-z\d]+(?![^_-])/i;
const VALUE = /\{\{\{?[^}]*\}\}\}?|\$\{[^}]*\}?/g;

const camel = (name: string): string => name.replace(/-(\w)/g, (_, letter) => letter.toUpperCase());

/**
 * Taps on elements that nothing draws, lists without a place, and data that no control has: the player would tap in vain.
 * An element is known by its id or class in the markup, or by any other text of a script.
 */
export function findDeadTaps(scripts: Map<string, string>, markup: string): string[] {
  const names = new Set<string>();
  const learn = (text: string) => {
    for (const name of text.replace(VALUE, '*').split(/[^\w*-]+/)) names.add(name);
  };
  for (const [, value = ''] of markup.matchAll(ATTRIBUTE)) {
    learn(value.replace(SECTION, ' '));
    learn(value.replace(SECTION, ''));
  }
  for (const code of scripts.values()) {
    for (const [, , text = ''] of code.replace(TAP, '').replace(PLACE, '').matchAll(QUOTED)) learn(text);
  }
  const composed = [...names]
    .filter((name) => name.includes('*') && WORD.test(name))
    .map((name) => new RegExp(`^${name.replaceAll('*', '(.+)')}$`));
  /** A composed name is made of others: `bb_{{key}}` of `'buy'`. */
  const isDrawn = (name: string): boolean =>
    name.includes('*') ||
    names.has(name) ||
    composed.some((like) =>
      like
        .exec(name)
        ?.slice(1)
        .every((part) => names.has(part)),
    );

  const given = new Set(
    [...[markup, ...scripts.values()].join('\n').matchAll(DATA_GIVEN)].map(
      ([, written, set]) => set ?? camel(written!),
    ),
  );

  return [...scripts].flatMap(([file, code]) => [
    ...[...code.matchAll(TAP)]
      .filter(([, , tap = '']) =>
        [...tap.replace(VALUE, '*').matchAll(SELECTED)].some(([, name]) => !isDrawn(name!)),
      )
      .map(([, , tap]) => `${file}: nothing to ${tap}`),
    ...[...code.matchAll(PLACE)]
      .filter(([, place]) => !isDrawn(place!))
      .map(([, place]) => `${file}: no element ${place}`),
    ...[...code.matchAll(DATA)]
      .filter(([, name]) => !given.has(name!))
      .map(([read]) => `${file}: nobody sets ${read}`),
  ]);
}
