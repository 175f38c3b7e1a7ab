/*
 * Shows who lies off the isles and sends the fights against them. When an answer has come,
 * loadInfo reads isles() and redraws boats, countdowns, herbs and the open info panel from it. A
 * single fight goes out at once through reqFightBoss, or waits as a plan until the line-up panel
 * closes and onPanelRemoveEvent sends it. Sweeping all boats also passes through the line-up panel
 * but ends in Attack, which holds back while a plan is set; so whoever opens that panel must first
 * set or clear the plan.
 */
import type { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { AssistScene, type pveassistpanel } from '../../campaign/travel/pveassistpanel';
import { getCommConfInt, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import * as countdownmanager from '../../data/countdownmanager';
import { getCurrentLv, getMagicHerb, getServerTime } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Button, Node } from '../../engine';
import { ask } from '../../net/ask';
import { showErrMsg } from '../../net/resultcodes';
import {
  COMMCONF_FAIRYLAND_ONE_KEY_MOP_UP_OPEN_LVL,
  ParamWrapper_SORP as cmd,
  FAIRYLAND_MONSTER_PK_TYPE_ONE_KEY_MOP_UP,
  FAIRYLAND_MONSTER_TYPE_MINI_BOSS,
  LEAGUE_FATWA_SKIP_PK,
  LINEUP_GENERAL_TEAM_FAIRYLAND,
  RET_FAIRYLAND_NO_MIN_BOSS,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, getCanvas, showScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { openPanel, panelOf } from '../../shell/openpanel';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { Prefab } from '../../shell/widgets/cells';
import { fairylandboatitem } from './fairylandboatitem';
import type { fairylandbossinfopanel } from './fairylandbossinfopanel';
import { isles } from './isles';
import { HELP, islescene } from './islescene';

const SCENE = 'FairylandIntruderScene';
/**
 * Serves both to open the panel and to find it again, so the two have to agree.
 */
const INFO = 'fairyland/fairylandbossinfopanel';

/** Where each guest lies, and how near: x, y and scale. */
const BERTHS = [
  [1199, 152, 1],
  [1198, -55, 1],
  [800, 127, 0.9],
  [585, 58, 0.9],
  [837, -200, 1],
  [1090, -250, 1],
  [1483, -58, 1],
  [1583, 188, 1],
  [931, 294, 0.8],
  [197, 188, 0.8],
  [364, -54, 0.9],
  [328, -253, 1],
  [516, 271, 0.8],
  [597, -249, 1],
  [126, -136, 1],
  [913, -4, 1.1],
] as const;
/**
 * Width and height before scaling. Place 0 takes the large pair, the others the usual one.
 */
const [LARGE, USUAL] = [[446, 272] as const, [220, 180] as const];

/**
 * One countdown per place; loadInfo adds it under this name and tickCallback reads it.
 */
const tagOf = (place: number | string): string => `tagBoatCDEnd${place}`;
const intruders = () => isles()?.stfairylandbossdb?.mbossinfo;

/** A fight that waits until the line-up stands. */
interface Plan {
  /**
   * These four travel with the request, as ipkoptype, ipknums, ipktype and iidx.
   */
  readonly action: number;
  readonly count: number;
  readonly skips: number;
  readonly place: number;
  /**
   * Not sent: it decides which type of fight the fight scene shows.
   */
  readonly kind: number;
}

/** The sea off the isles at dusk: black sails, a great ship, and chests that have gone adrift. */
export class fairylandIntruderscene extends islescene {
  uinode!: Node;
  boatPrefab!: Prefab;
  oneKeySweep!: Button;

  /**
   * By place. A boat is made once and then given new data at each load, so loading again doesn't
   * pile up nodes.
   */
  private readonly boats = new Map<number, fairylandboatitem>();
  private plan: Plan | null = null;

  override start(): void {
    super.start();
    this.reqSendBossInfo();
  }
  /**
   * The answer may arrive after the scene has been left, hence the look at isValid before anything
   * is drawn.
   */
  readonly reqSendBossInfo = (): void =>
    ask(cmd.CMD_GET_BOSS_FAIRYLAND, {}, () => this.isValid && this.loadInfo(), { waiting: false });

  // ---- what it shows

  loadInfo(): void {
    const guests = intruders();
    if (!guests) return;
    // This also drops the countdown of an open info panel. That is why showBossInfo is called at
    // the end, where it adds its own again.
    countdownmanager.reset();
    this.countDownTo(Object.values(guests).map(({ ibosslifetime }) => ibosslifetime));
    for (const [key, guest] of Object.entries(guests)) {
      countdownmanager.addCountDown(tagOf(key), guest.ibosslifetime);
      // A place without a berth gets no boat, and its guest is passed over.
      this.boatAt(Number(key))?.setData(this, Number(key), guest);
    }
    // Fills in the times right away instead of leaving the labels as they were until the next
    // tick.
    this.tickCallback();
    this.refreshHerbs();
    const level = getCommConfInt(COMMCONF_FAIRYLAND_ONE_KEY_MOP_UP_OPEN_LVL);
    this.oneKeySweep.interactable = getCurrentLv() >= level;
    if (!this.oneKeySweep.interactable) setButtonString(this.oneKeySweep, getTips('limitlvopen', level));
    panelOf<fairylandbossinfopanel>(this, INFO)?.showBossInfo();
  }
  private boatAt(place: number): fairylandboatitem | undefined {
    // There are 16 berths, for places 0 to 15; beyond them the result is undefined.
    const known = this.boats.get(place);
    const berth = BERTHS[place];
    if (known || !berth) return known;
    // The y also gives the drawing order, as -y: place 11 at -253 gets 253 and place 8 at 294 gets
    // -294, so the lower boat covers the higher one.
    const [x, y, scale] = berth;
    const boat = this.boatPrefab().getComponent(fairylandboatitem)!;
    const [width, height] = place ? USUAL : LARGE;
    boat.node.name = `boat_${place}`;
    // The node itself is sized, while setScale shrinks what is drawn inside it. Place 9 comes to
    // 176 by 144, from 220 by 180 at 0.8.
    boat.node.setPosition(x, y).setSize(width * scale, height * scale);
    boat.setScale(scale);
    // Whoever is nearer covers the others.
    this.uinode.addChild(boat.node, -y);
    this.boats.set(place, boat);
    return boat;
  }
  protected askAgain(): void {
    this.reqSendBossInfo();
  }
  /**
   * The info panel calls this too, from its own tick, because it takes over the tick callback
   * while it shows the great ship.
   */
  override tickCallback(): void {
    super.tickCallback();
    for (const [place, boat] of this.boats) boat.setTimeLabel(countdownmanager.getCountDownString(tagOf(place)));
  }

  showBossInfoPanel(place: number): void {
    void openPanel<fairylandbossinfopanel>(this, INFO, place);
  }
  showBossAssistPanel(place: number): void {
    void openPanel<pveassistpanel>(this, 'pve/pveassistpanel', AssistScene.Fairyland, place);
  }

  // ---- fights

  setLineGotoFight(isFight: boolean, action = 0, count = 1, skips = 0, place = 0, kind = 0): void {
    // With false the other arguments don't matter: whatever waited is dropped, and closing the
    // line-up panel starts no fight.
    this.plan = isFight ? { action, count, skips, place, kind } : null;
  }
  reqFightBoss(action: number, count: number, skips: number, place: number, kind: number): void {
    const fought = () => {
      if (!this.isValid) return;
      // A skipped fight is told on the spot, provided the info panel is still there. Anything else
      // goes to the fight scene, which learns from fromscene where the player came from.
      if (panelOf(this, INFO) && skips === LEAGUE_FATWA_SKIP_PK) return this.showPveResultPanel(getUserDb('pkRet'));
      const fighttype = kind === FAIRYLAND_MONSTER_TYPE_MINI_BOSS ? FightType.PvpIntruder : FightType.PvpIntruderBoss;
      showScene('FightScene', { fromscene: SCENE, data: { fighttype } }, true);
    };
    ask(cmd.CMD_PK_BOSS_FAIRYLAND, { iidx: place, ipkoptype: action, ipknums: count, ipktype: skips }, fought);
  }
  showPveResultPanel(result: number | null): void {
    Object.assign(shell.SceneData, { enable: true, fromscene: SCENE });
    void commpanelmanager.showPveResultPanel(this, FightType.PveChaseKill, result, { hidePlayAgain: true });
    // The fight has changed life and herbs, so everything is drawn again beneath the result.
    this.loadInfo();
  }
  onPanelRemoveEvent(name: string): void {
    const panel = name === 'pvelinepanel' ? panelOf<pvelinepanel>(getCanvas(), 'pve/pvelinepanel') : null;
    const { plan } = this;
    // The fight is sent if one waits, the panel held the line-up of the isles, and that was saved.
    // Closing it without saving sends nothing. The plan isn't cleared by sending, so lineUp and
    // HandleCallBack clear it before they use the same panel.
    if (!plan || panel?.type !== LINEUP_GENERAL_TEAM_FAIRYLAND || !panel.isReqSuccess) return;
    this.reqFightBoss(plan.action, plan.count, plan.skips, plan.place, plan.kind);
  }

  // ---- all boats at once

  private oneKeyHandle(): void {
    const level = getCommConfInt(COMMCONF_FAIRYLAND_ONE_KEY_MOP_UP_OPEN_LVL);
    // The level is checked here again, apart from the button's own state, and before the herbs, so
    // a player of too low a level is told about that first.
    if (getCurrentLv() < level) return showToast(getTips('limitlvopen', level));
    if (getMagicHerb() <= 0) return showToast(getTips('mopuperrortip'));
    const guests = intruders();
    if (!guests) return;
    const isThere = Object.values(guests).some(
      ({ ibosstype, icurhp, ibosslifetime }) =>
        ibosstype === FAIRYLAND_MONSTER_TYPE_MINI_BOSS && (icurhp > 0 || ibosslifetime > getServerTime()),
    );
    if (!isThere) return showErrMsg(RET_FAIRYLAND_NO_MIN_BOSS);
    void commpanelmanager.showOkCancelPanel(this, getTips('IsOneKeyHandle', getMagicHerb()), () => this.HandleCallBack());
  }
  private HandleCallBack(): void {
    // Has to come before the panel opens: a plan left from an earlier challenge would be sent when
    // it closes, and Attack would then do nothing.
    this.setLineGotoFight(false);
    void commpanelmanager.showPveLinePanel(this, LINEUP_GENERAL_TEAM_FAIRYLAND, () => this.Attack());
  }
  private Attack(): void {
    // A waiting plan is sent by onPanelRemoveEvent; sweeping as well would make two requests out
    // of one line-up.
    if (this.plan) return;
    const tell = () => this.isValid && this.showPveResultPanel(getUserDb('pkRet'));
    ask(cmd.CMD_PK_BOSS_FAIRYLAND, { ipkoptype: FAIRYLAND_MONSTER_PK_TYPE_ONE_KEY_MOP_UP }, tell);
  }

  protected override readonly taps: Taps = {
    backbtn: () => backScene(),
    helpbtn: () => void commpanelmanager.showHelpPanel(this, HELP),
    oneKeySweep: () => this.oneKeyHandle(),
  };
}
