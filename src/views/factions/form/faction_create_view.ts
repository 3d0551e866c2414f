import { renewHandshake } from '../../../app/controller/chat';
import type { AnswerTo } from '../../../contract';
import type { FactionForm } from '../../../contract/factions';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { saysNothing } from '../../../ui/deeds';
import { byId, setText, type, formFields as typedFields } from '../../../ui/dom';
import { closeLayer, closeOnBack, openLayer, stopClosingOnBack } from '../../../ui/layers';
import { draw, htmlWith, type Markup, plainText } from '../../../ui/markup';
import { equalsOne, notDenied, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { answerRefusal } from '../../../ui/shortage';
import { markTab } from '../../../ui/tabs';
import { toast } from '../../../ui/toast';
import { sayUnreadable } from '../../../ui/unreadable';
import { askFor, sayRefusal } from '../answers';
import {
  asItStands,
  type Choices,
  type Flag,
  forFounding,
  formFields,
  inOrder,
  newestFirst,
  type Switch,
} from './faction_form';
import { showErrors } from './form_errors';

type FlagOffer = Flag & { for_sale?: boolean };

const FLAG_PRICE = 25;
const FORM = 'faction_create_modal';
/** A finger that leaves a field may be on its way to a control, which had better stay where it is. */
const TAP = 250;

const text = (name: TextOf<'faction'>): string => QorLanguage.fetch(`faction.${name}`);
const part = htmlWith('settings', 'faction');

/** Founds a faction, or changes the player's own. */
export class FactionCreateView extends QorView {
  override events: Taps<FactionCreateView> = {
    'click .faction-flag-choice': 'clickFlag',
    'click .bb_buy_flag': 'buyFlag',
    'click #division_trad': 'clickTrad',
    'click #division_modern': 'clickModern',
    'click .switch': 'clickSwitch',
    'submit #faction_create_form': 'submit',
    'click #create_faction_cancel_button': 'close',
    'focus #faction_name': 'focusErroneous',
    'focus #faction_tag': 'focusErroneous',
    'focus .faction-message': 'focusMessage',
    'blur .faction-message': 'leaveMessage',
  };

  private editing = false;
  private choices: Choices = forFounding([]);

  async preRender(): Promise<void> {
    const answer = await askFor('get_create_faction/', {
      req_id: 'FactionCreateView.preRender',
    });
    if (answer) await this.render(answer);
  }

  override async render(answer: AnswerTo<'get_create_faction'>): Promise<void> {
    if (!(await askFor('can_create_faction/', { req_id: 'FactionView.canCreate' }))) return;
    const flags = newestFirst(answer.flags);
    this.editing = false;
    this.choices = forFounding(flags);
    this.show(part('create_faction_template', this.variables(flags)));
  }

  async preRenderEdit(id: string | number): Promise<void> {
    const answer = await askFor(path('get_edit_faction', id), {
      req_id: 'FactionCreateView.preRenderEdit',
    });
    // Saved, an empty form would take all away that the faction has written.
    if (answer && saysNothing(answer)) sayUnreadable();
    else if (answer) this.renderEdit(answer);
  }

  renderEdit(answer: FactionForm): void {
    this.editing = true;
    this.choices = asItStands(answer);
    const seats = ([1, 2, 3] as const).map((seat) => ({
      seat: `officer_${seat}`,
      place: seat,
      officer: answer[`officer_${seat}`],
    }));
    this.show(
      part('edit_faction_template', {
        ...answer,
        ...this.variables(ownFlags(answer), answer),
        seats,
        has_wars: this.allows('war'),
        has_civil_war: trueLike(answer.civil_war_feature_enabled) && this.allows('civil_war'),
      }),
    );
  }

  /** Only the flags are drawn anew: what is typed and chosen stays. */
  async buyFlag(_event: Event, button: HTMLElement): Promise<void> {
    const bought = await act(button, 'buy_flag/', {
      success: ['txn', notDenied],
      brings: true,
      req_id: 'FactionCreateView.buyFlag',
      method: 'POST',
      data: { flag_id: button.dataset.num! },
    });
    if (!bought) return;
    if (!bought.success) {
      sayRefusal(bought);
      return;
    }
    draw('faction_flags', this.flagStrip(ownFlags(bought.record)));
    const message = bought.record.error_response?.icon_id ?? '';
    const say = (refusal: string): void => setText('icon_err', refusal);
    if (message) answerRefusal({ success: false, message }, FLAG_PRICE, say);
    else say('');
  }

  clickFlag(_event: Event, flag: HTMLElement): void {
    this.choices.flag = flag.dataset.num!;
    for (const each of this.el.querySelectorAll('.faction-flag-choice')) {
      each.setAttribute('aria-checked', String(each === flag));
    }
  }

  clickTrad(): void {
    this.chooseDivision(0);
  }

  clickModern(): void {
    this.chooseDivision(1);
  }

  clickSwitch(_event: Event, control: HTMLElement): void {
    const name = control.id.replace('_switch', '') as Switch;
    const { on, changed } = this.choices;
    on[name] = !on[name];
    changed.add(name);
    control.ariaChecked = String(on[name]);
  }

  async submit(_event: Event, form: HTMLElement): Promise<void> {
    const toggles = { war: this.allows('war'), civil_war: this.allows('civil_war') };
    const saved = await act(byId('create_faction_button'), 'create_faction/', {
      success: ['success', equalsOne],
      req_id: 'FactionCreateView.submit',
      method: 'POST',
      data: formFields(this.choices, typedFields(form), { editing: this.editing, toggles }),
    });
    if (!saved?.record) return;
    if (saved.success) {
      renewHandshake();
      this.close();
      toast.success(text('saved'));
      await findView('faction_view').loadFaction(saved.record.f_id, 'FactionCreateView.submitCallback');
    } else showErrors(saved.record.error_response ?? {}, plainText(saved.message));
  }

  close(): void {
    closeLayer(FORM);
  }

  /** Whoever comes back to a refused name writes another. */
  focusErroneous(_event: Event, field: HTMLElement): void {
    if (field.ariaInvalid !== 'true') return;
    type(field.id, '');
    field.ariaInvalid = null;
    setText(field.id === 'faction_name' ? 'name_err' : 'tag_err', '');
  }

  /** The keyboard leaves little room: what stands above the message makes way for it. */
  focusMessage(_event: Event, field: HTMLElement): void {
    byId(FORM)!.dataset.writing = field.id;
    closeOnBack(byId(FORM), () => this.showAll());
  }

  leaveMessage(): void {
    setTimeout(() => {
      if (!document.activeElement?.matches('.faction-message')) this.showAll();
    }, TAP);
  }

  private showAll(): void {
    stopClosingOnBack(byId(FORM));
    delete byId(FORM)?.dataset.writing;
  }

  private show(form: Markup): void {
    this.setElement(openLayer(form, { context: 'faction_create_view', close: () => this.close() }));
  }

  /** Both forms share their middle. */
  private variables(flags: FlagOffer[], { ext_message, int_message }: Partial<FactionForm> = {}) {
    const { division, on } = this.choices;
    const settings = (['recruit', 'privacy', 'auto_invite'] as const).map((name) => ({
      name,
      on: on[name],
      title: text(`enable_${name}`),
      note: text(`create_${name}_string`),
    }));
    const flag_strip = this.flagStrip(flags);
    const page = { settings, flag_strip, ext_message, int_message, is_modern: division === 1 };
    return { on, common: part('faction_form_template', page) };
  }

  private flagStrip(flags: FlagOffer[]): Markup {
    const shown = flags.map((each) => ({ ...each, chosen: each.num === this.choices.flag }));
    return part('faction_flags_template', { flags: shown, price: FLAG_PRICE });
  }

  private chooseDivision(division: 0 | 1): void {
    this.choices.division = division;
    markTab(byId(division === 0 ? 'division_trad' : 'division_modern'));
  }

  private allows(kind: 'war' | 'civil_war'): boolean {
    const key = kind === 'war' ? 'faction_wars.compete_war_toggle' : 'faction_civil_war_toggle';
    return this.framework.config(key) === true;
  }
}

/** The one that flies now, those on sale, and those that the faction has besides. */
const ownFlags = ({ my_flag_num, my_flag_src, purchasable_flags, owned_flags }: FactionForm): FlagOffer[] => [
  ...(my_flag_num && my_flag_src ? [{ num: String(my_flag_num), src: my_flag_src }] : []),
  ...inOrder(purchasable_flags).map((flag) => ({ ...flag, for_sale: true })),
  ...newestFirst(owned_flags),
];
