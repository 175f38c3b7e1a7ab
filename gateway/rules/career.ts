import {
  CAREER_DAY_AWARD,
  CAREER_LV_AWARD,
  type CareerDb,
  CareerDbSchema,
  COMMCONF_CAREER_OPEN_LVL,
  create,
  ITEMID_CAREER_VALUE,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { everyMorning } from '../player/daily';
import { A_DAY, whenOver } from '../player/endings';
import type { Player } from '../player/player';
import { dayOf, isToday } from '../store/clock';
import { byKey, num, rows } from '../store/tables';
import { tellZone } from '../world/news';

/** Day awards by class: 0 waits to be collected. */
const [WAITS, TAKEN] = [0, 1];
const FIRST_WEEK = 7;
/** Whoever holds the highest class lights the lamps of the town; the announcement says so. */
const LIT = 122;

const isZoneNew = ({ opened, now }: Player): boolean => dayOf(now) - dayOf(opened) < FIRST_WEEK;

whenOver(A_DAY, ({ profile: { stcareerdb: career }, now }) => {
  const row = byKey('t_career').get(career?.icareerlv ?? 0);
  if (!career || !row || isToday(career.ilastrefreshtime, now) || career.mdayaward[career.icareerlv] !== WAITS) return [];
  career.mdayaward[career.icareerlv] = TAKEN;
  return [[num(row.idayawardid), num(row.idayawardnums)]];
});

/** The salary of the class held is paid every day; what was left of earlier classes waits on. */
everyMorning(({ profile: { stcareerdb }, now }) => {
  if (!stcareerdb?.icareerlv) return;
  stcareerdb.mdayaward[stcareerdb.icareerlv] = WAITS;
  stcareerdb.ilastrefreshtime = now;
});

/** The head frames of all classes so far, as far as the player lacks them. */
function frame(player: Player, level: number): void {
  const frames = rows('t_career')
    .slice(0, level)
    .map((row) => num(row.frame));
  for (const id of frames) if (id && !player.count(id)) player.award(id);
}

/** Merits are counted, not spent. Whoever asks again hasn't heard that he has risen, and hears it now. */
function rise(player: Player, career: CareerDb, level: number): void {
  if (level > 0 && level === career.icareerlv) return;
  const row = byKey('t_career').get(level);
  if (!row || level !== career.icareerlv + 1) fail('RET_INVALIDPARAM');
  if (player.count(ITEMID_CAREER_VALUE) < num(row.icareernums)) fail('RET_INVALIDPARAM');
  career.icareerlv = level;
  career.mdayaward[level] = WAITS;
  career.ilastrefreshtime = player.now;
  if (isZoneNew(player)) player.award(num(row.iopenzoneawardid), num(row.iopenzoneawardnums));
  else player.award(num(row.iawardid), num(row.iawardnums));
  frame(player, level);
}

function pay(player: Player, career: CareerDb, level: number): void {
  if (career.mdayaward[level] === TAKEN) return;
  const row = byKey('t_career').get(level);
  if (!row || career.mdayaward[level] !== WAITS) fail('ALREADY_TAKEN');
  career.mdayaward[level] = TAKEN;
  player.award(num(row.idayawardid), num(row.idayawardnums));
  if (level === rows('t_career').length) tellZone(player, LIT, {});
}

const awards: Readonly<Record<number, typeof rise>> = { [CAREER_LV_AWARD]: rise, [CAREER_DAY_AWARD]: pay };

commands({
  CMD_GET_CAREER_AWARD(player, { icareerlv, itype }) {
    if (player.level < commonNumber(COMMCONF_CAREER_OPEN_LVL)) fail('LEVEL_TOO_LOW');
    const career = (player.profile.stcareerdb ??= create(CareerDbSchema));
    const give = awards[itype] ?? fail('RET_INVALIDPARAM');
    give(player, career, icareerlv);
    return { stcareerdb: career };
  },
});
