/*
 * Fills one row of the record list for three contests whose records differ in shape. `updateItem`
 * branches on the message's type name; each branch writes into the layout of its own contest,
 * through shared helpers for name, time, outcome and change, while the other two layouts are
 * hidden. The row remembers what it was given last, and a click acts on that: revenge goes back to
 * the panel through a callback, any other click puts the stored report into the user data and
 * opens the fight scene.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getCaveSpringDB, getServerTime } from '../../data/datamanager';
import { secondToAgoString } from '../../data/times';
import { setUserDb } from '../../data/userdata';
import { type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import {
  CAVE_SPRING_ENEMY_RECORD,
  CAVE_SPRING_PK_RECORD,
  CHAMPION_CHG_TYPE_INHERIT_RANK,
  CHAMPION_CHG_TYPE_INHERIT_SCORE,
  CHAMPION_CHG_TYPE_RANK_CHG,
  CHAMPION_CHG_TYPE_SCORE_CHG,
  HOT_DATA_NICK,
  PK_RET_FAIL,
  PK_RET_WIN,
  type TCaveSpringInfo,
  type TChampionShipsInfo,
  type TCrossLadderInfo,
} from '../../proto';
import { showScene } from '../../shell/navigation';
import type { championshipsrankicon } from './championshipsrankicon';

/** A fight of the battlefield, of the championships, or of the high ladder. */
export type FightRecord = TCaveSpringInfo | TChampionShipsInfo | TCrossLadderInfo;

export interface RecordRow {
  readonly record: FightRecord;
  readonly isLast: boolean;
  /** The battlefield's: fights whoever has beaten the player. */
  readonly revenge: (record: TCaveSpringInfo) => void;
}

/** What every contest tells of a fight; each has places of its own for it. */
export interface RecordLayout {
  /**
   * The root of the layout; `showFight` compares it with the others to decide which one stays
   * visible.
   */
  readonly node: Node;
  /** Of the head, from the middle of the row. */
  readonly headX: number;
  readonly lblNickname: Label;
  readonly lblHappenTimeDesc: Label;
  readonly iconWinOrLose: Sprite;
  readonly lblWinLose: Label;
  readonly lblStrScore: Label;
  readonly lblScore: Label;
}

/**
 * Indexes into both `words` and `winLoseFrames`, so the two must keep the same order.
 */
const [WIN, LOSE] = [0, 1];
/**
 * The key of the text for `getTips`, and the colour that goes with it.
 */
const words = [
  ['win', '#9A2C27'],
  ['lose', '#416890'],
] as const;
const [GAIN, LOSS] = ['#9A2C27', '#4D7A47'];
const [RISE, FALL] = ['#39EC5D', '#F7698B'];
/**
 * The type decides how a change is written: a score keeps its plain sign, as in -15, while a rank
 * gets an arrow, as in ↑8.
 */
const scoreChanges: readonly number[] = [CHAMPION_CHG_TYPE_SCORE_CHG, CHAMPION_CHG_TYPE_INHERIT_SCORE];
const rankChanges: readonly number[] = [CHAMPION_CHG_TYPE_RANK_CHG, CHAMPION_CHG_TYPE_INHERIT_RANK];

/** Places won or lost: the arrow tells which, and the number keeps its sign. */
const rankChange = (change: number): string => (change ? `${change > 0 ? '↑' : '↓'}${change}` : '--');

/** How one fight ended, against whom, when, and what it has changed. */
export class darknightbattlefieldrecordpanelitem extends Component {
  itemHeadImage!: playerhead;
  darknight!: RecordLayout;
  championships!: RecordLayout;
  highladder!: RecordLayout;
  winLoseFrames!: readonly [Picture, Picture];
  btnBattle!: Node;
  lblItemCost!: Label;
  ranknode!: Node;
  guide!: Node;
  leftrankicon!: championshipsrankicon;
  rightrankicon!: championshipsrankicon;
  splitLineDown!: Node;
  /**
   * Null until the first update; clicks before that do nothing.
   */
  private row: RecordRow | null = null;

  updateItem(_index: number, row: RecordRow): void {
    this.row = row;
    // The line only separates rows, so the last one goes without.
    this.splitLineDown.active = !row.isLast;
    const { record } = row;
    // The type name tells the members of the union apart and narrows the record for each branch.
    switch (record.$typeName) {
      case 'Google.SORP.TCaveSpringInfo':
        return this.showBattlefield(record);
      case 'Google.SORP.TChampionShipsInfo':
        return this.showChampionship(record);
      case 'Google.SORP.TCrossLadderInfo':
        return this.showLadder(record);
    }
  }

