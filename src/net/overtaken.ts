import { RET_LEAGUE_APPLYER_IN_OTHER, RET_LEAGUE_FATWA_NO_BOSS, RET_LEAGUE_INSTANCE_BOSS_DIE } from '../proto';

/**
 * Refusals of what somebody else has done, taken or ended meanwhile. Each brings along how things stand now, which the
 * player's data takes in like that of any other reply.
 */
export const overtaken = {
  KILLS_SHORT: 127,
  OIL_SHORT: 150,
  LANTERN_TAKEN: 152,
  BOX_OPENED: 153,
  BOX_EARNED: 154,
  BEING_BUILT: 155,
  MASTER_CALLED: 156,
  GUARDIAN_AWAKE: 157,
  MEMBER_GONE: 158,
  CHIEF_THERE: 159,
  NOT_FRIENDS: 160,
} as const;

const codes = new Set<number>([
  ...[RET_LEAGUE_APPLYER_IN_OTHER, RET_LEAGUE_FATWA_NO_BOSS, RET_LEAGUE_INSTANCE_BOSS_DIE],
  ...Object.values(overtaken),
]);
export const isOvertaken = (code: number): boolean => codes.has(code);
