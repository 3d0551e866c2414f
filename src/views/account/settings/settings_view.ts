import { logAnalyticsEvent, setAnalyticsScreen } from '../../../app/controller/analytics';
import { fetchSetting, toggleSetting, updateSetting } from '../../../app/controller/settings';
import {
  pauseBackgroundMusic,
  playBackgroundMusic,
  playSoundEffect,
  qSetBackgroundMusicVolume,
  qSetSoundFXVolume,
} from '../../../app/controller/sounds';
import type { FormFields } from '../../../framework/types';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { clean, draw, html, type Markup } from '../../../ui/markup';
import { readOutcome, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { standingView } from '../../../ui/registered';
import { type AudioSettings, type SettingsAnswer, settingsPage, type Tab } from './settings_page';

/** The player's settings. Sounds change at once and stay on this device; the rest is the server's, once saved. */
export class SettingsView extends QorView {
  override events: Taps<SettingsView> = {
    'click .bb_close_settings': 'close',
    'click .tab': 'chooseTab',
    'click #music_toggle': 'toggleMusic',
    'click #snd_fx_toggle': 'toggleSoundEffects',
    'input #music_slider': 'changeMusicVolume',
    'input #sfx_slider': 'changeSoundVolume',
    'submit #settings_general_pane': 'saveGeneralSettings',
    'click #sub_email': 'subscribeEmail',
    'click #unsub_email': 'unsubscribeEmail',
    'click #delete_email': 'deleteEmail',
    'click .loadout-settings-row': 'chooseLoadout',
    'click #personal_medic_toggle': 'toggleMedic',
    'click #save_fight_settings': 'saveFightSettings',
  };

  /** As the switch stands: saved or not, it outlives a redraw of the card. */
  medic_enabled = false;

  /** Draws what the server keeps, as the card opens. */
  open(answer: SettingsAnswer, tab?: Tab): this {
    setAnalyticsScreen('settings');
    this.medic_enabled = answer.medic_enabled ?? this.medic_enabled;
    return this.render(answer, tab);
  }

  override render(answer: SettingsAnswer, tab?: Tab, saved?: boolean): this {
    const page = settingsPage(answer, {
      audio: fetchSetting('audio') as AudioSettings,
      medic: this.medic_enabled,
      onWeb: this.framework.currentTarget() === 'web',
      saved,
    });
    const switches = {
      music_switch: toggleSwitch('music_toggle', 'music_enabled', page.music),
      snd_fx_switch: toggleSwitch('snd_fx_toggle', 'snd_fx_enabled', page.snd_fx),
      medic_switch: toggleSwitch('personal_medic_toggle', 'personal_medic', page.medic),
    };
    draw(this.el, html('settings_template', QorLanguage.extend('settings', { ...page, ...switches })));
    this.show(tab ?? (page.has_audio ? 'audio' : 'general'));
    return this;
  }

  close(): void {
    const card = standingView('inline_card');
    if (card) card.dismissCard();
  }

  chooseTab(_event: Event, tab: HTMLElement): void {
    this.show(tab.id.replace('settings_', '') as Tab);
  }

  toggleMusic(_event: Event, control: HTMLElement): void {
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
    await qSetSoundFXVolume();
    playSoundEffect(SAMPLE);
  }

  saveGeneralSettings(event: Event, form: HTMLElement): void {
    event.preventDefault();
    const data = Object.fromEntries(new FormData(form as HTMLFormElement));
    this.save('general', 'save_general_settings/', data);
  }

  async subscribeEmail(_event: Event, button: HTMLElement): Promise<void> {
    if (await this.changeEmail('subscribe', { email: this.email.value })) button.remove();
  }

  async unsubscribeEmail(_event: Event, button: HTMLElement): Promise<void> {
    if (await this.changeEmail('unsubscribe')) button.remove();
  }

  /** Left in its field, the address would come back with the next save. */
  async deleteEmail(_event: Event, button: HTMLElement): Promise<void> {
    if (!(await this.changeEmail('delete'))) return;
    button.parentElement?.remove();
    this.email.value = '';
  }

  chooseLoadout(_event: Event, chosen: HTMLElement): void {
    for (const row of this.el.querySelectorAll('.loadout-settings-row')) {
      row.setAttribute('aria-checked', String(row === chosen));
    }
  }

  toggleMedic(_event: Event, control: HTMLElement): void {
    this.medic_enabled = !this.medic_enabled;
    turn(control, this.medic_enabled);
  }

  saveFightSettings(): void {
    const loadout = this.el.querySelector<HTMLElement>('.loadout-settings-row[aria-checked="true"]');
    const medic = Number(this.medic_enabled);
    this.save('fight', path('save_fight_settings', loadout?.dataset.slot ?? 0, medic));
  }

  private get email(): HTMLInputElement {
    return this.el.querySelector('#settings_email')!;
  }

  private show(tab: Tab): void {
    for (const button of this.el.querySelectorAll('.tab')) {
      const shown = button.id === `settings_${tab}`;
      button.setAttribute('aria-selected', String(shown));
      this.el.querySelector(`#${button.id}_pane`)?.toggleAttribute('hidden', !shown);
    }
  }

  private async save(tab: 'general' | 'fight', request: string, data?: FormFields): Promise<void> {
    const reply = await this.framework.ask<SettingsAnswer>(request, {
      req_id: `SettingsView.save${tab === 'general' ? 'General' : 'Fight'}Settings`,
      data,
    });
    if (reply.state === 'answered') this.render(reply.answer, tab, true);
  }

  /** Tells how it went below the address. */
  private async changeEmail(verb: string, data?: FormFields): Promise<boolean> {
    const reply = await this.framework.ask(`${verb}_email/`, { req_id: `SettingsView.${verb}Email`, data });
    if (reply.state !== 'answered') return false;
    const { success, message } = readOutcome(reply.answer, 'result', trueLike);
    const note = this.el.querySelector('#settings_email_note')!;
    draw(note, clean(message));
    note.className = `field-note ${success ? 'gained' : 'lost'}`;
    return success;
  }
}

const SAMPLE = 'attribute_refill';

const toggleSwitch = (link_id: string, label: string, enabled: boolean): Markup => {
  const texts = QorLanguage.extend('settings', {
    link_id,
    enabled,
    label: QorLanguage.fetch(`settings.${label}`),
  });
  return html('settings_toggle_switch_template', texts);
};

const turn = (control: HTMLElement, on: boolean): void => control.setAttribute('aria-checked', String(on));

/** Sliders go from 0 to 10, volumes to 1. */
function keepVolume(setting: string, slider: HTMLElement): void {
  const level = Number((slider as HTMLInputElement).value);
  updateSetting(setting, level / 10);
  slider.style.setProperty('--level', `${level * 10}%`);
}
