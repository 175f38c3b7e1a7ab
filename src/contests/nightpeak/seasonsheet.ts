/*
 * Fills a sheet about the current season from the player's role and the config of his server
 * group. The season number, worked out from server time, picks both the favoured element with its
 * gains and the award, each from a list that repeats.
 */
import type { item } from '../../common/item';
import { getCommConf, getTips } from '../../data/configdata';
import { FontColor } from '../../data/constants';
import { getAttName, getServerTime } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_OVER,
  COMMCONF_NIGHT_PEAK_SEASON_ATTR,
  type TNightPeakRoleInfo,
  type TNightPeakServerCF,
} from '../../proto';
import { ALTAR, inTurn, seasonOf } from './seasons';

/** What a season gives to the generals of an element: two attributes, in hundredths of a percent. */
interface Gain {
  readonly category: number;
  readonly lines: readonly string[];
}

/**
 * An entry holds a category and two pairs of attribute and value. "3:1:500:2:250" gives category 3
 * and the lines +5% and +2.5% after the names of attributes 1 and 2; missing numbers count as 0.
 * With four entries, season 5 takes the first again.
 */
export function gainOf(season: number): Gain {
  const entries = getCommConf(COMMCONF_NIGHT_PEAK_SEASON_ATTR).split('|');
  const [category = 0, ...rest] = (inTurn(entries, season) ?? '').split(':').map(Number);
  const lines = [0, 2].map((at) => `${getAttName(rest[at] ?? 0)}+${(rest[at + 1] ?? 0) / 100}%`);
  return { category, lines };
}

/** The season on one sheet: whom it favours, and what its end is worth to those who come far enough. */
export class seasonsheet extends Component {
  /** By element; 0 for all. */
  signs!: Readonly<Record<number, Node>>;
  lblGains!: readonly [Label, Label];
  lblGrade!: Label;
  lblGradeState!: Label;
  lblWins!: Label;
  lblWinsState!: Label;
  award!: item;
  btnGet!: Node;
  received!: Node;

  show(role: TNightPeakRoleInfo, group: TNightPeakServerCF): void {
    const season = seasonOf(group, getServerTime());
    const { category, lines } = gainOf(season);
    for (const [key, sign] of Object.entries(this.signs)) sign.active = Number(key) === category;
    for (const [i, label] of this.lblGains.entries()) label.text = lines[i];

    const { iseasoncondition1: grade, iseasoncondition2: wins } = group;
    // Shown in the badge's way of counting down: a required grade of 14 reads as 23 - 14 = 9.
    this.lblGrade.text = getTips('aboveclass', ALTAR - grade);
    this.lblWins.text = getTips('winningnumber', wins);
    tell(this.lblGradeState, role.igradelvl >= grade, getTips('noalreadyfinished'));
    tell(this.lblWinsState, role.iwinnums >= wins, `(${role.iwinnums}/${wins})`);

    // Button and mark follow the award status in the role, not the two comparisons above.
    this.btnGet.active = role.iseasonawardstatus === AWARD_GET_STATUS_COMPLETED;
    this.received.active = role.iseasonawardstatus === AWARD_GET_STATUS_OVER;
    const award = inTurn(group.vseasonaward, season);
    // An empty award list yields undefined, and the cell is hidden.
    this.award.node.active = award !== undefined;
    if (award) this.award.setItem(award.iawardid, award.iawardnums);
  }
}

function tell(label: Label, isDone: boolean, otherwise: string): void {
  label.text = isDone ? getTips('alreadyfinished') : otherwise;
  label.node.color = isDone ? FontColor.GREEN : FontColor.WHITE;
}
