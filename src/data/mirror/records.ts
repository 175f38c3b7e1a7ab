import type { TLoginDataOut, TProfileDb } from '../../proto';
import { getUserDb } from '../userdata';

/** A record of the player's state by its name; the stored one, so that changes are seen everywhere. */
export const getLoginDataOut = <K extends keyof TLoginDataOut>(field: K): TLoginDataOut[K] | null =>
  getUserDb('loginDataOut')?.[field] ?? null;

/** The player's profile; null before the game is entered. */
export const getProfileDb = (): TProfileDb | null => getUserDb('loginDataOut')?.stprofiledb ?? null;

export const getNick = (): string => getProfileDb()?.snick ?? '';
