import { getNightPeakGradeCF, getTips } from '../../data/configdata';
import { getProfileDb, mirror } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { PK_RET_WIN } from '../../proto';
import { numbertoChange } from '../../shell/numbers';

/** A caption and its value; null keeps what stands there. */
export type Line = readonly [caption: string, value: string | null];

const signed = (value: number): string => `${value < 0 ? '-' : '+'}${Math.abs(value)}`;
/** From here on a place counts, not a score. */
const LEGENDARY = 14;
/** From here on the altar's score counts, not stars. */
const ALTAR = 23;

/** What a championship fight has changed. */
export function championshipLines(): Line[] {
  const role = getUserDb('championShipsRoleDb');
  if (!role) return [];
  if (role.igradelvl < LEGENDARY) {
    const fight = getUserDb('championShipsPkInfo');
    return [
      [getTips('getscoretip2'), fight ? signed(fight.iiniscore) : null],
      [getTips('currentscoretip'), fight ? String(role.itotalscore) : null],
    ];
  }
  const before = mirror.championShipsoldrank;
  const rise: Line = before
    ? [getTips('rankuptip'), String(Math.abs(before - role.irankidx))]
    : [getTips('promotionlegendaryranktip'), ''];
  return [rise, [getTips('currentranktip'), String(role.irankidx)]];
}

/** What a fight on the night's peak has changed. */
export function nightPeakLines(): Line[] {
  const report = getUserDb('nightPeakPkReport');
  const grade = report && getNightPeakGradeCF(report.igradelvlnew);
  if (!report || !grade) return [];
  const stars = (lit: number, all: number) => '★'.repeat(lit) + '☆'.repeat(Math.max(0, all - lit));
  const high = report.igradelvlnew >= ALTAR;
  const rank = high
    ? grade.igradename + getTips('rankno', report.ialtarrank)
    : `${grade.igradename}(${stars(report.inewlvlstar, grade.istar)})`;
  const lines: Line[] = [
    [getTips('fightnightwinnumtip'), String(report.iwinnum)],
    [getTips('fightnightranktip'), rank],
    [getTips('fightnightitemnumtip'), String(report.iaddaltarscore)],
  ];
  if (high) lines.push([getTips('fightnightaltarscoretip'), `x${report.iscore}`]);
  else if (report.stpkreport?.shpkret === PK_RET_WIN && report.istarnum > 0)
    lines.push([getTips('fightnightgetstartip'), '★'.repeat(report.istarnum)]);
  return lines;
}

/** What the giant shadow has lost in a fight, and to the player so far, where that is known. */
export function worldBossLines(): Line[] {
  const hurt = (getUserDb('pkReport')?.vinigenerals ?? []).reduce((sum, { icountdamage }) => sum + icountdamage, 0);
  const boss = getUserDb('worldbossinfo')?.ibossid ?? 0;
  const total = getProfileDb()?.stbossintrusiondb?.mbossdb[boss]?.ihurttotal ?? 0;
  const lines: Line[] = [[getTips('damagevalue'), numbertoChange(hurt)]];
  if (total) lines.push([getTips('damagetotal'), numbertoChange(total)]);
  return lines;
}
