/*
 * Fills one card element from the server's answer and keeps it in step with what the player does
 * there. `preRender` asks, `render` draws through `settingsPage`, and `show` picks the visible
 * tab. Both save buttons end in `save`, which redraws the card but puts the other tab's live pane
 * back. The email buttons share `changeEmail`, which redraws just the note. A chosen loadout is
 * held in the rows' `aria-checked` and the medic switch in a field; both are read when the fight
 * tab is saved.
 */
import { logAnalyticsEvent, setAnalyticsScreen } from '../../../app/controller/analytics';
import { fetchSetting, toggleSetting, updateSetting } from '../../../app/controller/settings';
import {
  pauseBackgroundMusic,
  playBackgroundMusic,
  playSoundEffect,
  qSetBackgroundMusicVolume,
  qSetSoundFXVolume,
} from '../../../app/controller/sounds';
import type { ActionPath } from '../../../contract';
import type { Settings } from '../../../contract/account';
import type { FormFields, Reply } from '../../../framework/types';
import { told } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { dismissCard } from '../../../ui/cards';
import { byId, formFields, removeById } from '../../../ui/dom';
import { clean, draw, html } from '../../../ui/markup';
import { notDenied, readOutcome, trueLike, wordsFor } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { toast } from '../../../ui/toast';
import { type AudioSettings, settingsPage, type Tab } from './settings_page';

type GeneralForm = Pick<Settings, 'first_name' | 'email'>;

/** The player's settings. Sounds change at once and stay on this device; the rest is the server's, once saved. */
export class SettingsView extends QorView {
  override events: Taps<SettingsView> = {
    'click .bb_close_settings': 'close',
    'click #settings_audio': 'toggleAudioSettings',
    'click #settings_general': 'toggleGeneralSettings',
    'click #settings_fight': 'toggleFightSettings',
    'click #music_toggle': 'toggleMusic',
    'click #snd_fx_toggle': 'toggleSoundEffects',
    'input #music_slider': 'changeMusicVolume',
    'input #sfx_slider': 'changeSoundVolume',
    'submit #settings_general_pane': 'saveGeneralSettings',
    'click #sub_email': 'subscribeEmail',
    'click #unsub_email': 'unsubscribeEmail',
    'click #ask_delete_email': 'toggleDeletion',
    'click #keep_email': 'toggleDeletion',
    'click #delete_email': 'deleteEmail',
    'click .loadout-settings-row': 'chooseLoadout',
    'click #personal_medic_toggle': 'toggleMedic',
    'click #save_fight_settings': 'saveFightSettings',
  };

  /** As the switch stands: saved or not, it outlives a redraw of the card. */
  medic_enabled = false;

  /** The view's own element is the card: what a save draws anew doesn't come up once more. */
  override postInit(): void {
    this.el.className = 'card settings';
  }

  /** Asks for what the server keeps, and answers with the view once that is drawn. */
  async preRender(tab?: Tab): Promise<Reply<this>> {
    const reply = await this.framework.ask('get_mobile_settings/', {
      req_id: 'SettingsView.GetMobileSettings',
    });
    // A reply without an answer goes back as it is and nothing is drawn, so the caller can read
    // its state.
    if (reply.state !== 'answered') return reply;
    // An answer without this field leaves the switch where it stood, while a plain false still
    // turns it off.
    this.medic_enabled = reply.answer.medic_enabled ?? this.medic_enabled;
    // `render` returns the view, which is how the settings card gets at `el` from the answer.
    return { ...reply, answer: this.render(reply.answer, tab) };
  }

  override render(answer: Settings, tab?: Tab): this {
    setAnalyticsScreen('settings');
    const page = settingsPage(answer, {
      audio: fetchSetting('audio') as AudioSettings,
      medic: this.medic_enabled,
      onWeb: this.framework.currentTarget() === 'web',
    });
    draw(this.el, html('settings_template', QorLanguage.extend('settings', page)));
    // Without a requested tab the card opens on audio, or on general in a browser, where
    // `settingsPage` sets `has_audio` to false.
    this.show(tab ?? (page.has_audio ? 'audio' : 'general'));
    return this;
  }

