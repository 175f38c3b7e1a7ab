/*
 * Arranges the parts of the shared playerRow as a revenge row and hands pverevengeitem its labels,
 * with lblTime serving as lblDefeatTime.
 */
import { pverevengeitem } from '../../../src/campaign/map/pverevengeitem';
import { group } from '../../../src/kit';
import { playerRow } from './pveassistitem';

export default () => {
  const { head, lblNickName, lblPower, lblTime, parts, size } = playerRow('revenge', 'red');
  return group({ name: 'pverevengeitem', ...size }, ...parts).with(pverevengeitem, {
    head,
    lblNickName,
    lblPower,
    lblDefeatTime: lblTime,
  });
};
