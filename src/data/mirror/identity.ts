import { getConfigStruct } from '../configdata';

// Before anybody signs in, account "1" in zone 1 holds what the device remembers.
const identity = { uin: '1', zone: 1, token: '', watched: '' };

/** The account's id. */
export const getUin = (): string => identity.uin;
export function setUin(uin: string): void {
  identity.uin = uin;
}

export const getZoneID = (): number => identity.zone;
export function setZoneID(zone: number): void {
  identity.zone = zone;
}

export const getToken = (): string => identity.token;
export function setToken(token: string): void {
  identity.token = token;
}

/** The player's own key, "zone_account". */
export const getZoneID_Uin = (): string => `${identity.zone}_${identity.uin}`;

export const isOwnZoneIdUin = (zone: number, uin: string): boolean =>
  Number(zone) === identity.zone && String(uin) === identity.uin;

/** Key of the other player whose team is being looked at. */
export const getCurSearchUin = (): string => identity.watched;
export function setCurSearchUin(key: string): void {
  identity.watched = key;
}

export const getZoneName = (zone: number): string => getConfigStruct('mserverinfoMap', zone)?.sname ?? '';
