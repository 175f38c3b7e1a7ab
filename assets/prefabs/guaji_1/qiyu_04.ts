import { pveqiyuctrl } from '../../../src/campaign/travel/pveqiyuctrl';
import { announcement } from './qiyu_01';

/** A small gain on the way. */
export default () => announcement('qiyu_04', [{ clip: 'qiyu2_04', emblem: 'gift', tip: 'eventname0' }]).with(pveqiyuctrl);
