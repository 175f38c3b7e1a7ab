import { characterfullbody } from '../../common/characterfullbody';
import type { RowObject } from '../../data/config/rows';
import { getCommConf, getTips, getTravelRandGrid } from '../../data/configdata';
import { FightType } from '../../data/constants';
import {
  getItemPicUrl,
  getProfileDb,
  getTravelGridEvent,
  getTravelGridEventList,
  getTravelGridLastEvent,
  isPveLvLimitActiveOpen,
  type TravelEvent,
} from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { type Component, call, Label, moveTo, Node, type Point, reporter, sequence } from '../../engine';
import { ask } from '../../net/ask';
import * as proto from '../../proto';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { hasPrefab, loadPrefab } from '../../resources';
import { showCommAwardPanel, showScene } from '../../shell/commonutils';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { openPanel, panelOf } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { showAwardAction, showToast } from '../../shell/toasts';
import { simpleani } from '../../shell/widgets/simpleani';
import type { boxappraiserselectpanel } from '../travel/boxappraiserselectpanel';
import type { conversation } from '../travel/conversation';
import type { pveqiyuctrl } from '../travel/pveqiyuctrl';
import type { pvetraveleventpanel } from '../travel/pvetraveleventpanel';
import { concern } from './concern';

/** How something met on the way is announced: the piece and its clip, and the number of its name. */
type Prelude = readonly [piece: string, clip: string, name?: number];
const named = (name: number, clip = name): Prelude => ['qiyu_01', `qiyu_0${clip}`, name];
const preludes: Readonly<Record<number, Prelude>> = {
  [proto.TRAVEL_GRID_RAND_AWARD]: ['qiyu_04', 'qiyu2_04'],
  [proto.TRAVEL_GRID_BRAVE]: named(1),
  [proto.TRAVEL_GRID_KNIFE_LIGHT]: named(1),
  [proto.TRAVEL_GRID_ACROSS_BEAUTY]: named(2),
  [proto.TRAVEL_GRID_RAND_BOX]: named(3),
  [proto.TRAVEL_GRID_BET_YOUR_LIFE]: named(4),
  [proto.TRAVEL_GRID_POISON]: named(5),
  [proto.TRAVEL_GRID_PIERCING_EYE]: named(6),
  [proto.TRAVEL_GRID_NEW_PIERCING_EYE]: named(6),
  [proto.TRAVEL_GRID_BOUNTY_HUNTER]: named(7, 1),
  [proto.TRAVEL_GRID_MYSTERY_BOX]: ['qiyu_02', 'baozang'],
  [proto.TRAVEL_GRID_NORMAL_GEN]: ['qiyu_02', 'mixin'],
  [proto.TRAVEL_GRID_BOSS]: ['qiyu_02', 'boss'],
};

/** Small games, by the kind of their event. */
const games: Readonly<Record<number, string>> = {
  [proto.TRAVEL_GRID_KNIFE_LIGHT]: 'pve/pveeventpanel1',
  [proto.TRAVEL_GRID_PIERCING_EYE]: 'pve/pveeventpanel2',
  [proto.TRAVEL_GRID_POISON]: 'pve/pveeventpanel3',
  [proto.TRAVEL_GRID_BET_YOUR_LIFE]: 'pve/pveeventpanel4',
  [proto.TRAVEL_GRID_NEW_PIERCING_EYE]: 'pve/pveeventpanel5',
  [proto.TRAVEL_GRID_BOUNTY_HUNTER]: 'pve/pveeventpanel6',
};
/** Puzzles by their size. */
const puzzles: Readonly<Record<string, string>> = {
  2: 'pve/minigame_mysterybox_type2',
  3: 'pve/minigame_mysterybox_type3',
  4: 'pve/minigame_mysterybox',
};
const QUESTION = 'pve/pvetraveleventpanel';
const APPRAISERS = 'pve/boxappraiserselectpanel';
const LETTER = 'pve/pveintelligencegetpanel';
const SLOWLY = 1.5;

/** What a choice of the appraisers sends. */
const appraisals = [
  proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_EXPERT_DISPOSE,
  proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_GEM_DISPOSE,
  proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_TYRO_DISPOSE,
];
/** Refusals that tell how the events stand now. */
const outdated: readonly number[] = [
  proto.RET_TRAVEL_GRID_NO_EVENT,
  proto.RET_TRAVEL_GRID_NO_THIS_EVENT,
  proto.RET_TRAVEL_GRID_NO_CF,
  proto.RET_TRAVEL_GRID_BOX_OVER_TIME,
];

