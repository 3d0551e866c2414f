import { setClock } from './clock';
import { offerDeeds } from './deeds';
import { showErrors } from './errors';

/** What the sandbox adds to the game's page. */

showErrors();
setClock();

let build: string | undefined;
new EventSource('/sandbox/reload').onmessage = ({ data }) => {
  build ??= data;
  if (build !== data) location.reload();
};
offerDeeds();
