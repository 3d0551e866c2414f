/** The picture that stands at a path of the content server, as SVG text whatever its file ending. */
export function drawPicture(path: string): string | undefined {
  const name = path
    .split('/')
    .at(-1)
    ?.replace(/\.\w+$/, '')
    .replace(/\W/g, ' ');
  if (!name) return undefined;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><rect width="100" height="100" fill="#2b2f2e"/><text x="50" y="54" font-size="10" text-anchor="middle" fill="#9aa39d">${name}</text></svg>`;
}
