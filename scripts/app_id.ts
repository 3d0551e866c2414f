/** Android takes these for Java, wherever they stand between the dots. */
const JAVAS =
  'abstract assert boolean break byte case catch char class const continue default do double else enum extends false final finally float for goto if implements import instanceof int interface long native new null package private protected public return short static strictfp super switch synchronized this throw throws transient true try void volatile while';

const isJavas = (word: string): boolean => JAVAS.split(' ').includes(word);

/** Why no phone takes this for an app's id. */
export function mistakeInId(id: string): string | undefined {
  if (!/^[a-z][a-z\d]+(\.[a-z][a-z\d]*)+$/i.test(id)) {
    return 'must be words with dots between, such as com.company.game';
  }
  const word = id.split('.').find(isJavas);
  return word && `holds "${word}", a word of Java's own: Android refuses ${id}`;
}
