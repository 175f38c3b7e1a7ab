import type { RowObject } from '../../data/config/rows';
import { getCommConf, getTravelRandGrid } from '../../data/configdata';
import {
  getProfileDb,
  getTravelGridEvent,
  getTravelGridEventList,
  getTravelGridLastEvent,
  isPveLvLimitActiveOpen,
  type TravelEvent,
} from '../../data/datamanager';
import { type Component, Label, moveTo, reporter, stage } from '../../engine';
import { ask, type Won } from '../../net/ask';
import * as proto from '../../proto';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { isHonorShown } from '../../shell/factories';
import { openPanel, panelOf } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import type { pveeventpanel4 } from '../games/pveeventpanel4';
import type { pveeventpanel5 } from '../games/pveeventpanel5';
import { lessonsToGive, takeStep } from '../tidings';
import type { boxappraiserselectpanel } from '../travel/boxappraiserselectpanel';
import type { conversation } from '../travel/conversation';
import { appraisals, games, isBox, isLetter, puzzles } from '../travel/games';
import type { pvetraveleventpanel } from '../travel/pvetraveleventpanel';
import { concern } from './concern';
import { hop } from './hop';
import { outcomes } from './outcomes';
import { roadsigns } from './roadsigns';

const QUESTION = 'pve/pvetraveleventpanel';
const APPRAISERS = 'pve/boxappraiserselectpanel';
const LETTER = 'pve/pveintelligencegetpanel';
const SLOWLY = 1.5;
/** The curtain has gone up after a fight. */
const SETTLED = 2.5;

/** Refusals that tell how the events stand now. */
const outdated: readonly number[] = [
  proto.RET_TRAVEL_GRID_NO_EVENT,
  proto.RET_TRAVEL_GRID_NO_THIS_EVENT,
  proto.RET_TRAVEL_GRID_NO_CF,
  proto.RET_TRAVEL_GRID_BOX_OVER_TIME,
];

const SLIDE = 720;
/** The avatar has a look at what he has found. */
const LOOK = 0.8;

interface Puzzle extends panelbase {
  isNeedShowAppraiserSelect(): boolean;
}
/** Travelling: steps on the grid, and the events that are met there. One is played at a time. */
export class encounters extends concern {
  /** The event on show, and the row that tells of it. */
  grideventdb: TravelEvent | null = null;
  travelgridcf: RowObject | null = null;
  private isWaiting = false;
  signs!: roadsigns;
  private outcomes!: outcomes;

  override onLoad(): void {
    this.signs = this.node.addComponent(roadsigns);
    this.outcomes = this.node.addComponent(outcomes);
  }

  // ---- steps

  reqTravelGrid(ionekey: number): void {
    if ((getProfileDb()?.sttravelgriddb?.istilltravelnums ?? 0) <= 0) return;
    const met = () => [getTravelGridEventList().length, getProfileDb()?.sttravelbossdb?.stbossinfo?.ibosslifetime] as const;
    const [before, former] = met();
    const onStep = () => {
      this.refreshBtnRemainEvent();
      this.scene.boxes.refreshBossEvent();
      if (ionekey !== proto.TRAVEL_GRID_ONE) return;
      const [waiting, boss] = met();
      // What the last step has brought is told, and takes no tap for it.
      if (waiting > before) this.whenFree(() => hop(this.scene.node, 'btnRemainEvent'), SETTLED);
      else if (boss && boss !== former) this.whenFree(() => void this.signs.announce(proto.TRAVEL_GRID_BOSS), SETTLED);
    };
    ask(cmd.CMD_TRAVEL_GRID, { ionekey }, onStep, { waiting: false });
  }
  /**
   * After a level that was won the journey goes on by a step. Whoever is met there waits: the finger may be on its way to the
   * next city.
   */
  judgeCurLvCanTravel(): void {
    if (takeStep() && isPveLvLimitActiveOpen(proto.COMMCONF_TRAVEL_GRID_OPEN_MAP)) this.goOn();
  }
  /** A lesson that waits comes first; a box by the road is opened or left behind, unless it may stay. */
  travelGridCallBack(keepsBoxes = false): void {
    const { aftermath, boxes, guide } = this.scene;
    if (lessonsToGive().length) {
      aftermath.hideLevelUpPanel();
      guide.judgeCanGuide();
    }
    if (!keepsBoxes) boxes.leaveBehind();
    this.goOn();
  }
  /** By a step; the first time by all of them. */
  private goOn(): void {
    const [chapter, level] = getCommConf(proto.COMMCONF_TRAVEL_GRID_OPEN_MAP).split(':').map(Number);
    const { curPassChapter, curPassLevel } = this.scene;
    const isFirst = curPassChapter === chapter && curPassLevel === level + 1;
    this.reqTravelGrid(isFirst ? proto.TRAVEL_GRID_ONE_KEY : proto.TRAVEL_GRID_ONE);
  }

