import type { FormErrors } from '../../../contract/factions';
import { told } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { byId, setText } from '../../../ui/dom';
import { plainText } from '../../../ui/markup';
import { serverError } from '../../../ui/outcome';
import { toast } from '../../../ui/toast';

/** Where the server's word on a field is shown: its line, the field itself, and the name of its prefix. */
const ERRORS: Record<keyof FormErrors, [line: string, field?: string, prefix?: TextOf<'faction'>]> = {
  ext_message: ['pub_err', 'public_message', 'external_error'],
  icon_id: ['icon_err', undefined, 'icon_error'],
  int_message: ['int_err', 'internal_message', 'internal_error'],
  name: ['name_err', 'faction_name', 'name_error'],
  tag: ['tag_err', 'faction_tag', 'tag_error'],
  mobile: ['mobile_err'],
  privacy: ['privacy_err'],
  war: ['war_err'],
  civil_war: ['civil_war_err'],
  recruit: ['recruit_err'],
  officer_1_id: ['officer_1_id_err', 'officer_1'],
  officer_2_id: ['officer_2_id_err', 'officer_2'],
  officer_3_id: ['officer_3_id_err', 'officer_3'],
  leader_id: ['leader_id_err', 'leader_id'],
};

/** The first thing that is wrong, behind the name of its field. Empty when nothing is told. */
export function refusalOf(errors: FormErrors, text: (name: TextOf<'faction'>) => string): string {
  const [first] = Object.entries(told(errors));
  if (!first) return '';
  const [key, error] = first as [keyof FormErrors, string];
  const prefix = ERRORS[key]?.[2];
  return `${prefix ? text(prefix) : ''}${error.replaceAll('&nbsp;', '')}`;
}

/** Marks each field that the server didn't like, and says the first reason aloud. */
export function showErrors(errors: FormErrors, message: string): void {
  for (const [key, [line, field]] of Object.entries(ERRORS)) {
    const error = errors[key as keyof FormErrors];
    setText(line, error ? plainText(error) : '');
    const element = field && byId(field);
    if (element) element.ariaInvalid = error ? 'true' : null;
  }
  byId('faction_options_wrapper')?.scrollTo(0, 0);
  const refusal = refusalOf(errors, (name) => QorLanguage.fetch(`faction.${name}`));
  toast.failure(refusal || message || serverError());
}
