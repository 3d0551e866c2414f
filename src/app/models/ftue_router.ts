import type { EventName } from '../../events';
import type { EventData, Framework } from '../../framework/types';
import { path } from '../../ui/path';
import { standingView } from '../../ui/registered';
import { sayUnreadable } from '../../ui/unreadable';
import { askPatiently } from '../controller/asleep';
import { logFunnelStage } from '../tutorial/funnel';
import { stages } from '../tutorial/stages';

/** What a screen does once it has rendered: it puts the element that the stage points at in front of `args`. */
export interface PostRenderInstruction {
  // biome-ignore lint/suspicious/noExplicitAny: the target goes in front of whatever `args` holds
  callback?: (...args: any[]) => unknown;
  scope?: object;
  args?: unknown[];
  /** The target is an element, not its selector. */
  no_id_div?: boolean;
  should_perform_click?: boolean;
}

interface StageRoute {
  /** The app has just started in this stage: its screen isn't there yet. */
  from_launch?: boolean;
  name?: unknown;
}

/** Leads a new player through the tutorial, stage by stage, as the server names them. */
export class FTUERouter {
  current_key = '';
  app_ready = false;
  ftue_completed = false;
  FTUEPostRenderObject: PostRenderInstruction = {};

  constructor(readonly framework: Framework) {
    framework.subscribe(this, 'app');
  }

  handleEvent(event: EventName, data: EventData): void {
    if (event === 'ftue_ready_to_route') this.app_ready = true;
    if (event === 'do_ftue_route') this.doRoute(data.key, data);
    if (event === 'updateFTUEStage') this.updateFTUEStage();
  }

  doRoute(stage: string, { from_launch }: StageRoute): void {
    if (!this.app_ready || stage === this.current_key) return;
    this.doLogFunnelStage(this.current_key);
    // A stage that nobody here knows was the end already.
    const toldEnd = this.ftue_completed || (this.current_key !== '' && !stages[this.current_key]);
    this.current_key = stage;
    this.framework.notify('ftue_disable_header_footer', 'app');
    this.clearFTUEPostRenderObject();
    const show = stages[stage];
    if (show) show(this, from_launch === true);
    else if (!toldEnd) this.announceEnd();
  }

  announceEnd(): void {
    this.framework.notify('ftue_completed', 'home');
    this.framework.notify('ftue_completed', 'app');
  }

  /** Asks the server to move on. The answer's player record brings the next stage. */
  async updateFTUEStage(): Promise<void> {
    const stage = this.current_key;
    const reply = await askPatiently(path('ftue_stage_update_trigger', stage), {
      req_id: 'FtueRouter.updateFTUEStage',
    });
    // Without a next stage, nothing on the page leads on.
    if (reply.state === 'answered' && this.current_key === stage) sayUnreadable();
  }

  /** A stage that this version doesn't know leads nobody any more. */
  isInFtue(): boolean {
    return this.app_ready && !this.ftue_completed && stages[this.current_key] !== undefined;
  }

  getCurrentStep(): string {
    return this.current_key;
  }

  doLogFunnelStage(stage: string): void {
    if (stage) logFunnelStage(stage);
  }

  getFTUEPostRenderObject(): PostRenderInstruction {
    return this.FTUEPostRenderObject;
  }

  setFTUEPostRenderObject(instruction: PostRenderInstruction): void {
    this.FTUEPostRenderObject = instruction;
  }

  clearFTUEPostRenderObject(): void {
    this.FTUEPostRenderObject = {};
  }

  destroy(): void {
    this.framework.unsubscribe(this);
    const host = standingView('new_ftue_host_char_panel_view');
    if (host) {
      host.clearCallbacks();
      host.close();
    }
    this.app_ready = false;
    this.current_key = '';
    this.clearFTUEPostRenderObject();
  }
}
