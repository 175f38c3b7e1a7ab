import { services } from '../engine';
import { getUin, getZoneID } from './mirror/identity';

/** What the device remembers: for each player on it, and of the server's configuration. */

const PLACE = 'localuserdata';
type PlayerRecord = { uin?: string; zone?: string; [key: string]: string | undefined };

/** An account has another player in each zone. */
const isOwn = ({ uin, zone }: PlayerRecord) => uin === getUin() && zone === String(getZoneID());

function readRecords(): PlayerRecord[] {
  try {
    const list: unknown = JSON.parse(services.storage.get(PLACE) ?? '[]');
    return Array.isArray(list) ? list.filter((record) => record && typeof record === 'object') : [];
  } catch {
    return [];
  }
}

/** Keeps a value for the current player. */
export function saveLocalUserData(key: string, value: unknown): void {
  const records = readRecords();
  let own = records.find(isOwn);
  if (!own) records.push((own = { uin: getUin(), zone: String(getZoneID()) }));
  own[key] = JSON.stringify(value);
  services.storage.set(PLACE, JSON.stringify(records));
}

/** The value as JSON, for the caller to parse; null when nothing is kept. */
export const getLocalUserData = (key: string): string | null => readRecords().find(isOwn)?.[key] ?? null;

/** Notes each new version of a part of the configuration. */
export function recordVersionHistroyData(module: number | string, version: number | string): void {
  const place = `versionhistory_${module}`;
  const history = services.storage.get(place);
  if (!history) return services.storage.set(place, String(version));
  if (history.split('|').at(-1) !== String(version)) services.storage.set(place, `${history}|${version}`);
}

/** The player chose to watch several fights side by side. */
export const getMutiFightFlag = (): boolean => services.storage.get('mutifight') === 'true';
