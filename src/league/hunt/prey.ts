import { isOwnZoneIdUin } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { TFatwaBossInfo, TFatwaHurnter } from '../../proto';
import { partOf } from '../../shell/numbers';

/** The killers whom the league hunts, and their master, as its record has them. */

/** What a killer and their master have in common. */
export interface Prey {
  readonly ibossid: number;
  readonly ibossimportant: number;
  readonly ibosslv: number;
  readonly ifullhp: number;
  readonly icurhp: number;
  readonly mhurnter: { [key: string]: TFatwaHurnter };
}

/** By the key of whoever found them; also those who have fallen. */
export const killers = (): { [finder: string]: TFatwaBossInfo } => getUserDb('leagueDataDB')?.stfatwainfo?.mbossinfo ?? {};
export const forget = (finder: string): void => void delete killers()[finder];

const isOwn = ({ izoneid, suin }: TFatwaBossInfo): boolean => isOwnZoneIdUin(izoneid, suin);
/** The player's own comes first. */
const present = (): TFatwaBossInfo[] => Object.values(killers()).sort((a, b) => Number(isOwn(b)) - Number(isOwn(a)));
const isAlive = ({ icurhp }: TFatwaBossInfo): boolean => icurhp > 0;
/** The one whom the player has found or called, while he lives. */
export const ownKiller = (): TFatwaBossInfo | undefined => present().find((killer) => isOwn(killer) && isAlive(killer));

/** The living, and behind them the player's own when he has fallen. */
export function shownKillers(): TFatwaBossInfo[] {
  const all = present();
  return [...all.filter(isAlive), ...all.filter((killer) => isOwn(killer) && !isAlive(killer))];
}

export const overlordOf = () => getUserDb('leagueDataDB')?.stoverlordinfo;
export const livingOverlord = () => {
  const overlord = overlordOf()?.stoverlordbossinfo;
  return overlord?.icurhp ? overlord : undefined;
};

/** Life that is left; null while nothing is known of it. */
export const lifeOf = ({ icurhp, ifullhp }: Prey) => (ifullhp ? partOf(icurhp, ifullhp) : null);
