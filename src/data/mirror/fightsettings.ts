import { getLocalUserData, saveLocalUserData } from '../localrecords';

// Kept on the device, so that the player chooses once.
const read = (key: string): number | null => {
  const value = Number.parseInt(getLocalUserData(key) ?? '', 10);
  return Number.isNaN(value) ? null : value;
};

/** 1 or 2. */
export const getFightSpeed = (): number => read('fightspeed') ?? 1;
export const setFightSpeed = (speed: number): void => saveLocalUserData('fightspeed', speed);
/** The player has chosen a speed, be it the slow one. */
export const hasSetFightSpeed = (): boolean => read('fightspeed') !== null;

/** 1 when battles of this contest (GB_FIGHT_SKIP_TYPE) are skipped, 0 when not; null before anybody chose. */
export const getFightSkipCfg = (contest: number): number | null => read(`fightskip_${contest}`);
export const setFightSkipCfg = (contest: number, skip: number): void => saveLocalUserData(`fightskip_${contest}`, Number(skip));
