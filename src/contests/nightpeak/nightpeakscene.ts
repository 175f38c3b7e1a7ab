/*
 * Runs the contest scene from the role, opponents and last report kept in the user data. loadInfo
 * chooses between a bout and a duel, and reqPK or fightBout lead into fight, which sends the
 * request and passes the outcome on. When the result panel goes away, loadInfo chooses again.
 * Beside this, a tick each second counts down to the end of the hours, and a box shows the next
 * award of the day. Automatic fighting hangs on one flag in mirror, which a bout, a refusal, an
 * unanswered request or a lack of fights clears.
 */
import { levelpassawardfloatbox } from '../../common/levelpassawardfloatbox';
import { getCommConfInt, getNightPeakGradeCF, getNightPeakServersCF, getTips } from '../../data/configdata';
import { FightType, GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import * as countdownmanager from '../../data/countdownmanager';
import { getFightFoeNum, getFightSkipCfg, getServerTime, mirror, setFightFoeNum, setFightSkipCfg } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { getUserDb, setUserDb } from '../../data/userdata';
import type { Label, Node, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { reqGetNightPeakDayilyAward, reqNightPeakGetRoleInfo } from '../../net/requestprotocol';
import {
  COMMCONF_NIGHT_PEAK_PK_SKIP_GRADE,
  ParamWrapper_SORP as cmd,
  PK_RET_NOTOVER,
  RET_PK_OVER,
  SHOP_PRICETYPE_NIGHT_PEAK,
  type THotDataInfo,
  type TNightPeakRoleInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { showFight } from '../../shell/fights';
import { backScene, getCanvas, showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { nightpeakbout } from './nightpeakbout';
import type { nightpeakbuypanel } from './nightpeakbuypanel';
import type { nightpeakduel } from './nightpeakduel';
import type { nightpeakresult } from './nightpeakresult';
import { isPromotion, momentToday, windowEnd } from './seasons';

const BOX = 'ghostvalley/levelpassawardfloatbox';

/** Full stars at a grade that only a bout leads out of. */
function isInBout({ igradelvl, istarnum }: TNightPeakRoleInfo): boolean {
  // At grade 9, if the config asks for 4 stars, 4 mean a bout and 3 another duel. A grade without
  // config never counts as a bout.
  const grade = getNightPeakGradeCF(igradelvl);
  return grade !== null && isPromotion(igradelvl) && istarnum >= grade.istar;
}

/** The stage in the lantern street: fight after fight, up the grades; at some of them a bout against several. */
export class nightpeakscene extends scenebase {
  override readonly mood = 'contest';
  duel!: nightpeakduel;
  bout!: nightpeakbout;
  /** What is left of the hours in which fights go on. */
  seasontext2!: Label;
  toggleSkipFight!: Toggle;
  nodeLevelPassFloatBox!: Node;
  private foes: readonly THotDataInfo[] = [];
  /**
   * Server time at which the running hours end. While it is 0, as in a bout, everySecond neither
   * counts down nor leaves the scene.
   */
  private dayEndTime = 0;
  private box: levelpassawardfloatbox | null = null;

  protected override readonly eachMorning = (): void =>
    reqNightPeakGetRoleInfo(() => {
      // The reply may arrive after the scene has gone, and then there is nothing left to fill.
      if (!this.isValid) return;
      // A new season may have begun, with a lower grade that can't skip fights.
      this.readSkip();
      this.loadInfo();
      this.loadLevelPassAward();
    });

  override onLoad(): void {
    super.onLoad();
    this.readSkip();
    this.toggleSkipFight.onChange = () => this.onSkip();
  }
  override start(): void {
    super.start();
    this.loadInfo();
    countdownmanager.setTickCallback(() => this.everySecond());
    this.everySecond();
    this.loadLevelPassAward();
  }
  /**
   * Keeps the countdown manager going, through which the tick callback set in start is reached.
   */
  override update(): void {
    countdownmanager.update();
  }

  // ---- what is shown

  loadInfo(): void {
    const role = getUserDb('nightPeakRoleInfo');
    // Without a role the bout's node is shown, but neither view is filled and the opponents stay
    // as they were.
    const isBout = !role || isInBout(role);
    this.bout.node.active = isBout;
    this.duel.node.active = !isBout;
    if (!role) return;
    this.foes = getUserDb('nightPeakMatchInfo') ?? [];
    if (isBout) this.showBout(role);
    else this.showDuel(role);
  }
  private showBout(role: TNightPeakRoleInfo): void {
    const { foes } = this;
    this.dayEndTime = 0;
    // In a bout the player picks his opponent, so automatic fighting must not carry over from the
    // duels.
    this.setToggleIsCheck(false);
    // The stored number makes the message appear once per bout. After a duel against 1, a bout
    // against 3 finds 1 < 3, congratulates and stores 3; showing the bout again stays quiet. The
    // next duel stores its own number through reqPK.
    if (getFightFoeNum() < foes.length) {
      void commpanelmanager.showOkCancelPanel(this, getTips('congratulationspromotiontip'), undefined, { okOnly: true });
      setFightFoeNum(foes.length);
    }
    this.bout.show(role, foes, (foe) => this.fightBout(foe));
  }
  private showDuel(role: TNightPeakRoleInfo): void {
    const report = getUserDb('nightPeakPkReport');
    if (report && report.ipkret !== PK_RET_NOTOVER) {
      // The panel gets a copy because the report itself is marked as not over right afterwards.
      // That mark keeps the next loadInfo from opening the same result again, and without the copy
      // the panel could read it as a loss.
      void openPanel<nightpeakresult>(this, 'nightpeak/nightpeakresult', { ...report });
      report.ipkret = PK_RET_NOTOVER;
    }
    this.dayEndTime = this.endOfHours;
    this.everySecond();
    this.duel.show(role, this.foes, () => this.fightByItself());
  }
  /** When the hours that run now are over; 0 between them. */
  private get endOfHours(): number {
    const group = getNightPeakServersCF(getUserDb('nightPeakRoleInfo')?.igroupid);
    // With hours from second 43200 to 50400, a look at 45000 finds 50400, which momentToday turns
    // into a server time. At 50400 itself these hours no longer count.
    const end = group ? windowEnd(group, getServerTime()) : 0;
    return end && momentToday(end);
  }
  /** The lanterns go out at the end of the hours, and everybody goes home. */
  private everySecond(): void {
    // Only a countdown that was running can end in leaving; a duel shown between the hours stays
    // open.
    if (!this.dayEndTime) return;
    // The next opening hours may begin right after these.
    if (this.dayEndTime <= getServerTime()) this.dayEndTime = this.endOfHours;
    if (this.dayEndTime) this.seasontext2.text = getCountDownTime(this.dayEndTime, true).countdown;
    else backScene();
  }
  /** The panel that sells fights calls it. */
  refreshTimes(): void {
    this.duel.refreshTimes();
  }
  onPanelRemoveEvent(name: string): void {
    // A fight may have changed grade, stars and opponents, so the choice between bout and duel is
    // made anew.
    if (name === 'pveresult') this.loadInfo();
    // Another panel may have paid out the award that is shown here.
    else this.loadLevelPassAward();
  }

  // ---- fights

  private onFightButton(): void {
    const role = getUserDb('nightPeakRoleInfo');
    // An opponent must be ready, and no automatic fighting may be under way, before a tap can
    // start or buy anything.
    if (!this.duel.isReady) return showToast(getTips('searchopponents'));
    if (mirror.bnightpeakfightauto) return showToast(getTips('autochallenge'));
    if (!role) return;
    // Without fights left the tap leads to the buying panel instead; true tells it that a fight
    // was wanted.
    if (role.ifreetimes > 0) this.reqPK();
    else this.showBuyPanel(true);
  }
  /** Goes on as long as there are fights. */
  private fightByItself(): void {
    // Flag and remaining fights are read afresh on each call, so switching the toggle off stops
    // the chain before its next fight.
    if (!mirror.bnightpeakfightauto) return;
    if ((getUserDb('nightPeakRoleInfo')?.ifreetimes ?? 0) > 0) return this.reqPK();
    showToast(getTips('nofighttimes'));
    this.setToggleIsCheck(false);
  }
  /** While it goes by itself, no result waits for a tap. */
  fightOver(): void {
    panelOf(getCanvas(), 'pve/pveresult')?.hide();
  }
  setToggleIsCheck(on: boolean): void {
    mirror.bnightpeakfightauto = on;
    this.duel.refreshAuto();
  }

  /** Fights whoever has come; the panel that sells fights calls it when the player was about to. */
  reqPK(): void {
    // A duel is fought against the first opponent on the list; an empty list only brings a
    // message.
    const [foe] = this.foes;
    if (!foe) return showToast(getTips('searchopponents'));
    setFightFoeNum(this.foes.length);
    this.fight(foe, this.toggleSkipFight.checked, true);
  }
  private fightBout(foe: THotDataInfo): void {
    this.fight(foe, this.bout.toggleSkip.checked);
  }
  private fight(foe: THotDataInfo, skip: boolean, hideSkip?: boolean): void {
    const done = () => {
      // The opponent is used up once the fight is accepted. Until the duel is ready again, the
      // fight button and the auto toggle start no other.
      this.duel.isReady = false;
      setUserDb('pkingPlayerHotDataMap', foe.mhotdata);
      // The hideSkip key is present for duels only; a bout passes nothing, and spreading undefined
      // adds no key.
      const data = { fighttype: FightType.PvpNight, ...(hideSkip && { hideSkip }) };
      // A skipped fight is given this scene and the result from pkReport; one that is to be
      // watched gets false instead.
      showFight({ fromscene: 'NightPeakScene', data }, skip && { on: this, result: getUserDb('pkReport')?.shpkret });
      if (skip) this.loadLevelPassAward();
    };
    const onFail = ({ shresultid }: { shresultid: number }) => {
      // A refusal ends automatic fighting, or the same request could be refused over and over.
      this.setToggleIsCheck(false);
      // The fight was over already; the refusal has brought the present state.
      if (shresultid === RET_PK_OVER) this.loadInfo();
    };
    // A request that was never answered stops automatic fighting too.
    const onDone = (isAnswered: boolean) => isAnswered || this.setToggleIsCheck(false);
    ask(cmd.CMD_NIGHT_PEAK_PK, { ipaszoneid: foe.izoneid, spasuin: foe.suin }, done, { waiting: false, onFail, onDone });
  }

  private get maySkip(): boolean {
    // A missing role counts as grade 0. With a limit of 10, grade 10 may skip and grade 9 may not.
    return (getUserDb('nightPeakRoleInfo')?.igradelvl ?? 0) >= getCommConfInt(COMMCONF_NIGHT_PEAK_PK_SKIP_GRADE);
  }
  private readSkip(): void {
    // No stored choice counts as 1, so skipping is on by default once the grade allows it.
    this.toggleSkipFight.checked = this.maySkip && (getFightSkipCfg(GB_FIGHT_SKIP_TYPE.NIGHT_PEAK) ?? 1) === 1;
  }
  private onSkip(): void {
    const { toggleSkipFight, maySkip } = this;
    if (maySkip) return setFightSkipCfg(GB_FIGHT_SKIP_TYPE.NIGHT_PEAK, Number(toggleSkipFight.checked));
    // Below the grade the tick is taken back and nothing is stored, so an earlier choice survives.
    toggleSkipFight.checked = false;
    const grade = getNightPeakGradeCF(getCommConfInt(COMMCONF_NIGHT_PEAK_PK_SKIP_GRADE));
    if (grade) showToast(grade.igradename + getTips('duanlimitlvopen'));
  }

  // ---- awards of the day

  private loadLevelPassAward(): void {
    const role = getUserDb('nightPeakRoleInfo');
    const awards = getNightPeakServersCF(role?.igroupid)?.vdayaward ?? [];
    if (!role || !awards.length) return;
    // Awards count from 0 but their statuses from 1. With statuses set for 1 and 2 out of 5, next
    // is 2 and the box shows place 3. Once all are set, it stays on place 5.
    const next = awards.findIndex((_, i) => !role.mdayawardstatus[i + 1]);
    const index = next < 0 ? awards.length : next + 1;
    if (!this.box) {
      // When loadPrefab returns no builder the method ends without a box, and the callback runs it
      // again. The box is built once; later calls only update it.
      const build = resmanager.loadPrefab(BOX, () => this.isValid && this.loadLevelPassAward());
      this.box = build?.().getComponent(levelpassawardfloatbox) ?? null;
      if (!this.box) return;
      this.nodeLevelPassFloatBox.addChild(this.box.node);
      this.box.setGetLabelRight(true);
      this.box.setGetAwardCallback((place) => this.getDayilyAward(place));
    }
    this.box.updateNightPeakDayWinAward(awards[index - 1], role.mdayawardstatus[index], index);
  }
  private getDayilyAward(place: number): void {
    reqGetNightPeakDayilyAward(place, ({ vawardlist }) => {
      showCommAwardPanel(vawardlist);
      this.loadLevelPassAward();
    });
  }

  // ---- ways on

  private showBuyPanel(toFight: boolean): void {
    void openPanel<nightpeakbuypanel>(this, 'nightpeak/nightpeakbuypanel', toFight);
  }
  protected override readonly taps: Taps = {
    btnClose: () => {
      // The flag is kept in mirror and not in the scene, so closing clears it explicitly.
      this.setToggleIsCheck(false);
      backScene();
    },
    btnShop: () => showScene('ShopScene', { fromscene: 'NightPeakScene', type: SHOP_PRICETYPE_NIGHT_PEAK }),
    btnaltar: () => openPanel(this, 'nightpeak/nightpeakaltarpanel'),
    rankBg: () => openPanel(this, 'nightpeak/nightpeakcombopanel'),
    addbtn: () => this.showBuyPanel(false),
    btnpk: () => this.onFightButton(),
    togglefightauto: () => {
      this.setToggleIsCheck(!mirror.bnightpeakfightauto);
      // Switched on with an opponent ready, the first fight starts at once; switched off,
      // fightByItself returns without doing anything.
      if (this.duel.isReady) this.fightByItself();
    },
  };
}
