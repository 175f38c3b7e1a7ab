import { changeBanner } from '../../../src/battle/widgets/looks';

/** What a buff raises. */
export default () => changeBanner('incbuffitem', true);
