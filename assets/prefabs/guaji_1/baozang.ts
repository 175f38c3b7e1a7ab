import { pvetraveleventmesteryboxani } from '../../../src/campaign/travel/pvetraveleventmesteryboxani';
import { mapChest } from './baoxiang';

/** A mystery box: what is in it has to be earned. */
export default () => mapChest('baozang', ['mysterybox', 'mystery']).with(pvetraveleventmesteryboxani);
