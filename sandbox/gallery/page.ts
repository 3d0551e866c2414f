import { screens } from './screens';
import { Stage } from './stage';

/** Runs in the gallery's page, which is called after its screen. */
const texts = await (await fetch('/texts.json')).json();
screens[location.pathname.slice(1)]?.(new Stage(texts));
