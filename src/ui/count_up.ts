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
      // As wide as the whole text, or the line would tremble.
      node.data =
        done < 1 ? text.replace(FIGURE, partOf(written, share)).padStart(text.length, '\u2007') : text;
    }
    if (done < 1 && figures.some(({ node }) => node.isConnected)) requestAnimationFrame(step);
  };
  // Before anybody sees them, but after the card that holds them was named by its words.
  if (figures.length > 0) requestAnimationFrame(step);
}

function partOf(written: string, share: number): string {
  const value = Math.round(Number(written.replaceAll(',', '')) * share);
  return written.includes(',') ? value.toLocaleString('en-US') : String(value);
}
