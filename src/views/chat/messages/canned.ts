import { isRecord } from '../../../plugins/record';

/** Words that players may say to everybody, by subject. */
export interface CannedGroup {
  label: string;
  entries: { label: string; idx: string }[];
}

/** A public message carries the places of its words in this table, where the server looks them up. */
export const cannedTable = (responses: unknown): CannedGroup[] =>
  Object.entries(isRecord(responses) ? responses : {}).map(([label, texts], group) => ({
    label,
    entries: Object.entries(texts ?? {}).map(([entry, text]) => ({
      label: String(text),
      idx: `${group},${entry}`,
    })),
  }));

const labelOf = (table: CannedGroup[], wanted: string): string | undefined =>
  table.flatMap(({ entries }) => entries).find(({ idx }) => idx === wanted)?.label;

/** What a message says. Words that are in the table no more are left out. */
export const cannedText = (table: CannedGroup[], message: string): string =>
  message
    .split(':')
    .flatMap((idx) => labelOf(table, idx) ?? [])
    .join('  ');
