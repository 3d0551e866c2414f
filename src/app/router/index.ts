import type { Framework } from '../../framework/types';
import { redirect } from '../open_screen';
import { cardResponse } from './help';
import { redirectFromStub, redirectWithArray } from './links';

/** Turns server answers and links into screens. */
export const Router = {
  init(framework: Framework): void {
    framework.log('Router :: Initialized');
  },
  redirect,
  redirectWithArray,
  redirectFromStub,
  cardResponse,
};
