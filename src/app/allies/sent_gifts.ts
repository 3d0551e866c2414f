import { type AnyRecord, isRecord } from '../../plugins/record';

/** One gift of those that went back to everybody. */
export interface SentGift {
  u_id: string;
  name: string;
  face: string;
  picture: string;
  gift: string;
  /** What the server says of it. */
  message: string;
  failed: boolean;
}

interface ServerGift extends AnyRecord {
  error?: unknown;
}

/** The answer lists the gifts, or names them by their receivers. */
export function sentGifts(answer: AnyRecord): SentGift[] {
  const gifts: AnyRecord = answer?.gifts ?? {};
  return Object.entries(gifts)
    .filter((entry): entry is [string, ServerGift] => isRecord(entry[1]))
    .map(([key, gift]) => ({
      u_id: String(gift.user_id ?? key),
      name: String(gift.alias ?? ''),
      face: String(gift.user_img ?? ''),
      picture: String(gift.gift_img ?? ''),
      gift: String(gift.gift_name ?? ''),
      message: String(gift.msg ?? (typeof gift.error === 'string' ? gift.error : '')),
      failed: Boolean(gift.error),
    }));
}