const isLetter = (kind: number): boolean => kind === proto.TRAVEL_GRID_NORMAL_GEN || kind === proto.TRAVEL_GRID_INPORTANT_GEN;
const isBox = (kind: number): boolean => kind === proto.TRAVEL_GRID_RAND_BOX || kind === proto.TRAVEL_GRID_MYSTERY_BOX;
const isTalkAward = (type: number): boolean =>
  type >= proto.TRAVEL_GRID_EVENT_ACROSS_BEAUTY_FRIST_DISPOSE && type <= proto.TRAVEL_GRID_EVENT_ACROSS_BEAUTY_SIXTH_DISPOSE;

/** Over the avatar's head, and who gets them. */
const marks = {
  tanhao: {
    y: 105,
    kinds: [proto.TRAVEL_GRID_RAND_BOX, proto.TRAVEL_GRID_BRAVE, proto.TRAVEL_GRID_RAND_AWARD, proto.TRAVEL_GRID_MYSTERY_BOX],
  },
  love_1: { y: 113, kinds: [proto.TRAVEL_GRID_ACROSS_BEAUTY] },
} as const;
/** Where events may take place. */
const FIELD = { right: 4480, bottom: 360, top: 1800 };
const MARKER_SCALE = 0.5;
/** An important letter is read before anybody goes on. */
const READING = 5;
const SLIDE = 720;
/** The avatar has a look at what he has found. */
const LOOK = 0.8;
/** Who is met stands beside the avatar. */
const BESIDE = 66;
const SMALL = 0.32;
const FAVOUR = 'beauty/opiniongrade';

interface FavourSign extends Component {
  playAnimation(): void;
  setValueUpData(gain: number, favour: number, most: number): void;
  createNpc(beauty: number): void;
}
interface Puzzle extends panelbase {
  isNeedShowAppraiserSelect(): boolean;
}
interface DiceTable extends panelbase {
  showDiceResult(): void;
}
interface EyeGame extends panelbase {
  tryDeletEvent: boolean;
}

/** Travelling: steps on the grid, and the events that are met there. One is played at a time. */
export class encounters extends concern {
  /** A step has been taken, and its event is still to be played. */
  bDoEvent = false;
  /** The event on show, and the row that tells of it. */
  grideventdb: TravelEvent | null = null;
  travelgridcf: RowObject | null = null;
  /** Where it takes place. */
  point: Point = { x: 0, y: 0 };
  /** Boards, marks and fights are made once and shown again. */
  private readonly pieces = new Map<string, Node>();

  // ---- steps

  reqTravelGrid(ionekey: number): void {
    if ((getProfileDb()?.sttravelgriddb?.istilltravelnums ?? 0) <= 0) return;
    const onStep = () => {
      if (ionekey === proto.TRAVEL_GRID_ONE_KEY) {
        this.refreshBtnRemainEvent();
        return this.scene.boxes.refreshBossEvent();
      }
      this.refreshBtnRemainEvent(getTravelGridEventList().length - 1);
      this.bDoEvent = true;
      if (!this.scene.aftermath.isBusy) this.doEvent(getTravelGridLastEvent());
    };
    ask(cmd.CMD_TRAVEL_GRID, { ionekey }, onStep, { waiting: false });
  }
  /** After a level that was won the journey goes on by a step. */
  judgeCurLvCanTravel(): void {
    const won = getUserDb('pkReport')?.shpkret === proto.PK_RET_WIN;
    if (won && isPveLvLimitActiveOpen(proto.COMMCONF_TRAVEL_GRID_OPEN_MAP)) this.travelGridCallBack();
  }
  /** Goes on; a box that nobody has opened is taken from the map first, unless it is to be kept. */
  travelGridCallBack(keepBoxes = false): void {
    if (!keepBoxes) this.scene.boxes.takeFirst();
    const [chapter, level] = getCommConf(proto.COMMCONF_TRAVEL_GRID_OPEN_MAP).split(':').map(Number);
    const { curPassChapter, curPassLevel } = this.scene;
    const isFirst = curPassChapter === chapter && curPassLevel === level + 1;
    this.reqTravelGrid(isFirst ? proto.TRAVEL_GRID_ONE_KEY : proto.TRAVEL_GRID_ONE);
  }

  // ---- an event

