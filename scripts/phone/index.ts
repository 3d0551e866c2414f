import { build } from '../build';
import { layOut } from './lay_out';

await build();
await layOut(['android', 'amazon', 'ios']);
