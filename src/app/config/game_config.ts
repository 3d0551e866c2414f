import { joined } from '../../plugins/joined';
import { featureGates } from './feature_gates';
import { gameplay } from './gameplay';
import { images } from './images';
import { links } from './links';
import { services } from './services';
import { unread } from './unread';

/** The game's own settings, laid over `AppConfig` at start. */
export const GameConfig = joined({ services, links, images, featureGates, gameplay, unread });