  doEvent(event: TravelEvent | null): void {
    this.bDoEvent = false;
    // Whoever celebrates a new level meets nobody; the event waits.
    if (this.scene.aftermath.hideLevelUpPanel() || !event) return;
    const row = getTravelRandGrid(event.irandtype, event.irandidx);
    if (!row) return reporter.error(`cannnt finded config of type[${event.irandtype}] idex[${event.irandidx}]`);
    this.grideventdb = event;
    this.travelgridcf = row;
    void this.play(event, row);
  }
  private async play(event: TravelEvent, row: RowObject): Promise<void> {
    const { iactualtype: kind, idx } = event;
    const { scene } = this;
    const walks = !isLetter(kind) && kind !== proto.TRAVEL_GRID_BOSS;
    if (!walks) scene.canTravelMove = false;
    // What has been shown is settled; nobody has to answer.
    if (!walks) this.reqTravelGridEvent(idx, proto.TRAVEL_GRID_EVENT_DISPOSE);
    if (kind === proto.TRAVEL_GRID_INPORTANT_GEN) {
      this.showIntelligenceGetPanel(true, true, row);
      return this.scheduleOnce(() => this.release(), READING);
    }
    await this.announce(preludes[kind]);
    if (!this.isValid) return;
    if (walks) return this.moveToEventPos();
    this.release();
    if (kind === proto.TRAVEL_GRID_NORMAL_GEN) this.showIntelligenceGetPanel(true, false, row);
    else scene.boxes.refreshBossEvent();
  }
  /** The map is the player's again. */
  private release(): void {
    this.scene.endBlock();
    this.scene.canTravelMove = true;
  }

  /** A board over the map, until it has gone. */
  private async announce(prelude: Prelude | undefined): Promise<void> {
    const [path, clip, name] = prelude ?? [];
    const board = path && (await this.piece(path));
    if (!board || !clip) return;
    if (!board.parent) this.scene.node.addChild(board, 100);
    board.active = true;
    if (name) board.getComponent<pveqiyuctrl>('pveqiyuctrl')!.setData(name);
    const shown = board.getComponent(simpleani)!.createTimeAnimation(clip, true);
    await new Promise<void>((done) =>
      this.scene.node.runAction(
        sequence(
          shown,
          call(() => done()),
        ),
      ),
    );
  }
  private async piece(name: string): Promise<Node | null> {
    if (!this.pieces.has(name)) {
      const build = await loadPrefab(`prefabs/guaji_1/${name}`);
      if (this.isValid && !this.pieces.has(name)) this.pieces.set(name, build());
    }
    return this.pieces.get(name) ?? null;
  }
  override onDestroy(): void {
    for (const piece of this.pieces.values()) piece.destroy();
    this.pieces.clear();
  }

  // ---- the way there

  /** The avatar has seen something right beside him. */
  private moveToEventPos(): void {
    const { scene, grideventdb } = this;
    const { player } = scene;
    const near = (at: number) => Math.floor(at + Math.random());
    this.point = {
      x: Math.min(FIELD.right, Math.max(0, near(player.node.x))),
      y: Math.min(FIELD.top, Math.max(FIELD.bottom, near(player.node.y))),
    };
    scene.canTravelMove = false;
    this.mark(grideventdb!.iactualtype);
    this.placeMarker(grideventdb!);
    player.setCallBack(this, this.callbackTravelEvent);
    player.setNeedCallBack(true);
    player.setSpeedToHigh();
    this.scheduleOnce(() => player.moveToDest([{ ...this.point }], false), LOOK);
  }
  private mark(kind: number): void {
    for (const [name, { y, kinds }] of Object.entries(marks)) {
      if (!(kinds as readonly number[]).includes(kind)) continue;
      void this.piece(name).then((sign) => {
        if (!sign || this.scene.canTravelMove) return;
        if (!sign.parent) this.scene.player.node.addChild(sign);
        sign.setPosition(0, y).active = true;
      });
    }
  }
  hideEventAni(name: keyof typeof marks): void {
    const sign = this.pieces.get(name);
    if (sign) sign.active = false;
  }
  private placeMarker(event: TravelEvent): void {
    const { boxes } = this.scene;
    const { iactualtype: kind } = event;
    if (kind === proto.TRAVEL_GRID_RAND_BOX) void boxes.makeTreasureBox(event);
    else if (kind === proto.TRAVEL_GRID_MYSTERY_BOX) void boxes.makeMesteryBoxAni(event);
    else if (kind === proto.TRAVEL_GRID_BRAVE) void this.makePveFightAni();
    else if (kind === proto.TRAVEL_GRID_ACROSS_BEAUTY) this.makeTravelBeauty(Number(this.travelgridcf?.id));
  }
  private makeTravelBeauty(id: number): void {
    let traveller = this.pieces.get('traveller');
    if (!traveller) {
      traveller = new Node('traveller').with(characterfullbody);
      traveller.scale = SMALL;
      this.pieces.set('traveller', traveller);
    }
    traveller.removeFromParent();
    this.scene.land.node.addChild(traveller.setPosition(this.point.x + BESIDE, this.point.y), 45);
    traveller.getComponent(characterfullbody)!.setCharacterID(id, traveller);
  }
  private async makePveFightAni(): Promise<void> {
    const fight = await this.piece('dajia');
    if (!fight || this.scene.canTravelMove) return;
    fight.removeFromParent();
    fight.scale = MARKER_SCALE;
    this.scene.land.node.addChild(fight.setPosition(this.point.x, this.point.y), 45);
  }
  /** Marks, fights and travellers leave the map. */
  clearMarks(): void {
    this.hideEventAni('tanhao');
    this.hideEventAni('love_1');
    for (const name of ['dajia', 'traveller']) this.pieces.get(name)?.removeFromParent();
  }

