/** In milliseconds. */
const TAKES = 400;

const FIGURE = /\d[\d,]*/;

/**
 * Lets the figures of texts run up to their value, for a moment that deserves it. Whoever has taps waits for nothing:
 * the texts are there at once, and end as they were written. For players who want no motion, don't call it.
 */
export function countUp(elements: Iterable<Element>): void {
  const figures = [...elements].flatMap((element) =>
    [...element.childNodes].flatMap((node) => {
      const written = node instanceof Text && FIGURE.exec(node.data)?.[0];
      return written ? [{ node, text: node.data, written }] : [];
    }),
  );
  let began: number | undefined;
  const step = (now: number): void => {
    began ??= now;
    const done = Math.min(1, (now - began) / TAKES);
    const share = 1 - (1 - done) ** 3;
    for (const { node, text, written } of figures) {
      node.data = done < 1 ? roomFor(written, share) + text.replace(FIGURE, partOf(written, share)) : text;
    }
    if (done < 1 && figures.some(({ node }) => node.isConnected)) requestAnimationFrame(step);
  };
  // Before anybody sees them, but after the card that holds them was named by its words.
  if (figures.length > 0) requestAnimationFrame(step);
}

/** Blanks as wide as what is still missing, or the line would tremble, and the last word leave it for a moment. */
function roomFor(written: string, share: number): string {
  const missing = written.slice(0, written.length - partOf(written, share).length);
  return missing.replaceAll(/\d/g, '\u2007').replaceAll(',', '\u2008');
}

function partOf(written: string, share: number): string {
  const value = Math.round(Number(written.replaceAll(',', '')) * share);
  return written.includes(',') ? value.toLocaleString('en-US') : String(value);
}
