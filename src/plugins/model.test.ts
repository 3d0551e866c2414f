import { expect, test } from 'vitest';
import { Model } from './model';

interface Player {
  name: string;
  cash: number;
  items: { id: number }[];
}

function follow(model: Model<Player>): string[] {
  const heard: string[] = [];
  for (const event of ['change:name', 'change:cash', 'change:items', 'change']) {
    model.on(event, () => heard.push(event), heard);
  }
  return heard;
}

test('each field that differs is announced once, then the change as a whole', () => {
  const model = new Model<Player>({ name: 'Ann', cash: 1, items: [{ id: 1 }] });
  const heard = follow(model);
  model.set({ name: 'Ann', cash: 2, items: [{ id: 1 }] });
  expect(heard.splice(0)).toEqual(['change:cash', 'change']);
  model.set('items', [{ id: 2 }]);
  expect(heard.splice(0)).toEqual(['change:items', 'change']);
  model.set({ name: 'Ann', cash: 2 });
  model.set('cash', 3, { silent: true });
  expect(heard.splice(0)).toEqual([]);
  model.unset('cash');
  expect([model.has('cash'), model.get('cash')]).toEqual([false, undefined]);
  expect(heard.splice(0)).toEqual(['change:cash', 'change']);
  model.clear();
  expect(model.toJSON()).toEqual({});
  expect(heard).toEqual(['change:name', 'change:items', 'change']);
});

test('a listener that an earlier one released stays silent', () => {
  const model = new Model<Player>();
  const late = {};
  const heard: string[] = [];
  model.on('change', () => model.off(late));
  model.on('change', () => heard.push('late'), late);
  model.set('cash', 1);
  expect(heard).toEqual([]);
});