  readonly callbackTravelEvent = (): void => {
    const { grideventdb, travelgridcf } = this;
    this.clearMarks();
    this.release();
    if (!grideventdb || isBox(grideventdb.iactualtype)) return;
    void openPanel<pvetraveleventpanel>(this.scene, QUESTION, travelgridcf ?? {});
  };

  // ---- the player's answer

  /** Acts on the answer given in the question panel, always for the latest event. */
  disposeEvent(answer: boolean): void {
    const event = getTravelGridLastEvent();
    if (!event) return;
    const { idx, iactualtype: kind, irandtype, irandidx } = event;
    if (!answer) return this.reqTravelGridEvent(idx, proto.TRAVEL_GRID_EVENT_NO_DISPOSE);
    const row = getTravelRandGrid(irandtype, irandidx);
    if (!row) return;
    if (games[kind]) void openPanel<panelbase>(this.scene, games[kind], idx, row);
    else if (kind === proto.TRAVEL_GRID_MYSTERY_BOX) this.showPuzzle(event, row);
    else if (kind === proto.TRAVEL_GRID_ACROSS_BEAUTY) this.showConversation(event);
    else if (kind === proto.TRAVEL_GRID_RAND_BOX) this.reqTravelGridEvent(idx, proto.TRAVEL_GRID_EVENT_ACTIVE_RAND_BOX);
    else if (isLetter(kind)) {
      this.showIntelligenceGetPanel(true, kind === proto.TRAVEL_GRID_INPORTANT_GEN, row, true);
      this.scene.manageRedPoint();
      this.reqTravelGridEvent(idx, kind);
    } else if (kind !== proto.TRAVEL_GRID_BOSS) this.reqTravelGridEvent(idx, proto.TRAVEL_GRID_EVENT_DISPOSE);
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
    const onSettled = () => {
      this.refreshBtnRemainEvent();
      this.onSettled(event, idisposetype);
      done?.();
    };
    ask(cmd.CMD_TRAVEL_GRID_EVENT, { idisposeidx, idisposetype }, onSettled, {
      onFail: ({ shresultid }) => outdated.includes(shresultid) && this.refreshBtnRemainEvent(),
    });
  }
  private onSettled(event: TravelEvent, type: number): void {
    const { iactualtype: kind } = event;
    const awards = getUserDb('commawardList') ?? [];
    if (type === proto.TRAVEL_GRID_EVENT_DISPOSE) return this.onTaken(kind, awards);
    if (type === proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_TYRO_DISPOSE) return this.console(awards);
    if (type === proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_EXPERT_DISPOSE || type === proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_GEM_DISPOSE)
      showToast(getTips('appraisersuccess'));
    const shows =
      type === proto.TRAVEL_GRID_EVENT_ONE_KEY_DISPOSE ||
      type === proto.TRAVEL_GRID_EVENT_MYSTERY_BOX_NULL_SALE_DISPOSE ||
      appraisals.includes(type) ||
      isTalkAward(type);
    if (shows) void showCommAwardPanel(awards);
    else if (kind === proto.TRAVEL_GRID_RAND_BOX && type === proto.TRAVEL_GRID_EVENT_NO_DISPOSE) this.clearEventCache();
    else if (kind === proto.TRAVEL_GRID_RAND_BOX) void this.scene.boxes.makeTreasureBox(event);
  }
  /** The plain way: awards, or a fight that is watched first. */
  private onTaken(kind: number, awards: readonly proto.TCommAward[]): void {
    if (kind === proto.TRAVEL_GRID_BRAVE) {
      const data = { fighttype: FightType.PveYL };
      return showScene('FightScene', { fromscene: 'PveMainScene', type: 2, data }, true);
    }
    const isFavour = kind === proto.TRAVEL_GRID_ACROSS_BEAUTY && !awards.length;
    if (isFavour) this.createfavorAction();
    else if (isBox(kind) || kind === proto.TRAVEL_GRID_ACROSS_BEAUTY || kind === proto.TRAVEL_GRID_RAND_AWARD)
      this.scene.showPveGiftGotPanel(awards);
    if (isBox(kind) || kind === proto.TRAVEL_GRID_ACROSS_BEAUTY) this.clearEventCache();
  }
  /** The free appraiser has broken it, and pays for the damage. */
  private console(awards: readonly proto.TCommAward[]): void {
    const fields = getCommConf(proto.COMMCONF_TRAVEL_GRID_MYSTERY_BOX_EQUIP_REFEREE).split('|');
    const money = `<img src='${getItemPicUrl(proto.ITEMID_MONEY)}' />x${fields.length === 3 ? fields[2] : 0}`;
    void commpanelmanager.showOkCancelPanel(this.scene, getTips('appraiserfailtips') + money, () => showAwardAction(awards), {
      title: getTips('littletip'),
      okText: getTips('confirm'),
      okOnly: true,
    });
  }
  /** Her favour has grown. */
  private createfavorAction(): void {
    const favour = getUserDb('beautyFavorDB');
    if (!favour || !hasPrefab(FAVOUR)) return;
    void loadPrefab(`prefabs/${FAVOUR}`).then((build) => {
      if (!this.isValid) return;
      const node = build();
      this.scene.node.addChild(node.setPosition(90, 0), 200);
      const shown = node.getComponent<FavourSign>('opiniongradectrl');
      shown?.playAnimation();
      shown?.setValueUpData(favour.iaddfavor, favour.ifavor, favour.imaxfavor);
      shown?.createNpc(favour.ibeautyid);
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
    if (onekey) onekey.active = count > 0 && isPveLvLimitActiveOpen(proto.COMMCONF_TRAVEL_GRID_ONE_KEY_OPEN_MAP);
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
  onPanelClosed(name: string): void {
    const { scene } = this;
    if (name === 'pvetraveleventpanel') {
      const answer = panelOf<pvetraveleventpanel>(scene, QUESTION)?.answer ?? null;
      if (answer === null) this.refreshBtnRemainEvent();
      else this.disposeEvent(answer);
    } else if (name.startsWith('pveeventpanel')) {
      scene.endBlock();
      this.refreshBtnRemainEvent();
      const eyes = panelOf<EyeGame>(scene, games[proto.TRAVEL_GRID_NEW_PIERCING_EYE]);
      if (name === 'pveeventpanel5' && eyes?.tryDeletEvent) this.disposeEvent(false);
    } else if (name === 'dialawardpanel') {
      if (!this.hideGame(proto.TRAVEL_GRID_BET_YOUR_LIFE, SLOWLY)) this.hideGame(proto.TRAVEL_GRID_BOUNTY_HUNTER, 0);
    } else if (name === 'commshowitemspanel') this.hideGame(proto.TRAVEL_GRID_BET_YOUR_LIFE, SLOWLY);
    else if (name === 'dicepointpanel') this.panel<DiceTable>(games[proto.TRAVEL_GRID_BET_YOUR_LIFE])?.showDiceResult();
    else if (name === 'boxappraiserselectpanel') this.appraise();
    else if (name.startsWith('minigame_mysterybox')) this.askAppraisers();
  }
  private askAppraisers(): void {
    const isAsked = Object.values(puzzles).some((path) => panelOf<Puzzle>(this.scene, path)?.isNeedShowAppraiserSelect());
    if (isAsked) void openPanel(this.scene, APPRAISERS);
  }
  private appraise(): void {
    const type = appraisals[panelOf<boxappraiserselectpanel>(this.scene, APPRAISERS)?.getCurSeletIndex() ?? -1];
    if (type && this.grideventdb) this.reqTravelGridEvent(this.grideventdb.idx, type);
  }
}
