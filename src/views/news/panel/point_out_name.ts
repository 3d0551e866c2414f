/** Marks a player's name wherever it stands in what the server wrote. */
export function pointOutName(words: Element, name: string): void {
  if (!name) return;
  const texts: Text[] = [];
  const walker = document.createTreeWalker(words, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  for (const text of texts) {
    const [first = '', ...rest] = text.data.split(name);
    const marked = rest.flatMap((after) => {
      const mark = document.createElement('b');
      mark.className = 'pointed-out';
      mark.textContent = name;
      return [mark, after];
    });
    if (rest.length > 0) text.replaceWith(first, ...marked);
  }
}
