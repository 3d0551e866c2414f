// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { countUp } from './count_up';

test('figures run up to their value, and end as they were written', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<p><i></i> +$12,500 each</p><p>FULL</p>';
  const line = document.querySelector('p')!;
  countUp(document.querySelectorAll('p'));
  vi.advanceTimersToNextFrame();
  // A blank as narrow as the comma, or the line would be too long for a moment.
  expect(line.textContent).toBe('\u2007\u2007\u2008\u2007\u2007 +$0 each');
  vi.advanceTimersByTime(100);
  const halfway = Number(line.textContent?.replace(/\D/g, ''));
  expect(halfway).toBeGreaterThan(0);
  expect(halfway).toBeLessThan(12_500);
  expect(line.textContent).toHaveLength(' +$12,500 each'.length);
  vi.advanceTimersByTime(400);
  expect(document.body.textContent).toBe(' +$12,500 eachFULL');
  vi.useRealTimers();
});
