/*
 * Runs the tower from inside: it shows one half of fifteen floors, leads from a lamp through the
 * foe panel and the lineup to a fight, and shows the outcome on return. Role info from the server
 * decides the half, the lamps and the climber, and loadInfo redraws them whenever it may have
 * changed. The stored pkRet outlives the scene and drives both the trophy and the darkening of the
 * moon, so it is cleared wherever a win must no longer count. After a fight the trophy comes
 * first, and closing it triggers the redraw.
 */
import { eclipsePicture } from '../../art/prison/lamps';
import { generalFigure } from '../../art/puppet';
import { generalFoes } from '../../battle/lineup/foeline';
import type { item } from '../../common/item';
import { getCommConfInt, getPrisonAllLvlCF, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { getDoubleActivityIsInTime, getItemCount, getProfileDb, mirror, ownGenerals } from '../../data/datamanager';
import { momentText } from '../../data/times';
import { getUserDb, setUserDb } from '../../data/userdata';
import {
  call,
  delay,
  type Figure,
  fadeIn,
  fadeTo,
  type Label,
  type Node,
  type Sprite,
  scaleTo,
  sequence,
  together,
} from '../../engine';
import { ask } from '../../net/ask';
import { reqPrisonGetInfo } from '../../net/requestprotocol';
import {
  COMMCONF_DOUBLE_DROP_AWARD_PRISON_ACTIVE_TIME,
  COMMCONF_PRISON_PK_GENERAL_LVL,
  COMMCONF_PRISON_UNLOCK_ALTAR_MAP_LVL,
  ParamWrapper_SORP as cmd,
  ITEMID_PRISON_FURY,
  ITEMID_PRISON_GALE,
  ITEMID_PRISON_ROCK,
  LINEUP_GENERAL_TEAM_PRISON,
  PK_RET_WIN,
  type TPrisonLvlCF,
} from '../../proto';
import type { blacklayer } from '../../shell/blacklayer';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showFight } from '../../shell/fights';
import { backScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { prisonfoeinfopanel } from './prisonfoeinfopanel';
import { HALF, type prisonitem, type Tower } from './prisonitem';
import { prisonSeason } from './seasons';

const SCENE = 'PrisonScene';
const FLOORS = 2 * HALF;
/**
 * The order must match bufficon, since refreshBuffIcon pairs the two by index.
 */
const BLESSINGS = [ITEMID_PRISON_FURY, ITEMID_PRISON_ROCK, ITEMID_PRISON_GALE];
const VEIL = 200;
const BESIDE = 52;
const battles = ['FightScene', 'MutiFightScene'];

const isDouble = (): boolean => getDoubleActivityIsInTime(COMMCONF_DOUBLE_DROP_AWARD_PRISON_ACTIVE_TIME);
const topText = (): string => getTips('prisontop', momentText(prisonSeason()?.next ?? 0));
const hasWon = (): boolean => getUserDb('pkRet') === PK_RET_WIN;

/** Inside the tower: a road of fifteen lamps to the moon, and fifteen more under the eclipse. */
export class prisonscene extends scenebase implements Tower {
  override readonly mood = 'cell';
  override isfitView = false;
  cells!: readonly prisonitem[];
  /** The player's best, beside the lamp that burns. */
  climber!: Figure;
  /** The half under the moon, the one under the eclipse, and the sparks above it. */
  bg1!: Node;
  bg2!: Node;
  bg2effect!: Node;
  /** Says that nobody is left above, and when they come back. */
  toplab!: Label;
  /** How many layers of each blessing wait for the next fight. */
  bufficon!: readonly item[];
  switchaninode!: Node;
  eclipse!: Sprite;
  blacklayer!: blacklayer;

  private current: TPrisonLvlCF | null = null;
  private isFromeFight = false;

  /**
   * The arrow looks up lookAgain only when called; that field is initialised further down, so
   * naming it directly here would store undefined.
   */
  protected override readonly eachMorning = (): void => this.lookAgain();

  override onLoad(): void {
    super.onLoad();
    const { enable, fromscene = '' } = shell.SceneData;
    this.isFromeFight = enable && battles.includes(fromscene);
    // Forgets the result of a fight elsewhere, which must not count as one in the tower.
    if (!this.isFromeFight) setUserDb('pkRet', null);
    this.blacklayer.setCallBack(this, this.onClickAniOut);
    this.blacklayer.addShadow(255);
    this.blacklayer.node.active = this.switchaninode.active = false;
    // Lamps and climber stay hidden until loadInfo has both the floors and the role info.
    for (const { node } of [...this.cells, this.climber]) node.active = false;
    // Whoever has just beaten the first lord sees the moon darken.
    this.showHalf((getUserDb('prisonRoleInfo')?.imaxlvl ?? 0) > HALF + Number(hasWon()));
    this.refreshBuffIcon();
  }
  override start(): void {
    super.start();
    // An ordinary visit draws at once from stored data and again when the answer comes. After a
    // fight the first drawing waits, so that a trophy can be shown before the lamps move on.
    if (!this.isFromeFight) this.loadInfo();
    reqPrisonGetInfo(() => {
      if (this.isValid && !(this.isFromeFight && this.showTrophy())) this.loadInfo();
    });
  }

  // ---- the tower

  loadInfo(): void {
    const levels = getPrisonAllLvlCF(getProfileDb()?.stprisondb?.iid)?.vlvl.slice(0, FLOORS);
    const role = getUserDb('prisonRoleInfo');
    // Without floors or role info, whatever is on screen stays as it was.
    if (!levels || !role) return;
    this.refreshBuffIcon();
    const { imaxlvl } = role;
    const hard = imaxlvl > HALF;
    // imaxlvl is the floor to be fought next, so with 30 floors a value of 31 means that all are
    // beaten.
    const isTop = imaxlvl > levels.length;
    this.toplab.node.active = isTop;
    this.toplab.text = isTop ? topText() : '';
    // Just after a win over floor 15, imaxlvl is 16. In onLoad the test 16 > 15 + 1 then fails and
    // keeps the moon half up, and here the change is played. Without a fresh win, 16 shows the
    // eclipse half directly.
    if (imaxlvl === HALF + 1 && hasWon()) this.scheduleOnce(() => this.turnToHard(), 0.02);
    else this.showHalf(hard);
    // Above the last floor nothing matches, and the floor chosen before is kept.
    this.current = levels.find(({ shlvl }) => shlvl === imaxlvl) ?? this.current;
    for (const [i, cell] of this.cells.entries()) {
      // Fifteen lamps serve both halves: in the upper one the first lamp takes index 15, which is
      // floor 16. Lamps without a floor are hidden.
      const level = levels[i + (hard ? HALF : 0)];
      cell.node.active = level !== undefined;
      if (level) cell.setData(this, level, imaxlvl);
    }
    // Floor 20 gives 20 - 1 - 15 = 4, the fifth lamp. At the top, 31 is held to 30, so the climber
    // stands at the last lamp. A value of 0 gives index -1, hence no lamp and no climber.
    this.showClimber(this.cells[Math.min(imaxlvl, levels.length) - 1 - (hard ? HALF : 0)]);
  }
  private showClimber(cell: prisonitem | undefined): void {
    // Highest iscore comes first; a player without generals leaves best undefined, which hides the
    // figure.
    const [best] = ownGenerals().sort((a, b) => b.iscore - a.iscore);
    const { node } = this.climber;
    node.active = cell !== undefined && best !== undefined;
    if (!cell || !best) return;
    this.climber.data = generalFigure(best.iid, 0, 'tiny');
    this.climber.play('idle', true);
    // The figure stands left of the lamp and looks at it.
    const { x, y } = cell.node.parent!;
    node.setPosition(x - BESIDE, y - 6);
  }
  private showHalf(hard: boolean): void {
    this.bg1.active = !hard;
    this.bg2.active = this.bg2effect.active = hard;
    // turnToHard fades two of these nodes from 0, so full opacity is restored whenever a half is
    // simply shown.
    for (const node of [this.bg1, this.bg2, this.bg2effect]) node.opacity = 255;
  }
  /** The moon darkens: whoever has beaten the first lord sees it once. */
  private turnToHard(): void {
    // With the win cleared, the next loadInfo takes the plain showHalf path instead of starting
    // the change again.
    setUserDb('pkRet', null);
    // The block lasts until done calls endBlock, at the end of a chain in which each step starts
    // the next: 1 second for the new half, 1 for the veil, 0.6 for the announcement and 0.4 of
    // rest. Breaking the chain anywhere would leave the block in place.
    this.beginBlock();
    this.bg2.active = true;
    this.bg2.opacity = 0;
    const veil = this.blacklayer.node;
    const done = call(() => {
      this.endBlock();
      this.bg1.active = false;
      this.bg2effect.active = true;
      this.bg2effect.opacity = 0;
      this.bg2effect.runAction(fadeIn(1));
    });
    const announce = call(() => {
      this.eclipse.picture = eclipsePicture();
      Object.assign(this.switchaninode, { active: true, opacity: 0, scale: 0.7 });
      this.switchaninode.runAction(sequence(together(fadeIn(0.5), scaleTo(0.6, 1, 1, 'backOut')), delay(0.4), done));
    });
    const darken = call(() => {
      Object.assign(veil, { active: true, opacity: 0 });
      veil.runAction(sequence(fadeTo(1, VEIL), announce));
    });
    this.bg2.runAction(sequence(fadeIn(1), darken));
  }
  /**
   * The veil and the announcement stay up after the change until the black layer calls back here.
   */
  private onClickAniOut(): void {
    this.blacklayer.node.active = this.switchaninode.active = false;
  }

  refreshBuffIcon(): void {
    for (const [i, cell] of this.bufficon.entries()) {
      const count = getItemCount(BLESSINGS[i]);
      cell.setItem(BLESSINGS[i], count);
      cell.setItemNum(count);
      if (count) cell.setBgAndIconColor_white();
      else cell.setShaderGray();
    }
  }

  // ---- a fight

  showLevelInfoPanel(level: TPrisonLvlCF): void {
    void openPanel<prisonfoeinfopanel>(this, 'prison/prisonfoeinfopanel', level);
  }
  /** Who goes; whoever has chosen fights. */
  showLine(): void {
    const least = getCommConfInt(COMMCONF_PRISON_PK_GENERAL_LVL);
    // One general at or above the required level is enough; otherwise a toast names that level and
    // no lineup opens.
    if (!ownGenerals().some(({ shlvl }) => shlvl >= least)) return showToast(getTips('prisonlevel', least));
    const floor = getUserDb('prisonRoleInfo')?.vprisonlvldb.find(({ shlvl }) => shlvl === this.current?.shlvl);
    const shadows = (floor?.vpaspkprofilewrapper ?? []).flatMap(({ stgeneraldb }) => stgeneraldb ?? []);
    // Shadows without life left are dropped, so a floor worn down by earlier fights shows only
    // those still standing.
    const foe = generalFoes(shadows.filter(({ iprisoncurhp }) => iprisoncurhp > 0));
    void commpanelmanager.lineUpAgainst(foe, this, LINEUP_GENERAL_TEAM_PRISON, (skip) => this.reqFight(skip));
  }
  private reqFight(skip: boolean): void {
    const { current } = this;
    if (!current) return;
    // Kept outside the scene because showTrophy needs the floor that was fought, while after a win
    // current moves on to the next one.
    mirror.tLastPrisonLvlCF = current;
    const data = { fighttype: FightType.PvpPrison };
    // Runs only once the request has succeeded, so pkRet and the doubling are read at that moment
    // and not when the fight was asked for.
    const tell = () =>
      showFight({ fromscene: SCENE, data }, skip && { on: this, result: getUserDb('pkRet'), doubled: isDouble() });
    // Refused, since the season has turned: then the tower stands there as it is now.
    ask(cmd.CMD_PRISON_PK, { imaplvl: current.shlvl }, tell, { waiting: false, onFail: this.lookAgain });
  }
  private readonly lookAgain = (): void => reqPrisonGetInfo(() => this.isValid && this.loadInfo());

  /** The gift beside the lamp that was just lit; false when there was none. */
  private showTrophy(): boolean {
    const gift = mirror.tLastPrisonLvlCF?.vextraaward ?? [];
    // Only a win on a floor with an extra award shows a trophy; the false result tells callers to
    // redraw the tower themselves.
    if (!gift.length || !hasWon()) return false;
    void commpanelmanager.showPveTrophyPanel(this, gift, { title: getTips('getawardtip'), doubled: isDouble() });
    return true;
  }
  showGift({ vextraaward }: TPrisonLvlCF): void {
    // Closing this panel also leads to loadInfo, which must not take an older win for a new one.
    setUserDb('pkRet', null);
    void commpanelmanager.showPveTrophyPanel(this, vextraaward, { title: getTips('awardtitle'), doubled: isDouble() });
  }
  onPanelRemoveEvent(name: string): void {
    // When the fight's result closes, the redraw happens at once only if no trophy follows.
    // Otherwise it waits until the trophy panel closes too.
    if (name === 'pveresult' ? !this.showTrophy() : name === 'pvetrophypanel') this.loadInfo();
  }

  // ---- ways on

  private showPenetraliumPanel(): void {
    const role = getUserDb('prisonRoleInfo');
    if (!role) return;
    const needed = getCommConfInt(COMMCONF_PRISON_UNLOCK_ALTAR_MAP_LVL);
    // Reaching the needed value exactly is enough, since only a lower imaxlvl is turned away.
    if (role.imaxlvl < needed) return showToast(getTips('openaftercustomsclearancetip2', needed));
    // Its lights burn for a next fight, and its patients sleep well until then.
    if (this.toplab.node.active) return showToast(topText());
    void openPanel(this, 'prison/penetraliumpanel');
  }
  private leave(): void {
    setUserDb('pkRet', null);
    backScene();
  }
  protected override readonly taps: Taps = {
    closebtn: () => this.leave(),
    penetraliumbtn: () => this.showPenetraliumPanel(),
    boxbtn: () => openPanel(this, 'prison/boxpanel'),
  };
}
