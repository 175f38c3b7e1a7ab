import { services } from '../engine';
import { getUin, getZoneID } from './mirror/identity';

/** What the device remembers: for each player on it, and of the server's configuration. */

const PLACE = 'localuserdata';
type PlayerRecord = { uin?: string; zone?: string; [key: string]: string | undefined };

/** What a kept text says; null for one that is spoiled, or missing. */
export function parseKept(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}
/** The entries of what was kept as a list; none when it is something else. */
export const entriesOf = <T>(kept: unknown): T[] => (Array.isArray(kept) ? kept.filter((entry) => entry !== null) : []);

const readRecords = (): PlayerRecord[] => entriesOf(parseKept(services.storage.get(PLACE)));
const writeRecords = (records: readonly PlayerRecord[]): void => services.storage.set(PLACE, JSON.stringify(records));

/** An account has another player in each zone. What was kept before zones were noted goes to the first of them who plays. */
function ownRecord(records: readonly PlayerRecord[]): PlayerRecord | undefined {
  const zone = String(getZoneID());
  const known = records.filter(({ uin }) => uin === getUin());
  const own = known.some((record) => record.zone) ? known.find((record) => record.zone === zone) : known[0];
  if (own && !own.zone) {
    own.zone = zone;
    writeRecords(records);
  }
  return own;
}

/** Keeps a value for the current player. */
export function saveLocalUserData(key: string, value: unknown): void {
  const records = readRecords();
  let own = ownRecord(records);
  if (!own) records.push((own = { uin: getUin(), zone: String(getZoneID()) }));
  own[key] = JSON.stringify(value);
  writeRecords(records);
}

/** The value as JSON, for the caller to parse; null when nothing is kept that can be. */
export function getLocalUserData(key: string): string | null {
  const text: unknown = ownRecord(readRecords())?.[key];
  return typeof text === 'string' && parseKept(text) !== null ? text : null;
}
/** What was kept as a list. */
export const getLocalUserList = <T>(key: string): T[] => entriesOf(parseKept(getLocalUserData(key)));

/** Notes each new version of a part of the configuration. */
export function recordVersionHistroyData(module: number | string, version: number | string): void {
  const place = `versionhistory_${module}`;
  const history = services.storage.get(place);
  if (!history) return services.storage.set(place, String(version));
  if (history.split('|').at(-1) !== String(version)) services.storage.set(place, `${history}|${version}`);
}

/** The player chose to watch several fights side by side. */
export const getMutiFightFlag = (): boolean => services.storage.get('mutifight') === 'true';
