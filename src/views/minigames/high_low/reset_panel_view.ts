import type { Taps } from '../../../plugins/qor_view';
import { BottomPanel } from '../../../ui/panel';
import { part } from './texts';

interface Reset {
  /** Hands won in the round that would end. */
  wins: number;
  reset(button: HTMLElement): Promise<void>;
}

/** For whoever has little time left. */
export class MinigameResetPanelView extends BottomPanel {
  override events: Taps<MinigameResetPanelView> = {
    'click #minigame_reset': 'reset',
    'click .bb_close_panel': 'close',
  };

  private round!: Reset;

  override postInit(options: Reset & Parameters<BottomPanel['postInit']>[0]): void {
    super.postInit(options);
    this.round = options;
  }

  override render(): void {
    this.slideIn(part('minigame_reset_panel_template', { wins: this.round.wins }));
  }

  async reset(_event: Event, button: HTMLElement): Promise<void> {
    await this.round.reset(button);
    this.close();
  }
}
