/** In seconds. */
export const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** "4:05" */
export const clock = (seconds: number): string =>
  `${Math.floor(seconds / MINUTE)}:${String(Math.floor(seconds) % MINUTE).padStart(2, '0')}`;

/** "2d 5h", "5h 12m" */
export function spell(seconds: number): string {
  const days = Math.floor(seconds / DAY);
  const hours = Math.floor((seconds % DAY) / HOUR);
  return days ? `${days}d ${hours}h` : `${hours}h ${Math.floor((seconds % HOUR) / MINUTE)}m`;
}

/** How long ago something was, as the server words it. */
export const agoText = (seconds: number): string =>
  seconds < 3600
    ? `${Math.max(1, Math.floor(seconds / 60))}m ago`
    : seconds < 2 * 86_400
      ? `${Math.floor(seconds / 3600)}h ago`
      : `${Math.floor(seconds / 86_400)}d ago`;

/** How long something is past, as lists of news say it. */
export function ago(seconds: number): string {
  if (seconds < 60) return `${Math.max(1, seconds)}s`;
  if (seconds < 3_600) return `${Math.floor(seconds / 60)}m`;
  return seconds < 86_400 ? `${Math.floor(seconds / 3_600)}h` : `${Math.floor(seconds / 86_400)}d`;
}