  close(): void {
    dismissCard();
  }

  toggleAudioSettings(): void {
    this.show('audio');
  }

  toggleGeneralSettings(): void {
    this.show('general');
  }

  toggleFightSettings(): void {
    this.show('fight');
  }

  toggleMusic(_event: Event, control: HTMLElement): void {
    // The returned value is taken as the new state, and the switch, the log and the music all
    // follow it.
    const on = toggleSetting('audio.music');
    turn(control, on);
    logAnalyticsEvent('toggle_music', { state: on ? 'on' : 'off' });
    if (on) playBackgroundMusic();
    else pauseBackgroundMusic(true);
  }

  toggleSoundEffects(_event: Event, control: HTMLElement): void {
    const on = toggleSetting('audio.snd_fx');
    turn(control, on);
    logAnalyticsEvent('toggle_soundfx', { state: on ? 'on' : 'off' });
    if (on) playSoundEffect(SAMPLE);
  }

  changeMusicVolume(_event: Event, slider: HTMLElement): void {
    keepVolume('audio.music_volume', slider);
    qSetBackgroundMusicVolume();
  }

  async changeSoundVolume(_event: Event, slider: HTMLElement): Promise<void> {
    keepVolume('audio.snd_fx_volume', slider);
    // The sample waits for the new volume; played sooner, it could sound at the old one.
    await qSetSoundFXVolume();
    playSoundEffect(SAMPLE);
  }

  saveGeneralSettings(_event: Event, form: HTMLElement): void {
    this.save('general', 'save_general_settings/', formFields<GeneralForm>(form));
  }

  async subscribeEmail(_event: Event, button: HTMLElement): Promise<void> {
    // The address is read from the field as it stands, saved or not. The button goes only on
    // success, so a failed try can be repeated.
    if (await this.changeEmail('subscribe', { email: this.email.value })) button.remove();
  }

  async unsubscribeEmail(_event: Event, button: HTMLElement): Promise<void> {
    if (await this.changeEmail('unsubscribe')) button.remove();
  }

  /** The question takes the button's place, and gives it back. */
  toggleDeletion(): void {
    // Each call flips both parts, which lets the asking and the keeping button share one handler.
    // It works as long as one part starts hidden and the other doesn't.
    byId('ask_delete_email')?.toggleAttribute('hidden');
    byId('delete_email_question')?.toggleAttribute('hidden');
  }

  /** Left in its field, the address would come back with the next save. */
  async deleteEmail(): Promise<void> {
    // After a refusal or a failed request the question, the newsletter part and the address all
    // stay.
    if (!(await this.changeEmail('delete'))) return;
    for (const part of ['delete_email_question', 'newsletter']) removeById(part);
    this.email.value = '';
  }

  chooseLoadout(_event: Event, chosen: HTMLElement): void {
    // The rows act like radio buttons: choosing one unchecks the rest, and `saveFightSettings`
    // looks for the one still checked.
    for (const row of this.el.querySelectorAll('.loadout-settings-row')) {
      row.setAttribute('aria-checked', String(row === chosen));
    }
  }

  toggleMedic(_event: Event, control: HTMLElement): void {
    // Nothing is sent here; the new value waits for `saveFightSettings`.
    this.medic_enabled = !this.medic_enabled;
    turn(control, this.medic_enabled);
  }

  saveFightSettings(): void {
    const loadout = this.el.querySelector<HTMLElement>('.loadout-settings-row[aria-checked="true"]');
    // The path wants a number, so the switch becomes 1 or 0. With the row of slot 2 chosen and the
    // medic on, the path is built from 2 and 1; with no row checked, the slot is 0.
    const medic = Number(this.medic_enabled);
    this.save('fight', path('save_fight_settings', loadout?.dataset.slot ?? 0, medic));
  }

