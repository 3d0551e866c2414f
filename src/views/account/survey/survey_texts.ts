import { integer } from '../../../ui/numbers';

/** The scale is painted in three parts. */
export function toneOf(rating: number): 'low' | 'middle' | 'high' {
  if (rating <= 3) return 'low';
  return rating <= 6 ? 'middle' : 'high';
}

interface Thanks {
  text: 'thanks' | 'poor' | 'midrange' | 'high';
  /** The class that gives the panel room for it. */
  height: string;
}

/** How the player is thanked, by the rating that the server has noted. */
export function thanksFor(rating: unknown): Thanks {
  const noted = integer(rating);
  if (noted === undefined) return { text: 'thanks', height: 'height-175' };
  if (noted <= 6) return { text: 'poor', height: 'height-265' };
  return { text: noted <= 8 ? 'midrange' : 'high', height: 'height-255' };
}
