/*
 * Keeps a player's title on the king's peak and pays for it. A rise checks the needs in the
 * title's table row against the player's troupe, charms and merit, then opens a single award and a
 * daily one, each waiting until it is fetched. The morning renews the daily award; one left over
 * is sent by letter, either when the day ends or when the next title replaces it. Tasks of this
 * kind count campaign progress and are held back by title.
 */
import {
  COMMCONF_KINGS_PEAK_OPEN_LVL,
  KINGS_PEAK_CATEGORY_GLAMOURE_LVL,
  KINGS_PEAK_CATEGORY_KINGS_EXP,
  KINGS_PEAK_CATEGORY_TEAM_SCORE,
  KINGS_PEAK_CATEGORY_TEAM_STAR,
  KINGS_PEAK_DAY_AWARD,
  KINGS_PEAK_LV_AWARD,
  LINEUP_GENERAL_TEAM_PVE,
  TASK_TYPE_KINGS_PEAK,
  type TGeneralDb,
  type TKingsPeakDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { charmLevelsOf } from '../player/charms';
import { everyMorning } from '../player/daily';
import { Deed } from '../player/deeds';
import { A_DAY, type Award, sendForgotten, whenOver } from '../player/endings';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { chapterOf, nextStage } from '../player/progress';
import { claim, taskKinds, taskRow } from '../player/tasks';
import { isToday } from '../store/clock';
import { byKey, fields, num, type Row, rows } from '../store/tables';
import type { Neighbour } from '../world/people';

/** The king's peak: whoever helps the realm may carry a brighter light up the mountain. */

/** States of awards. */
const [WAITS, TAKEN] = [0, 1];

/**
 * A player without a record holds title 0, which has no awards.
 */
export const titleOf = ({ profile }: Player): number => profile.stkingspeakdb?.ikingsjuelv ?? 0;
/** Neighbours climb, too: a title every so many levels. */
const STEP = 8;
/**
 * With 17 levels above the opening one, a neighbour holds title 1 + floor(17 / 8) = 3. Below the
 * opening level it is 0, and the number of table rows is the ceiling.
 */
export function titleOfNeighbour({ progress }: Neighbour): number {
  const climbed = progress - commonNumber(COMMCONF_KINGS_PEAK_OPEN_LVL);
  return climbed < 0 ? 0 : Math.min(rows('t_kings_jue').length, 1 + Math.floor(climbed / STEP));
}
/**
 * Also stops a rise beyond the last title, since there is no row for the next one.
 */
const rowOf = (title: number): Row => byKey('t_kings_jue').get(title) ?? fail('RET_INVALIDPARAM');

/** Takes what the title pays for the day, unless its holder has fetched it. */
function takeLeft({ mdayaward, ikingsjuelv: title }: TKingsPeakDb): Award[] {
  // Title 0 and a fetched award both end here, as neither has the waiting state.
  if (mdayaward[title] !== WAITS) return [];
  // Marked before it is handed over, so the command cannot pay the same day again.
  mdayaward[title] = TAKEN;
  const { idayawardid, idayawardnums } = rowOf(title);
  return [[num(idayawardid), num(idayawardnums)]];
}
whenOver(A_DAY, ({ profile: { stkingspeakdb: peak }, now }) =>
  peak && !isToday(peak.ilastrefreshtime, now) ? takeLeft(peak) : [],
);

/** The title held pays every day. */
everyMorning((player) => {
  // The renewal overwrites both the old states and the refresh time by which a past day is
  // recognised, so leftovers have to be taken before it.
  const peak = player.touch('stkingspeakdb');
  peak.ilastrefreshtime = player.now;
  peak.mdayaward = peak.ikingsjuelv ? { [peak.ikingsjuelv]: WAITS } : {};
});

/**
 * Without a saved team the list is empty, and places whose general is not among the player's are
 * dropped.
 */
const troupe = ({ login }: Player): TGeneralDb[] =>
  Object.values(login.mtypegeneralteam[LINEUP_GENERAL_TEAM_PVE]?.mgeneralteam ?? {}).flatMap(
    ({ iid }) => login.mallgeneral[iid] ?? [],
  );

/** What a title asks for, by kind; nobody meets any other. */
const meets: Readonly<Record<number, (player: Player, x: number, y: number) => boolean>> = {
  // The arguments after the player are the fields that follow the kind in a need. For the team's
  // stars, x = 3 and y = 5 ask for three generals of at least grade 5.
  [KINGS_PEAK_CATEGORY_TEAM_SCORE]: (player, score) => troupe(player).reduce((sum, { iscore }) => sum + iscore, 0) >= score,
  [KINGS_PEAK_CATEGORY_GLAMOURE_LVL]: (player, levels) => charmLevelsOf(player) >= levels,
  [KINGS_PEAK_CATEGORY_KINGS_EXP]: ({ profile }, merit) => (profile.stkingspeakdb?.ikingsjueexp ?? 0) >= merit,
  [KINGS_PEAK_CATEGORY_TEAM_STAR]: (player, count, grade) =>
    troupe(player).filter(({ shqualitylvl }) => shqualitylvl >= grade).length >= count,
};

taskKinds.set(TASK_TYPE_KINGS_PEAK, {
  /** Levels of the campaign are packed closer here than in other lists. */
  count(player, row) {
    if (num(row.icategory) !== Deed.stage) return undefined;
    const { chapter } = nextStage(player);
    // Next stage in chapter 5 with ten levels recorded there gives 510. Chapter 6 starts at 600,
    // so the count keeps growing while a chapter has fewer than 100 levels.
    return 100 * chapter + (chapterOf(player, chapter)?.vpvelvldb.length ?? 0);
  },
  /** Each title brings tasks of its own. */
  claim: (player, task) =>
    num(taskRow(TASK_TYPE_KINGS_PEAK, task)?.igrade) <= titleOf(player) ? claim(player, TASK_TYPE_KINGS_PEAK, task) : undefined,
});

commands({
  CMD_KINGS_PEAK_JUE_UPGRADE(player) {
    const title = titleOf(player) + 1;
    const needs = fields(rowOf(title).vjueneedcf);
    if (player.level < commonNumber(COMMCONF_KINGS_PEAK_OPEN_LVL)) fail('RET_INVALIDPARAM');
    if (!needs.every(([type, x, y]) => meets[num(type)]?.(player, num(x), num(y)))) fail('RET_KINGS_PEAK_NO_UPGRADE');
    const peak = player.touch('stkingspeakdb');
    // Has to come before the title and the day's states change, because takeLeft reads the old
    // title from the record.
    if (title > 1) sendForgotten(player, `做${rowOf(title - 1).ijuename}的日子`, takeLeft(peak));
    peak.ikingsjuelv = title;
    peak.maward[title] = WAITS;
    // The new map drops the old title's day; the new title pays for today at once. Single awards
    // of earlier titles stay in maward and can still be fetched.
    peak.mdayaward = { [title]: WAITS };
    return {};
  },

  CMD_KINGS_PEAK_JUE_AWARD_GET(player, { igetkingsjuelv: title, itype }) {
    const row = rowOf(title);
    const peak = player.touch('stkingspeakdb');
    // An unknown kind of award finds no map and is refused below, as is a title the player has not
    // reached.
    const states = { [KINGS_PEAK_LV_AWARD]: peak.maward, [KINGS_PEAK_DAY_AWARD]: peak.mdayaward }[itype];
    if (!states || states[title] !== WAITS) fail('ALREADY_TAKEN');
    states[title] = TAKEN;
    if (itype === KINGS_PEAK_LV_AWARD) unpack(player, num(row.iawardpktid));
    else player.award(num(row.idayawardid), num(row.idayawardnums));
    return {};
  },
});