  // ---- an event

  doEvent(event: TravelEvent | null): void {
    const { aftermath } = this.scene;
    // The steps that follow a battle come first.
    if (aftermath.isBusy) return this.waitForRoom();
    // While a new level is celebrated, the event waits.
    if (aftermath.hideLevelUpPanel() || !event) return;
    if (stage.veils.length || isHonorShown()) return this.waitForRoom();
    const row = getTravelRandGrid(event.irandtype, event.irandidx);
    if (!row) return reporter.error(`cannnt finded config of type[${event.irandtype}] idex[${event.irandidx}]`);
    this.isWaiting = false;
    this.grideventdb = event;
    this.travelgridcf = row;
    void this.play(event, row);
  }
  /** Tries again once nothing else is open; however often it is asked for, the event comes once. */
  private waitForRoom(): void {
    if (this.isWaiting) return;
    this.isWaiting = true;
    this.whenFree(() => {
      // The event may have been opened in another way meanwhile.
      if (!this.isWaiting) return;
      this.isWaiting = false;
      this.doEvent(getTravelGridLastEvent());
    });
  }
  private async play(event: TravelEvent, row: RowObject): Promise<void> {
    const { iactualtype: kind, idx } = event;
    const { scene } = this;
    const isRead = isLetter(kind);
    scene.canTravelMove = false;
    scene.controls.halt();
    scene.rivals.endSkirmish();
    // A letter counts as settled when it is shown.
    if (isRead) this.reqTravelGridEvent(idx, proto.TRAVEL_GRID_EVENT_DISPOSE);
    // Nothing else can be opened while the event is announced.
    scene.beginBlock();
    await this.signs.announce(kind);
    if (!this.isValid) return;
    if (!isRead) return this.moveToEventPos(event, row);
    this.release();
    this.showIntelligenceGetPanel(true, kind === proto.TRAVEL_GRID_INPORTANT_GEN, row);
  }
  /** The map is the player's again. */
  private release(): void {
    this.scene.endBlock();
    this.scene.canTravelMove = true;
  }

  // ---- the way there

  private moveToEventPos(event: TravelEvent, row: RowObject): void {
    const { land, player } = this.scene;
    const near = (at: number) => Math.floor(at + Math.random());
    const point = land.clampPos({ x: near(player.node.x), y: near(player.node.y) });
    this.signs.show(point, event, row);
    player.setCallBack(this, this.callbackTravelEvent);
    player.setNeedCallBack(true);
    player.setSpeedToHigh();
    this.scheduleOnce(() => player.moveToDest([point], false), LOOK);
  }
  readonly callbackTravelEvent = (): void => {
    const { grideventdb, travelgridcf } = this;
    this.signs.clearMarks();
    this.release();
    if (!grideventdb || isBox(grideventdb.iactualtype)) return;
    void openPanel<pvetraveleventpanel>(this.scene, QUESTION, travelgridcf ?? {});
  };

  // ---- the player's answer

  /** Acts on the answer to what `row` tells of: others may have been met while the player was thinking. */
  disposeEvent(answer: boolean, row: RowObject): void {
    const isTold = ({ irandtype, irandidx }: TravelEvent) => irandtype === Number(row.type) && irandidx === Number(row.idx);
    const event = getTravelGridEventList().findLast(isTold);
    if (!event) return;
    const { idx, iactualtype: kind } = event;
    if (!answer) return this.reqTravelGridEvent(idx, proto.TRAVEL_GRID_EVENT_NO_DISPOSE);
    if (games[kind]) void openPanel<panelbase>(this.scene, games[kind], idx, row);
    else if (kind === proto.TRAVEL_GRID_MYSTERY_BOX) this.showPuzzle(event, row);
    else if (kind === proto.TRAVEL_GRID_ACROSS_BEAUTY) this.showConversation(event);
    else if (kind === proto.TRAVEL_GRID_RAND_BOX) this.reqTravelGridEvent(idx, proto.TRAVEL_GRID_EVENT_ACTIVE_RAND_BOX);
    else if (isLetter(kind)) {
      this.showIntelligenceGetPanel(true, kind === proto.TRAVEL_GRID_INPORTANT_GEN, row, true);
      this.scene.manageRedPoint();
      this.reqTravelGridEvent(idx, kind);
    } else this.reqTravelGridEvent(idx, proto.TRAVEL_GRID_EVENT_DISPOSE);
  }
  showPuzzle(event: TravelEvent | null, row: RowObject | null | undefined): void {
    const path = puzzles[row?.id ?? ''];
    if (event && path) void openPanel<panelbase>(this.scene, path, event);
  }
  private showConversation(event: TravelEvent): void {
    void openPanel<conversation>(this.scene, 'pve/conversation', event);
  }
  /** A letter; an ordinary one that has just been found slides in from above. */
  showIntelligenceGetPanel(got: boolean, important: boolean, row: RowObject | undefined, still = false): void {
    void openPanel<panelbase>(this.scene, LETTER, got, important, row).then((letter) => {
      if (!letter || !got || important || still) return;
      const { x, y } = letter.node;
      letter.node.setPosition(x, y + SLIDE).runAction(moveTo(1, x, y, 'quadOut'));
    });
  }

