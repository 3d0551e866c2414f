import { shouldDisableAnimations } from '../../../app/controller/format';
import { playSoundEffect } from '../../../app/controller/sounds';
import { redirect } from '../../../app/open_screen';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { byId, removeById, show } from '../../../ui/dom';
import { fadeLayer, openLayer } from '../../../ui/layers';
import { drawFirst, html } from '../../../ui/markup';
import { notRefused, readOutcome } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { toast } from '../../../ui/toast';
import { characterData, sortCharacters, typeIconOf } from './character_classes';
import { CharacterList } from './character_list';

/** In milliseconds. */
const FADE = 250;

/** Where new players decide who they are. */
export class CharSelectView extends CharacterList {
  override events: Taps<CharSelectView> = {
    'click .new-char': 'selectChar',
    'click .known-char': 'showDetails',
    'click .char-close': 'closeSelector',
    'click #char_selection_response': 'closeSelector',
  };

  override render(answer: Parameters<typeof characterData>[0]): void {
    const { char_items, sel, close, install_promo } = characterData(answer);
    const mv = this.named();
    // Whoever can't put the choice off has no place for details: there a tap always chooses.
    const classes = listOf(char_items).map((entry) => (close ? entry : { ...entry, new_char: true }));
    const pictures = this.pictures(mv ? sortCharacters(classes) : classes, mv);
    const types = ([1, 2, 3] as const).map((type) => ({
      type,
      icon: typeIconOf(type),
      boost: QorLanguage.fetch(`char.char_type_${type}`),
    }));
    const selector = QorLanguage.extend('char', { pictures, mv, types, close, install_promo });
    const back = close ? () => this.closeSelector() : 'never';
    const open = () =>
      openLayer(html('char_selector_template', selector), { lasting: 'character', close: back });
    this.setElement(byId('char_selector_content') ?? open());
    if (sel) this.renderDetails(sel);
  }

  /** The choice is shown at once, and stands once the server has taken it. */
  async selectChar(_event: Event, picture: HTMLElement): Promise<void> {
    const entry = this.find(picture.dataset.id);
    if (!entry) return;
    const user = this.framework.fetchObject('user');
    const guided = !user || user.isOnFTUEStep('char_select');
    const choice = {
      ...entry,
      mv: this.named(),
      type_icon: typeIconOf(entry.type),
      still: shouldDisableAnimations(),
    };
    const beneath = [...this.el.children] as HTMLElement[];
    drawFirst(this.el, html('char_selection_response_template', QorLanguage.extend('char', choice)));
    // The keyboard would reach the others there, and choose a second time.
    for (const element of beneath) element.inert = true;
    this.el.focus({ preventScroll: true });
    playSoundEffect('button_regular');

    const reply = await this.framework.ask(path('do_char_select', entry.id), {
      req_id: 'CharSelectView.selectChar',
      ignore_lock: true,
    });
    const answer = reply.state === 'answered' && reply.answer;
    const outcome = readOutcome(answer, 'txn', notRefused);
    if (!outcome.success) {
      this.framework.err('DrovekMobile :: selectChar failed', reply);
      removeById('char_selection_response');
      for (const element of beneath) element.inert = false;
      toast.outcome(outcome, QorLanguage.fetch('char.unchanged'));
      return;
    }
    playSoundEffect('achievement');
    this.framework.notify('ftue_character_selected', 'app');
    // From now on a tap leads on.
    byId('char_selection_response')?.classList.remove('disabled');
    show('char_chosen_continue');
    if (!guided) redirect(answer);
    // The answer hasn't named the next stage, and nothing stands beneath the choice.
    else if (user && user.isOnFTUEStep('char_select')) this.framework.notify('updateFTUEStage', 'app');
  }

  closeSelector(): void {
    this.el.classList.add('fade-out');
    fadeLayer(this.el, FADE);
    byId('ftue_host_next')?.focus();
  }

  /** This game names its classes under their pictures; its sisters only show their types. */
  private named(): boolean {
    return this.framework.config('slug') === 'morvaine';
  }
}
