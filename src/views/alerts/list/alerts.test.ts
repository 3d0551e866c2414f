import { expect, test } from 'vitest';
import type { Alert } from '../../../contract/alerts';
import { alertCounts, boostSenders, listed } from './alerts';

const alert = (type: Alert['type'], u_id: number, b_id?: number): Alert => ({
  type,
  u_id,
  b_id,
  raw_ts: 1,
  name: '',
});

const alerts = [
  alert('invite', 1),
  alert('boost', 5, 1),
  alert('gift', 2),
  alert('boost', 6, 1),
  alert('boost', 7, 2),
  alert('earnings', 3),
];

test('gifts are answered elsewhere, and each filter shows its kind', () => {
  const ids = (filter: Parameters<typeof listed>[1]) => listed(alerts, filter).map(({ u_id }) => u_id);
  expect([ids('all'), ids('invite'), ids('earnings')]).toEqual([[1, 5, 6, 7, 3], [1], [3]]);
});

test('all boosts are accepted by type and sender', () => {
  expect(boostSenders(alerts)).toEqual({ 1: [5, 6], 2: [7] });
});

test('the filter counts what it can read', () => {
  const counts = alertCounts({ invite_count: '7', earn_count: 'x' });
  expect(counts).toEqual({ all: 7, invite: 7, earnings: 0, boost: 0 });
});
