import { tellMissingScreens } from './missing_screens';

/** What the sandbox adds to the game's page. */

new EventSource('/sandbox/reload').onmessage = () => location.reload();
tellMissingScreens();
