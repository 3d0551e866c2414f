import { setClock } from './clock';
import { offerDeeds } from './deeds';

/** What the sandbox adds to the game's page. */

setClock();

let build: string | undefined;
new EventSource('/sandbox/reload').onmessage = ({ data }) => {
  build ??= data;
  if (build !== data) location.reload();
};
offerDeeds();
