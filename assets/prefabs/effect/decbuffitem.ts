import { changeBanner } from '../../../src/battle/widgets/looks';

/** What a buff lowers. */
export default () => changeBanner('decbuffitem', false);