  private get email(): HTMLInputElement {
    // The field is there once the card is drawn, so this is for use from the card's own events.
    return this.el.querySelector('#settings_email')!;
  }

  private show(tab: Tab): void {
    for (const button of this.el.querySelectorAll('.tab')) {
      const shown = button.id === `settings_${tab}`;
      button.setAttribute('aria-selected', String(shown));
      // Button and pane are tied by id: `settings_audio` opens `settings_audio_pane`. A button
      // without a pane is passed over.
      this.el.querySelector(`#${button.id}_pane`)?.toggleAttribute('hidden', !shown);
    }
  }

  /**
   * Sends one tab, then redraws the card from the answer. The steps in between decide whether
   * there is enough in that answer to draw from, and return early where there isn't.
   */
  private async save(
    tab: 'general' | 'fight',
    request: ActionPath<'save_general_settings' | 'save_fight_settings'>,
    data?: GeneralForm,
  ): Promise<void> {
    const reply = await this.framework.ask(request, {
      req_id: `SettingsView.save${tab === 'general' ? 'General' : 'Fight'}Settings`,
      data: { ...data },
    });
    if (reply.state !== 'answered') return;
    const { msg = '', email_update, user_loadouts } = reply.answer;
    // A refused address stays in its field, to be mended.
    if (tab === 'general' && msg && !notDenied(email_update)) {
      this.note(msg, false);
      return;
    }
    // What became of a changed address stands below it.
    const message = email_update ? '' : msg;
    toast.outcome({ success: true, message }, QorLanguage.fetch('settings.saved'));
    // What the answer leaves out stays as it was saved: drawn empty, the next save would take it away.
    if (tab === 'fight' && !user_loadouts) return;
    // What was changed on the other tab waits for its own save.
    const other = this.el.querySelector(`#settings_${tab === 'general' ? 'fight' : 'general'}_pane`)!;
    // What was sent is spread first, so fields that `told` passes on from the answer win over it
    // and the sent ones fill the gaps.
    this.render({ ...data, ...told(reply.answer) }, tab);
    // `other` was looked up before the redraw. Here that same element, with its typed text and
    // checked rows, takes the place of the freshly drawn pane.
    this.el.querySelector(`#${other.id}`)?.replaceWith(other);
    // The pane put back still has its old `hidden` state, and the player may have changed tabs
    // during the request, so the tabs are set once more.
    this.show(tab);
  }

  private async changeEmail(
    verb: 'subscribe' | 'unsubscribe' | 'delete',
    data?: FormFields,
  ): Promise<boolean> {
    // The verb makes both names: 'delete' asks `delete_email/` under the id
    // `SettingsView.deleteEmail`.
    const reply = await this.framework.ask(`${verb}_email/`, { req_id: `SettingsView.${verb}Email`, data });
    if (reply.state !== 'answered') return false;
    const { success, message } = readOutcome(reply.answer, 'result', trueLike);
    // An answer without a message gets general words that fit its outcome.
    this.note(message || wordsFor(success), success);
    return success;
  }

  /** Tells below the address how it went. */
  private note(text: string, good: boolean): void {
    const note = this.el.querySelector('#settings_email_note')!;
    draw(note, clean(text));
    // The whole class is replaced, so the mark of an earlier outcome doesn't linger.
    note.className = `field-note ${good ? 'gained' : 'lost'}`;
  }
}

const SAMPLE = 'attribute_refill';

const turn = (control: HTMLElement, on: boolean): void => control.setAttribute('aria-checked', String(on));

/** Sliders go from 0 to 10, volumes to 1. */
function keepVolume(setting: string, slider: HTMLElement): void {
  // The slider's value is text: '7' is kept as 0.7, which `settingsPage` turns back into step 7.
  updateSetting(setting, Number((slider as HTMLInputElement).value) / 10);
}
