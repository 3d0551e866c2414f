import deployment from '../src/app/config/deployment.json' with { type: 'json' };
import { findMistakes } from './deployment';
import { Mistake } from './mistake';

// Imported before all else: the game's configuration can't even be read with an address missing.
const mistakes = findMistakes(deployment);
if (mistakes.length > 0) {
  throw new Mistake(['Mend src/app/config/deployment.json:', ...mistakes].join('\n  '));
}