  private showBattlefield(record: TCaveSpringInfo): void {
    const { darknight: layout } = this;
    // The kind of the record stands for the outcome here: an enemy's record counts as lost and
    // offers revenge, the player's own counts as won, and any other kind has no outcome.
    const isFoe = record.itype === CAVE_SPRING_ENEMY_RECORD;
    this.itemHeadImage.createByServerData(record);
    this.itemHeadImage.setPlayer(record.izoneid, record.suin);
    this.showFight(layout, record.snick, record.itime);
    this.showOutcome(layout, isFoe ? LOSE : record.itype === CAVE_SPRING_PK_RECORD ? WIN : undefined);
    this.btnBattle.active = isFoe;
    // The fight costs nothing while free ones are left, otherwise one ticket. If the battlefield's
    // data has not arrived, free fights count as 0 and the price shows 1.
    this.lblItemCost.text = (getCaveSpringDB()?.ifreepknums ?? 0) > 0 ? '0' : '1';
    this.showChange(layout.lblScore, record.iscore, String(record.iscore));
  }
  private showChampionship(record: TChampionShipsInfo): void {
    const { championships: layout } = this;
    const { ichgscore: change, ichgtype, igradelvlold: before, igradelvlnew: after } = record;
    this.showAgainst(layout, record);
    if (scoreChanges.includes(ichgtype)) {
      layout.lblStrScore.text = getTips('score');
      this.showChange(layout.lblScore, change, String(change));
    } else if (rankChanges.includes(ichgtype)) {
      layout.lblStrScore.text = getTips('ranking');
      this.showChange(layout.lblScore, change, rankChange(change));
    }
    // The pair of badges appears only when the grade has moved. From 5 to 7 both are shown with
    // the rising colour, since a higher number is a higher grade; from 14 to 14 the node is hidden
    // and the badges are left alone.
    this.ranknode.active = before !== after;
    if (before === after) return;
    this.guide.color = before < after ? RISE : FALL;
    this.leftrankicon.setData(before);
    this.rightrankicon.setData(after);
  }
  private showLadder(record: TCrossLadderInfo): void {
    const { highladder: layout } = this;
    this.showAgainst(layout, record);
    layout.lblStrScore.text = getTips('ranking');
    // A change of -3 reads ↓-3 in the colour of a loss; 0 reads -- and takes the colour of a gain.
    this.showChange(layout.lblScore, record.ichgrank, rankChange(record.ichgrank));
  }

  /**
   * Championships and ladder carry the opponent as a card with hot data instead of flat fields.
   * The card may be absent, in which case the name is empty and the head gets an empty set of
   * data.
   */
  private showAgainst(layout: RecordLayout, { stpashotdatainfo: card, itime, shpkret }: TChampionShipsInfo | TCrossLadderInfo) {
    this.itemHeadImage.createByHotData(card?.mhotdata ?? {});
    this.itemHeadImage.setPlayer(card?.izoneid, card?.suin);
    this.showFight(layout, card?.mhotdata[HOT_DATA_NICK] ?? '', itime);
    this.showOutcome(layout, shpkret === PK_RET_WIN ? WIN : shpkret === PK_RET_FAIL ? LOSE : undefined);
  }
  private showFight(layout: RecordLayout, name: string, time: number): void {
    // Exactly one layout may be visible, also when the row showed a record of another contest
    // before.
    for (const { node } of [this.darknight, this.championships, this.highladder]) node.active = node === layout.node;
    // One head serves all three layouts, so it has to move to the place that the chosen one
    // reserves for it.
    this.itemHeadImage.node.x = layout.headX;
    layout.lblNickname.text = name;
    layout.lblHappenTimeDesc.text = secondToAgoString(getServerTime() - time);
  }
  private showOutcome({ iconWinOrLose, lblWinLose }: RecordLayout, outcome: number | undefined): void {
    // Without an outcome both stay undefined, and the label falls back to white.
    const [word, colour] = outcome === undefined ? [] : words[outcome];
    lblWinLose.node.color = colour ?? '#FFFFFF';
    if (word) lblWinLose.text = getTips(word);
    if (outcome !== undefined) iconWinOrLose.picture = this.winLoseFrames[outcome];
  }
  private showChange(label: Label, change: number, text: string): void {
    label.node.color = change >= 0 ? GAIN : LOSS;
    label.text = text;
  }

  // ---- what the player can do

  private get battlefieldRecord(): TCaveSpringInfo | null {
    // Only battlefield records can be replayed or avenged. For the others this is null, which
    // makes `onBtnClick` return early.
    const record = this.row?.record;
    return record?.$typeName === 'Google.SORP.TCaveSpringInfo' ? record : null;
  }
  onBtnClick({ target }: ClickEvent): void {
    const record = this.battlefieldRecord;
    if (!record) return;
    if (target.name === 'btnBattle') this.row?.revenge(record);
    else this.replay(record);
  }
  private replay(record: TCaveSpringInfo): void {
    // Report and fighters are stored before the scene is requested, because the data passed to it
    // holds neither of them.
    setUserDb('pkReport', record.stpkreport);
    setUserDb('caveSpringPkInfo', record.stpkinfo);
    showScene(
      'FightScene',
      { fromscene: 'DarkNightBattleFieldScene', data: { fighttype: FightType.PvpDark, again: true } },
      true,
    );
  }
}
