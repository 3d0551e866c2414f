/** The page is designed for this many points. */
const DESIGN = { width: 320, height: 568 };

const ratio = (size: number, design: number): number => Math.round((size / design) * 100) / 100;

/** How much the page must grow to fill a screen. */
export function scaleFor(screen: { width: number; height: number }, userAgent: string): number {
  const scale = Math.min(ratio(screen.height, DESIGN.height), ratio(screen.width, DESIGN.width));
  if (scale === 1) return 1;
  return /android/i.test(userAgent) ? Number((scale - 0.005).toFixed(3)) : scale;
}

export function viewportContent(scale: number): string {
  return [
    `viewport-fit=contain user-scalable=no, initial-scale=${scale}`,
    `maximum-scale=${scale}`,
    `minimum-scale=${scale}`,
    `width=${DESIGN.width}`,
    `height=${DESIGN.height}`,
  ].join(', ');
}
