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
      return written ? [{ node: node as Text, text: node.data, written }] : [];
    }),
  );
  const began = performance.now();
  const step = (now: number): void => {
    const done = Math.min(1, Math.max(0, now - began) / TAKES);
    const share = 1 - (1 - done) ** 3;
    for (const { node, text, written } of figures) {
      node.data = done < 1 ? text.replace(FIGURE, partOf(written, share)) : text;
    }
    if (done < 1 && figures.some(({ node }) => node.isConnected)) requestAnimationFrame(step);
  };
  if (figures.length > 0) step(began);
}

/** As wide as the whole figure, or the line would tremble. */
function partOf(written: string, share: number): string {
  const value = Math.round(Number(written.replaceAll(',', '')) * share);
  const text = written.includes(',') ? value.toLocaleString('en-US') : String(value);
  return text.padStart(written.length, '\u2007');
}
