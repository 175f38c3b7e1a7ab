import { COMMCONF_ZONE_MAINTAIN_TIME, RET_MAINTENANCE_ZONE, RET_NOT_OPEN_ZONE } from '../../proto';
import { getCommConf, getConfigStruct, getStringValue } from '../configdata';
import { dateToString } from '../times';
import { getZoneID } from './identity';

/** What the player reads when the server refuses with this code; '' for one without a text. */
export function getServerErrorCodeMsg(code: number): string {
  if (code === RET_MAINTENANCE_ZONE) return getCommConf(COMMCONF_ZONE_MAINTAIN_TIME);
  const text = getStringValue('errocodestring', code, 'desc');
  if (code !== RET_NOT_OPEN_ZONE) return text;
  const opening = getConfigStruct('mserverinfoMap', getZoneID())?.iopentime ?? 0;
  return text.replace('%s', opening > 0 ? dateToString(opening) : '');
}
