import { framework } from '../plugins/framework';
import { byId, type Field } from './dom';

/** By the id of its field. */
export interface TypedText {
  id: string;
  value: string;
}

const fieldsIn = (root: ParentNode): Field[] => [...root.querySelectorAll<Field>('input, textarea')];

const seenFields = (): Field[] => fieldsIn(document).filter((field) => field.getClientRects().length > 0);

const isWritten = ({ value, defaultValue }: Field): boolean => value !== defaultValue;

/** What nobody has sent yet. */
export const holdsTypedText = (): boolean => seenFields().some(isWritten);

/** Secrets are typed again, a list is searched anew, drafts are kept by whom they are for, and the rest nobody has typed. */
const KEPT = ':not([type=password], [type=search], [data-draft], [readonly])';

/** What a form holds, or all that the player sees. */
export const typedTexts = (form?: Element): TypedText[] =>
  (form ? fieldsIn(form) : seenFields())
    .filter((field) => isWritten(field) && field.matches(KEPT))
    .map(({ id, value }) => ({ id, value }));

/** Whatever is drawn anew meanwhile, the same fields get their words back, once. Nobody else who signs in finds them. */
export class KeptText {
  private readonly session = framework.getSession();

  constructor(private texts = typedTexts()) {}

  /** What still waits for its field. */
  get unsent(): TypedText[] {
    return this.session === framework.getSession() ? this.texts : [];
  }

  putBack(): void {
    this.texts = this.unsent.filter(({ id, value }) => {
      const field = byId(id) as Field | null;
      if (field && !isWritten(field)) field.value = value;
      return !field;
    });
  }
}
