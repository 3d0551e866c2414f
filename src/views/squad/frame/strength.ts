import { formatNumber } from '../../../app/controller/format';
import { QorLanguage } from '../../../plugins/qor_language';
import { html, type Markup } from '../../../ui/markup';

type Points = number | string | undefined;

const grouped = (points: Points) => formatNumber(points ?? 0, { truncate: false, comma_split: true });

/** What a part of the squad is worth in attack and defense, and what it could be worth. */
export const strengthTable = (part: 'hired' | 'top', now: Points[], most: Points[]): Markup =>
  html('squad_strength_template', {
    rows: [
      { name: QorLanguage.fetch(`squad.current_${part}`), points: now },
      { name: QorLanguage.fetch(`squad.max_${part}`), points: most, quiet: true },
    ]
      .filter(({ points }) => points.some((value) => value !== undefined))
      .map(({ points, ...row }) => ({ ...row, attack: grouped(points[0]), defense: grouped(points[1]) })),
  });
