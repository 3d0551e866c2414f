import { phone } from '../../phone';
import { framework } from '../../plugins/framework';
import { QorTimer } from '../../plugins/qor_timer';
import { byId } from '../../ui/dom';
import { integer, isNumeric } from '../../ui/numbers';

interface Truncated<T> {
  val: T | number | string;
  short_form: string | false;
  long_form: string | false;
}

interface NumberFormat {
  truncate?: boolean;
  comma_split?: boolean;
  digit_count?: number | string;
  long_form?: boolean;
}

const UNITS: [from: number, divisor: number, short: string, long: string][] = [
  [1e15, 1e15, 'q', 'Quadrillion'],
  [1e12, 1e12, 't', 'Trillion'],
  [1e9, 1e9, 'b', 'Billion'],
  [1e6, 1e6, 'm', 'Million'],
  // Four digits still fit.
  [1e4, 1e3, 'k', 'Thousand'],
];

export function truncateNumber<T>(value: T, digitCount: number | string = 3): Truncated<T> {
  if (!isNumeric(value)) return { val: value, short_form: false, long_form: false };
  const whole = Math.trunc(Number(value));
  const unit = UNITS.find(([from]) => whole >= from);
  if (!unit) return { val: whole, short_form: '', long_form: '' };
  const [, divisor, short_form, long_form] = unit;
  const quotient = whole / divisor;
  const digits = isNumeric(digitCount) ? Number(digitCount) : 3;
  const decimals = Math.max(0, digits - String(Math.trunc(quotient)).length);
  const val = quotient.toFixed(decimals);
  // Rounded up, a thousand of these is one of the next.
  if (Number(val) === 1000 && unit !== UNITS[0]) return truncateNumber((1000 * divisor) as T, digitCount);
  return { val, short_form, long_form };
}

export function formatNumber<T>(value: T, options: NumberFormat = {}): T | number | string {
  if (!isNumeric(value)) return value;
  if (options.truncate === false) return options.comma_split === true ? commaSplitNumber(value) : value;
  const { val, short_form, long_form } = truncateNumber(value, options.digit_count);
  if (!short_form) return options.comma_split === true ? commaSplitNumber(val as number) : val;
  return options.long_form === true ? `${val} ${long_form}` : `${val}${short_form}`;
}

export const commaSplitNumber = (value: number | string): string =>
  String(value).replace(/\B(?=(\d{3})+$)/g, ',');

/** How long ago a moment was, in its largest unit. */
export function formatTime(unixSeconds: number | string): string {
  const age = Math.abs(Math.round(framework.serverNow() / 1000) - Number(unixSeconds));
  if (age < 60) return `${Math.max(1, Math.floor(age))}s`;
  if (age < 3600) return `${Math.floor(age / 60)}m`;
  if (age < 86400) return `${Math.floor(age / 3600)}h`;
  return `${Math.floor(age / 86400)}d`;
}

export const formatCountdownTime = (seconds: number): string => QorTimer.getFormattedTime(seconds);

const numbers = (version: string): number[] => version.split('.').map((part) => integer(part) ?? 0);

/** 1 when the first version is newer. A version with fewer parts is older than its own continuation. */
export function compareVersions(a: unknown, b: unknown): 1 | -1 | 0 | false {
  if (typeof a !== 'string' || typeof b !== 'string') return false;
  const [left, right] = [numbers(a), numbers(b)];
  const difference = left.map((part, i) => part - (right[i] ?? part)).find((step) => step !== 0);
  return Math.sign(difference ?? left.length - right.length) as 1 | -1 | 0;
}

export { addTimer } from '../../ui/countdown';

/** Some players want no motion, and phones of these systems stutter. */
export function shouldDisableAnimations(): boolean {
  if (globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches) return true;
  const version = phone.device?.version;
  if (!version) return false;
  const target = framework.currentTarget();
  if (target === 'ios') return (integer(version) ?? 10) < 10;
  return target === 'android' && Number.parseFloat(version) < 6;
}

export function isSmallScreen(): boolean {
  if (phone.device) {
    return (framework.config<string[]>('screen.small_screens') || []).includes(phone.device.model);
  }
  const threshold = framework.config<number>('screen.thresholds.height');
  const page = byId('mobile_wrapper');
  return threshold !== false && page !== null && page.clientHeight <= threshold;
}

export const validateEmail = (text: string): boolean =>
  /^[\w.'+-]+@[A-Za-z0-9-]+\.[A-Za-z0-9.-]+$/.test(text);
