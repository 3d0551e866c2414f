import { formatCountdownTime, formatNumber } from '../../../app/controller/format';
import type { UserFields } from '../../../app/models/user_fields';
import { byId, setText, toggle } from '../../../ui/dom';

export const GAUGES = ['hp', 'en', 'st'] as const;
export type Gauge = (typeof GAUGES)[number];

type Figures = Partial<UserFields>;

export const credits = (points = 0): string => String(formatNumber(points, { digit_count: 4 }));

const isRefilling = (figures: Figures, gauge: Gauge): boolean =>
  (figures[gauge] ?? 0) < (figures[`${gauge}_max`] ?? 0);

function read(figures: Figures, gauge: Gauge) {
  const value = figures[gauge] ?? 0;
  const max = figures[`${gauge}_max`] ?? 0;
  const text = String(formatNumber(value));
  const maxText = String(formatNumber(max));
  return {
    value,
    text,
    maxText,
    percent: max > 0 ? Math.floor((value * 100) / max) : 0,
    // Both have to fit into a fifth of the page.
    long: text.length + maxText.length > 8,
  };
}

/** What the header's template shows of the player's record. */
export function headerVariables(record: Figures): Record<string, unknown> {
  const variables: Record<string, unknown> = {
    ...record,
    cash: record.formatted_cash,
    offer: credits(record.offer_num),
  };
  for (const gauge of GAUGES) {
    const { value, text, maxText, percent, long } = read(record, gauge);
    variables[`${gauge}_abbrev`] = text;
    variables[`${gauge}_max_abbrev`] = maxText;
    variables[`${gauge}_prog`] = percent;
    variables[`${gauge}_timer`] = formatCountdownTime(record[`${gauge}_curr`] ?? 0);
    variables[`buy_${gauge}`] = value <= (record[`${gauge}_cutoff`] ?? 0);
    variables[`small_${gauge}`] = long;
  }
  return variables;
}

export function fillBar(id: string, percent: number): void {
  const fill = byId(id);
  if (fill) fill.style.width = `${percent}%`;
}

export function drawGauge(figures: Figures, gauge: Gauge): void {
  const { value, text, maxText, percent, long } = read(figures, gauge);
  setText(`${gauge}_value`, text);
  setText(`${gauge}_max_value`, maxText);
  byId(`${gauge}_max_value`)?.parentElement?.classList.toggle('small', long);
  fillBar(`${gauge}_progress`, percent);
  // One that has just come down to its limit isn't low yet.
  byId(`header_${gauge}_container`)?.classList.toggle('low', value < (figures[`${gauge}_cutoff`] ?? 0));
}

/** A gauge that refills shows its value and the time to its next point in turn; a full one has no clock. */
export function showClocks(figures: Figures, clocks: boolean): void {
  for (const gauge of GAUGES) {
    const clock = clocks && isRefilling(figures, gauge);
    toggle(`${gauge}_clock_container`, clock);
    toggle(`${gauge}_clock_container_alt`, !clock);
  }
}
