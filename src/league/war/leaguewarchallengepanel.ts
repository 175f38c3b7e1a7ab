/*
 * Shows one lantern in three ways: on the player's own side it is at peace, on the enemy's it can
 * be attacked for one to three stars, and in ruins it offers an attack for the league's buff. The
 * scene passes place, position, side and stage to show, which keeps them for the methods that fill
 * the panel. An attack isn't fought here: the choice goes back to the scene, which opens the
 * line-up panel, and this panel hides.
 */
import { greatLantern } from '../../art/leaguewar/lanterns';
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import type { commonstaritem } from '../../common/commonstaritem';
import { getCommConf, getCommConfInt, getTips } from '../../data/configdata';
import { LEAGUEWAR_STAGE_TYPE } from '../../data/constants';
import { getAttName } from '../../data/datamanager';
import type { Button, ClickEvent, Label, Node, Sprite } from '../../engine';
import {
  COMMCONF_LEAGUE_BATTLE_BUFF_ADD_TYPE_RATE,
  COMMCONF_LEAGUE_BATTLE_BUFF_UPPER_LIMIT,
  LEAGUE_BATTLE_RUINS_STAR,
  type TPositionInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import {
  awardAt,
  degrees,
  hasRuinTries,
  isSignedUp,
  lightStars,
  ownTries,
  ownWar,
  ruinTries,
  SIDES,
  STARS,
  scoresOf,
  showLine,
  warSchedule,
} from './war';

const { TYPE_PREPARE, TYPE_END } = LEAGUEWAR_STAGE_TYPE;

interface WarScene extends PanelOwner {
  showPveLinePanel(index: number, star: number): void;
  showBattlelogPanel(isEnemy: boolean, isDefence: boolean): void;
}
/** What a level of the buff adds to an attribute: its name, what it adds now, and with one level more. */
export interface BuffRow {
  readonly node: Node;
  readonly bufftypetiplab: Label;
  readonly curbufflab: Label;
  readonly jiantou: Node;
  readonly nextbufflab: Label;
}

/** Who guards a lantern, and three ways to steal it. Of ruins there is still something to be had for the whole league. */
export class leaguewarchallengepanel extends panelbase<WarScene> {
  enemybg!: Node;
  ourbg!: Node;
  enemylineuplab!: Label;
  stars!: readonly commonstaritem[];
  heads!: readonly pvelinehead[];
  powernum!: Label;
  defensetiplab!: Label;
  listAward!: scrollview;
  /** The lantern of one's own side, where nothing can be attacked. */
  peacenode!: Node;
  /** Says that an easier attack brings less; hidden for ruins. */
  explainlab!: Node;

  /** What hangs at the house of each side. */
  lanterns!: Readonly<Record<'enemy' | 'own', Sprite>>;

  oneandtwostarinfonode!: Node;
  /** For one, two and three stars. */
  degreebtn!: readonly Button[];
  degreelab!: readonly Label[];
  scorelab!: readonly Label[];
  challengtimelab!: Label;
  /** Where the attacks of those who fight are counted, others read why they can't. */
  unsigned!: readonly Node[];

  threestarinfonode!: Node;
  challengtimelab2!: Label;
  challengtimelab3!: Label;
  lvlab!: Label;
  buffs!: readonly BuffRow[];
  challengebtn!: Button;

  /**
   * Counted from 1, as the awards are; the scene and the lantern pictures count from 0 and get one
   * less.
   */
  private pos = 1;
  private bEnemyPos = true;
  private stageType = 0;

  /**
   * The fields are set before loadInfo, which reads them throughout. Without a position nothing is
   * filled in.
   */
  override show(father: PanelOwner | null, place: number, position: TPositionInfo, isEnemy: boolean, stage: number): void {
    super.show(father);
    Object.assign(this, { pos: place, bEnemyPos: isEnemy, stageType: stage });
    if (position) this.loadInfo(position);
  }

  private loadInfo(position: TPositionInfo): void {
    if (!warSchedule()) return;
    const isRuined = position.istarnum >= STARS;
    const side = this.bEnemyPos ? 'enemy' : 'own';
    this.enemylineuplab.text = getTips(this.bEnemyPos ? 'enemylineup' : 'ourlineup');
    this.enemylineuplab.node.color = side === 'enemy' ? '#FFE6D8' : SIDES.own;
    this.enemybg.active = this.bEnemyPos;
    this.ourbg.active = this.peacenode.active = !this.bEnemyPos;
    // At most one of these two nodes is on: enemy lanterns show one or the other by their stars,
    // and the player's own show neither but the peace node.
    this.oneandtwostarinfonode.active = this.bEnemyPos && !isRuined;
    this.threestarinfonode.active = this.bEnemyPos && isRuined;
    this.explainlab.active = !isRuined;
    // The nodes switched just above decide what is filled, so this has to come after them.
    if (this.threestarinfonode.active) this.showRuins(position);
    if (this.oneandtwostarinfonode.active) this.showDegrees();
    this.defensetiplab.text = getTips('defencesucctimes', position.idefensesucnums);
    lightStars(this.stars, position.istarnum);
    // The picture is chosen by side, place and stolen stars, held to three at most.
    this.lanterns[side].picture = greatLantern(side, this.pos - 1, Math.min(STARS, position.istarnum));
    this.managerBtnState(position);
    this.powernum.text = String(position.iscore);
    showLine(this.heads, position);
    this.listAward.show(awardAt(this.pos)?.vaward ?? []);
  }

  private showDegrees(): void {
    const [rates, row] = [degrees(), awardAt(this.pos)];
    const scores = row ? scoresOf(row) : [];
    for (const [i, label] of this.degreelab.entries()) {
      // A rate or score that the configuration lacks leaves its label empty.
      label.text = rates[i] === undefined ? '' : getTips('degreenum', rates[i]);
      this.scorelab[i].text = scores[i] === undefined ? '' : getTips('addscorenum', scores[i]);
    }
    this.showTries(this.challengtimelab);
  }
  /** Only those who fight have attacks to count. */
  private showTries(label: Label): void {
    // Switches off the whole parent, so the caption goes along with the number.
    label.node.parent!.active = isSignedUp();
    label.text = ownTries();
  }

  private showRuins(position: TPositionInfo): void {
    const level = ownWar()?.ibuffnums ?? 0;
    const highest = getCommConfInt(COMMCONF_LEAGUE_BATTLE_BUFF_UPPER_LIMIT);
    this.challengtimelab2.text = ruinTries(position);
    this.showTries(this.challengtimelab3);
    this.lvlab.text = `${level}/${highest}`;
    // Entries are type:rate, joined by a bar: '1:150|2:200' fills two rows and hides the rest. The
    // filter drops the empty entry that splitting an empty text gives, which would otherwise show
    // a row of NaN.
    const entries = (getCommConf(COMMCONF_LEAGUE_BATTLE_BUFF_ADD_TYPE_RATE) || '').split('|').filter(Boolean);
    for (const [i, row] of this.buffs.entries()) {
      const [type, rate] = (entries[i] ?? '').split(':').map(Number);
      row.node.active = entries[i] !== undefined;
      if (!row.node.active) continue;
      const isFull = level >= highest;
      // Rates are hundredths of a percent for each level: at level 3 a rate of 150 gives 4.5% now
      // and 6% with the next level.
      const now = (level * rate!) / 100;
      row.bufftypetiplab.text = getAttName(type!);
      row.curbufflab.text = isFull ? getTips('full_', now) : `${now}%`;
      // At the highest level there is nothing to go on to, so the arrow and the next value are
      // hidden.
      row.jiantou.active = row.nextbufflab.node.active = !isFull;
      row.nextbufflab.text = `${((level + 1) * rate!) / 100}%`;
    }
  }

  private managerBtnState(position: TPositionInfo): void {
    const mayFight = this.stageType !== TYPE_END && this.stageType !== TYPE_PREPARE && isSignedUp();
    // An attack can't ask for more stars than are left: with one stolen, two remain, and the
    // buttons for one and two stars work while the third doesn't. Ruins leave none.
    const left = STARS - position.istarnum;
    for (const note of this.unsigned) note.active = !isSignedUp();
    for (const [i, button] of this.degreebtn.entries()) button.interactable = mayFight && i < left;
    // Ruins go by the tries of this position instead, as no stars are left there to count.
    this.challengebtn.interactable = mayFight && hasRuinTries(position);
  }

  private attack(star: number): void {
    // The scene counts places from 0: the lantern at place 6 is passed on as 5.
    this.father?.showPveLinePanel(this.pos - 1, star);
    this.hide(true);
  }
  private askForRuins(): void {
    // Runs once the player has agreed; until then this panel stays open. The star value marks the
    // attack as one on ruins.
    const attack = () => this.attack(LEAGUE_BATTLE_RUINS_STAR);
    void commpanelmanager.showOkCancelPanel(this.father, getTips('challengruinstip'), attack);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    // A target that is no degree button gives -1, hence 0, which counts as no attack; the first
    // button gives 1.
    const star = 1 + this.degreebtn.findIndex(({ node }) => node === event.target);
    if (star) this.attack(star);
    if (name === 'challengebtn') this.askForRuins();
    if (name === 'looklab') {
      // Opens the log on the side of this lantern, at the defences.
      this.father?.showBattlelogPanel(this.bEnemyPos, true);
      this.hide(true);
    }
  }
}
