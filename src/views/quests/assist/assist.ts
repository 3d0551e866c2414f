import { trueLike } from '../../../ui/outcome';

export interface Ally {
  u_id: number | string;
  name: string;
  alias?: string;
  image: string;
}

/** Who of the squad lent a hand with a job, or that there would be room for one who does. */
export interface AllianceAssist {
  squad_user?: Ally;
  alias?: string;
  space_avail?: number | string;
}

/** Whether there is something to tell. */
export const isWorthTelling = (
  assist: AllianceAssist | null | undefined,
  canShareContract: unknown,
): assist is AllianceAssist =>
  Boolean(assist && (assist.squad_user || (Number(assist.space_avail) === 1 && trueLike(canShareContract))));
