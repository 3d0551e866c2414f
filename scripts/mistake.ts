/** What whoever runs a command can mend, in a sentence. */
export class Mistake extends Error {
  override name = 'Mistake';
}