  // ---- settling

  reqTravelGridEvent(idisposeidx: number, idisposetype: number, done?: () => void): void {
    const event = getTravelGridEvent(idisposeidx);
    if (!event) return reporter.error(`no travel event ${idisposeidx}`);
    const { iactualtype: kind, irefreshovertime } = event;
    const isActive = kind === proto.TRAVEL_GRID_RAND_BOX && irefreshovertime !== 0;
    if (idisposetype === proto.TRAVEL_GRID_EVENT_ACTIVE_RAND_BOX && isActive) return;
    const onSettled = ({ vawardlist }: Won) => {
      this.refreshBtnRemainEvent();
      this.scene.reqTaskInfo(proto.TASK_TYPE_MAIN);
      this.outcomes.show(event, idisposetype, vawardlist);
      done?.();
    };
    ask(cmd.CMD_TRAVEL_GRID_EVENT, { idisposeidx, idisposetype }, onSettled, {
      onFail: ({ shresultid }) => outdated.includes(shresultid) && this.refreshBtnRemainEvent(),
    });
  }
  clearEventCache(): void {
    this.grideventdb = null;
    this.travelgridcf = null;
  }

  // ---- the button of the waiting events

  refreshBtnRemainEvent(count = getTravelGridEventList().length): void {
    const button = this.scene.node.find('btnRemainEvent');
    const number = button?.find('lblCount');
    if (number) {
      number.active = count > 0;
      number.getComponent(Label)!.text = String(count);
    }
    const onekey = button?.find('onekey');
    if (onekey) onekey.active = count > 1 && isPveLvLimitActiveOpen(proto.COMMCONF_TRAVEL_GRID_ONE_KEY_OPEN_MAP);
    if (button) this.scene.controls.pointToEvents(button, count);
  }

  // ---- panels close

  private panel<P extends Component>(path: string): P | null {
    const panel = panelOf<panelbase>(this.scene, path);
    return panel?.isShowing() ? (panel as unknown as P) : null;
  }
  private hideGame(kind: number, after: number): boolean {
    const panel = this.panel<panelbase>(games[kind]);
    if (panel) this.scheduleOnce(() => panel.isShowing() && panel.hide(true), after);
    return panel !== null;
  }
  /** What follows when a panel has closed. */
  private readonly next: Readonly<Record<string, () => void>> = {
    pvetraveleventpanel: () => {
      const { answer = null, data = {} } = panelOf<pvetraveleventpanel>(this.scene, QUESTION) ?? {};
      if (answer === null) this.refreshBtnRemainEvent();
      else this.disposeEvent(answer, data);
    },
    dialawardpanel: () =>
      void (this.hideGame(proto.TRAVEL_GRID_BET_YOUR_LIFE, SLOWLY) || this.hideGame(proto.TRAVEL_GRID_BOUNTY_HUNTER, 0)),
    commshowitemspanel: () => void this.hideGame(proto.TRAVEL_GRID_BET_YOUR_LIFE, SLOWLY),
    dicepointpanel: () => this.panel<pveeventpanel4>(games[proto.TRAVEL_GRID_BET_YOUR_LIFE])?.showDiceResult(),
    boxappraiserselectpanel: () => this.appraise(),
  };
  onPanelClosed(name: string): void {
    if (name.startsWith('pveeventpanel')) this.onGameClosed(name);
    else if (name.startsWith('minigame_mysterybox')) this.askAppraisers();
    else this.next[name]?.();
  }
  private onGameClosed(name: string): void {
    this.scene.endBlock();
    this.refreshBtnRemainEvent();
    this.scene.reqTaskInfo(proto.TASK_TYPE_MAIN);
    const eyes = panelOf<pveeventpanel5>(this.scene, games[proto.TRAVEL_GRID_NEW_PIERCING_EYE]);
    if (name === 'pveeventpanel5' && eyes?.tryDeletEvent) this.disposeEvent(false, eyes.data);
  }
  private askAppraisers(): void {
    const isAsked = Object.values(puzzles).some((path) => panelOf<Puzzle>(this.scene, path)?.isNeedShowAppraiserSelect());
    if (isAsked) void openPanel<boxappraiserselectpanel>(this.scene, APPRAISERS, this.grideventdb);
  }
  private appraise(): void {
    const panel = panelOf<boxappraiserselectpanel>(this.scene, APPRAISERS);
    const type = appraisals[panel?.getCurSeletIndex() ?? -1];
    if (type && panel?.event) this.reqTravelGridEvent(panel.event.idx, type);
  }
}
