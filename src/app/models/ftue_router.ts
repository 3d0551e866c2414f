import type { Framework } from '../../framework/types';

/** What a screen of the tutorial does once it has rendered. */
export interface PostRenderInstruction {
  // biome-ignore lint/suspicious/noExplicitAny: the target goes in front of whatever `args` holds
  callback?: (...args: any[]) => unknown;
  scope?: object;
  args?: unknown[];
  no_id_div?: boolean;
  should_perform_click?: boolean;
}

export interface StageRoute {
  from_launch?: boolean;
  name?: unknown;
}

/** Leads a new player through the tutorial, stage by stage. */
export class FTUERouter {
  current_key = '';
  ftue_completed = false;
  FTUEPostRenderObject: PostRenderInstruction = {};

  constructor(readonly framework: Framework) {}

  isInFtue(): boolean {
    return false;
  }

  getCurrentStep(): string {
    return this.current_key;
  }

  doRoute(_stage: string, _route: StageRoute): void {}

  doLogFunnelStage(_stage: string): void {}

  getFTUEPostRenderObject(): PostRenderInstruction {
    return this.FTUEPostRenderObject;
  }

  setFTUEPostRenderObject(instruction: PostRenderInstruction): void {
    this.FTUEPostRenderObject = instruction;
  }

  destroy(): void {}
}
