import { getNumberValue, getTips } from '../../data/configdata';
import { Direction, OtherTeamDataType, PET_TRAIN_TabType, PetSearchType } from '../../data/constants';
import {
  getCollectPetMaxAttValue,
  getCollectPetStar,
  getCurOtherTeamInfo,
  getCurSearchUin,
  getGeneralDb,
  getOwnPet,
  getUpdateTotalPower,
  mirror,
} from '../../data/datamanager';
import { type BusEvent, type BusHandler, postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, fadeIn, fadeOut, hide, type Node, ScrollView, sequence, type TouchEvent } from '../../engine';
import type { TCommAward, TGeneralDb, TLineUpTeamInfo } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { CommSortPet } from '../../shell/gamerules';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { backScene } from '../../shell/navigation';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { esotericapicker } from '../detail/esotericapicker';
import type { petabilitypanel } from '../detail/petabilitypanel';
import type { sidesheet } from '../detail/sidesheet';
import type { pettrainpanel } from '../growth/pettrainpanel';
import type { petlist } from '../petlist';
import { openTalentType } from '../talents/talents.dots';
import { latecomer } from './latecomer';
import type { limelight } from './limelight';
import type { petactor } from './petactor';
import type { petcompanion } from './petcompanion';
import { type petdeeds, tellPower } from './petdeeds';
import { petguide } from './petguide';
import type { petplate } from './petplate';
import type { petslide } from './petslide';

/** What the player comes for, apart from a look at his generals. */
interface EntryData {
  /** Whom he comes for. */
  petid?: number;
  backScene?: string;
  gotoequip?: boolean;
  gotoawaken?: boolean;
  /** The page of the training board, as `PET_TRAIN_TabType`. */
  tab?: number;
  /** The talents that have room for a point open over it. */
  talents?: boolean;
  /** The beauties who could go with him are shown. */
  company?: boolean;
  /** A finger shows where generals are trained. */
  wakeguide?: boolean;
}
type Team = TLineUpTeamInfo['mgeneralteam'];

/** Sent along when a general has gained a level or a class; other changes of a general come without it. */
interface Change {
  isuplv?: boolean | number;
  isupclass?: boolean | number;
  curlv?: number;
  unlockskillindex?: number;
  /** Material that wasn't used up. */
  returned?: readonly TCommAward[];
}

const EQUIPMENT = 12;
const BEAUTY_TAB = 3;
const SKILL_TAB = 1;
const TOP_LEVEL = 100;
/** How much of each attribute counts for the power of somebody whom the player doesn't have. */
const WORTH = [0.67, 1, 0.85, 0.85, 1.6];
const SWIPE = 10;
const FADE = 0.3;
/** Panels that may change the player's money or his generals' attributes: the training board is refreshed when they close. */
const GIVERS = ['goldfingerpanel', 'pvechallengepanel', 'luckdialcirclepanel', 'pettalentpanel'];

/**
 * The player's generals: one stands on the stage in his own light, the others wait in the list beside him. He can be trained, or
 * the stage slides aside for all that there is to know of him. Another player's team can only be looked at.
 */
export class petmainscene extends scenebase {
  override isfitView = false;

  // What the looks bind
  list!: petlist;
  slide!: petslide;
  light!: limelight;
  actor!: petactor;
  plate!: petplate;
  companion!: petcompanion;
  deeds!: petdeeds;
  nodePetTrainPos!: Node;
  nodePetAbilityPos!: Node;
  trainbtn!: Node;
  petbtn!: Node;
  equipbtn!: Node;
  btnShare!: Node;
  moreinfobtn!: Node;
  leftchangebtn!: Node;
  rightchangebtn!: Node;
  /** Lent to the details: they come in over the general. */
  beautylistui!: sidesheet;
  skillborntui!: sidesheet;
  skiladdtui!: sidesheet;
  esoterica!: esotericapicker;

  /** The general on the stage: an own one's own number, anybody else's id. */
  curpetuid = 0;
  /** He is a form of the collection, in this form. */
  curIsExample = false;
  collectPetShape = 0;
  /** His place in the list. */
  petindex = 0;
  /** The training board is where the list was. */
  isTraining = false;
  /** The back button leaves the scene at once, without a stop at the list. */
  forcebackscene = false;
  private team: Team | null = null;
  private generalIndex = 0;
  private wakeguide = false;

  readonly guide = new petguide(this);
  readonly training = new latecomer<pettrainpanel>(
    'petmainscene/pettrainui',
    'pettrainpanel',
    () => this.nodePetTrainPos,
    (board) => {
      board.onArrived = () => this.arrange();
    },
  );
  readonly details = new latecomer<petabilitypanel>(
    'petmainscene/abilitypanel',
    'petabilitypanel',
    () => this.nodePetAbilityPos,
    (panel) => panel.init(this),
  );

  // ---- whom it shows

  /** Another player's team. */
  get isOther(): boolean {
    return this.team !== null;
  }
  /** Places of the team with somebody on them. */
  private get places(): number[] {
    return [1, 2, 3, 4, 5].filter((place) => this.team?.[place]);
  }
  private get place(): number {
    return this.places[this.generalIndex] ?? 1;
  }
  /** The player's own general, if it is one. */
  get ownGeneral(): TGeneralDb | null {
    return this.isOther || this.curIsExample ? null : getGeneralDb(this.curpetuid);
  }
  private get record(): TGeneralDb | null {
    if (!this.isOther) return this.ownGeneral;
    const known = getCurOtherTeamInfo(OtherTeamDataType.Other_General, getCurSearchUin(), this.place);
    return known ?? this.team?.[1]?.stgeneraldb ?? null;
  }
  /** His id in the tables. */
  get generalId(): number {
    return this.record?.iid ?? this.curpetuid;
  }

  // ---- life

  override onLoad(): void {
    super.onLoad();
    this.useToastAward();
    this.node.listen(userEvent.clickpethead, this.onClickPetHead, this);
    this.node.listen(userEvent.clickpeice, this.onClickPiece, this);
    this.node.listen('touchend', this.onTouchEnd, this);
    const listen = (name: string, heard: BusHandler) => registeNotificationCenter(name, heard, this);
    listen(userEvent.petinfoupdate, this.onPetInfoUpdate);
    listen(userEvent.refresh, this.onRefresh);
    listen(userEvent.lostgeneral, this.forgetGivenAway);
    listen(userEvent.petchangeskin, ({ data }: BusEvent<{ petid: number; skinid: number; bShadow: boolean }>) => {
      // Somebody else may have come onto the stage meanwhile.
      if (data.petid === this.curpetuid) this.actor.tryOn(data.petid, data.skinid, data.bShadow);
    });
    listen(userEvent.showupgradedespanel, ({ data }) => this.deeds.showUpgradeDesPanel(data));
    listen('keepsakecombinepanel', () => this.deeds.showComposePetPanel());
    listen(userEvent.movingPanel, () => this.arrange());
    listen(userEvent.jumptolearnskill, ({ data }) => {
      this.doMove(Direction.Left, SKILL_TAB);
      this.details.with((panel) => panel.skillChangeCallback(data));
    });
  }

  override start(): void {
    super.start();
    if (shell.SceneData.enable && shell.SceneData.type === PetSearchType.Search_Other) return this.watch(sceneData<Team>() ?? {});
    const data = sceneData<EntryData>() ?? {};
    const tab = this.trainingTabOf(data);
    if (tab !== null || data.petid)
      this.list.startWith(data.petid ?? Number(CommSortPet(Object.keys(getOwnPet() ?? {}), true)[0]));
    this.list.show(true);
    if (!this.curpetuid) {
      showToast(getTips('nopet'));
      return backScene();
    }
    if (tab !== null) this.switchTrain(tab);
    else if (data.wakeguide) this.invite();
    if (data.company) this.seekCompany();
    if (data.talents) void commpanelmanager.showPetTalentPanel(this, openTalentType());
    this.guide.welcome();
  }
  private trainingTabOf({ petid, backScene: back, gotoequip, gotoawaken, tab }: EntryData): number | null {
    if (tab !== undefined) return tab;
    if (gotoawaken) return PET_TRAIN_TabType.Tab_Star;
    return gotoequip || (petid && back === 'petabilityequip') ? PET_TRAIN_TabType.Tab_Equip : null;
  }
  private watch(team: Team): void {
    this.team = team;
    this.list.node.active = false;
    this.slide.put(Direction.Left);
    this.showGeneral();
  }

  override update(dt: number): void {
    this.updateToastAward(dt);
  }
  override onDestroy(): void {
    super.onDestroy();
    mirror.petmainpetuid = 0;
  }

  // ---- choosing

  private onClickPetHead({ data }: BusEvent<{ petindex?: number }>): void {
    const entry = this.pick(data.petindex);
    if (!entry || (entry.petid === this.curpetuid && !this.curIsExample)) return;
    this.curpetuid = entry.petid!;
    this.curIsExample = false;
    this.showGeneral();
  }
  private onClickPiece({ data }: BusEvent<{ petindex?: number }>): void {
    const entry = this.pick(data.petindex);
    const shown = this.curIsExample ? 10 * this.curpetuid + this.collectPetShape : 0;
    if (!entry?.petid || entry.petid === shown) return;
    this.curpetuid = Math.floor(entry.petid / 10);
    this.collectPetShape = entry.petid % 10;
    this.curIsExample = true;
    this.showGeneral();
  }
  private pick(index = 0) {
    this.petindex = index;
    this.list.clearOtherSelectStatus(index);
    postEvent(userEvent.petlistindex, index);
    return this.list.getItemData(index);
  }

  /** The next general, or the one before. */
  changePet(next: boolean): void {
    if (this.details.panel?.checkIfSceneCanMove() === false) return;
    mirror.noShowBeautyPanel = true;
    const index = this.shownIndex + (next ? 1 : -1);
    if (index < 0 || index >= this.count) return;
    if (!this.isOther) return this.list.changePet(index);
    this.generalIndex = index;
    this.showGeneral();
  }
  private get shownIndex(): number {
    return this.isOther ? this.generalIndex : this.petindex;
  }
  private get count(): number {
    return this.isOther ? this.places.length : this.list.getListCount();
  }

  // ---- showing

  private showGeneral(): void {
    const { actor, record, curIsExample, isOther } = this;
    if (isOther) this.curpetuid = this.generalId;
    this.light.show(this.generalId);
    if (curIsExample) actor.show(this.curpetuid, { form: this.collectPetShape });
    else if (isOther) actor.show(this.curpetuid, { form: record?.shshape, skin: record?.shskinid });
    else actor.show(this.curpetuid);
    this.showPlate();
    this.manageBeautyHead();
    if (this.isTraining && this.ownGeneral) this.training.panel?.notifyPetChange(this.curpetuid);
    if (this.slide.atDetail) this.showDetails();
    postEvent(userEvent.bshowupitem, false);
    this.manageRedPoint();
    this.arrange();
  }

  /** Name, stars and power. */
  showPlate(): void {
    const { plate, record, ownGeneral, generalId } = this;
    if (this.curIsExample) this.showExample(generalId);
    else {
      plate.showName(generalId, record?.shqualitylvl ?? 0, this.isOther ? this.place : undefined);
      plate.showPower(record?.iscore ?? 0, record?.shqualitylvl ?? 0);
    }
    plate.showOwner(ownGeneral, () => this.deeds.lockPet());
  }
  /** Somebody of the collection, as strong as he can become. */
  private showExample(general: number): void {
    const { quality, stars } = this.collected;
    const best = getCollectPetMaxAttValue(general, quality, this.collectPetShape);
    this.plate.showName(general, quality);
    this.plate.showPower(Math.trunc(best.reduce((sum, value, i) => sum + value * WORTH[i], 0)), stars + 5);
  }
  /** The quality in which the collection shows him. */
  private get collected(): { quality: number; stars: number } {
    const born = getNumberValue('petbase', this.generalId, 'quality');
    const { qualitylv, starnum } = getCollectPetStar(born, this.collectPetShape);
    return { quality: qualitylv ?? born, stars: starnum ?? 0 };
  }
  manageBeautyHead(record: TGeneralDb | null = this.ownGeneral): void {
    this.companion.show(record?.ibeautyid ?? 0, this.generalId);
  }
  private showDetails(tab?: number): void {
    this.details.with((panel) => {
      // The player may have gone back to the list before the details were loaded.
      if (this.slide.atList) return;
      const { isOther, curIsExample: isExample, curpetuid } = this;
      const form = isExample ? { quality: this.collected.quality, form: this.collectPetShape } : {};
      if (!panel.isShowing) panel.justShow();
      panel.show({ id: isOther ? this.place : curpetuid, isOther, isExample, ...form }, tab);
    });
  }

  // ---- what can be tapped

  /** Buttons come and go with what the stage shows. */
  private arrange(): void {
    const { slide, isTraining, isOther, ownGeneral, shownIndex } = this;
    const isOwn = ownGeneral !== null;
    const atList = slide.atList;
    const isFree = this.details.panel?.checkIfSceneCanMove() !== false;
    const turns = isFree && (slide.atDetail || (atList && isTraining));
    // Hidden while another sheet lies over it.
    reveal(this.plate.node, isFree);
    reveal(this.trainbtn, atList && isOwn && !isTraining);
    // It lies where the way in was: it comes with the board, or a second tap would lead back.
    const hasBoard = this.training.panel?.isMoving() === false;
    reveal(this.petbtn, atList && isOwn && isTraining && (hasBoard || wanted.get(this.petbtn) === true));
    for (const button of [this.companion.node, this.equipbtn, this.btnShare]) reveal(button, atList && isOwn);
    reveal(this.moreinfobtn, atList && !isTraining && !isOther);
    reveal(this.leftchangebtn, turns && shownIndex > 0);
    reveal(this.rightchangebtn, turns && shownIndex < this.count - 1);
  }

  /** Tells the red points to look anew; a class that can be reached is shown to newcomers. */
  manageRedPoint(): void {
    postEvent(userEvent.pulse);
    if (this.guide.isInviting(this.curpetuid)) this.invite();
  }
  private invite(): void {
    this.wakeguide = true;
    commonprefabmanager.removeClickGuide(this.trainbtn);
    commonprefabmanager.createClickGuide(this.trainbtn, 0, 0, 1, true);
  }

  override onBtnClick(event: ClickEvent): void {
    if (!this.isTraining || !this.training.panel?.isMoving()) super.onBtnClick(event);
  }
  protected override readonly taps: Taps = {
    closebtn: () => this.close(),
    petbtn: () => this.switchTrain(),
    trainbtn: () => this.switchTrain(),
    equipbtn: () => {
      if (getSceneSkipIsOpen(EQUIPMENT, true)) this.switchTrain(PET_TRAIN_TabType.Tab_Equip);
    },
    moreinfobtn: () => this.doMove(Direction.Left),
    beautyiconbtn: () => this.seekCompany(),
    leftchangebtn: () => this.changePet(false),
    rightchangebtn: () => this.changePet(true),
    btnShare: () => this.deeds.share(),
    btnDissolution: () => this.deeds.dissolutionPet(),
  };

  private seekCompany(): void {
    // The list of free beauties opens here, even if another screen has left it closed.
    mirror.noShowBeautyPanel = false;
    this.doMove(Direction.Left, BEAUTY_TAB);
  }
  /** One step back: what has come up last goes first. */
  private close(): void {
    const { slide, isOther } = this;
    if (this.forcebackscene) return backScene();
    if (slide.atList && this.isTraining) return this.switchTrain();
    if (slide.atDetail && this.details.panel?.hideSidePanel()) return;
    if (isOther || slide.atList) return backScene();
    this.doMove(Direction.Right);
  }

  /** Up and down belongs to the lists; a tap on the general makes him strike. */
  private onTouchEnd({ point, begin, target, isTap }: TouchEvent): void {
    // A list has taken the finger.
    if (target.getComponent(ScrollView)) return;
    const [x, y] = [point.x - begin.x, point.y - begin.y].map(Math.abs);
    if (isTap) {
      const isFree = this.details.panel?.checkIfSceneCanMove() !== false;
      if (!this.slide.isMoving && isFree) this.actor.strike(point);
    } else if (x > Math.max(y, SWIPE)) {
      const direction = point.x < begin.x ? Direction.Left : Direction.Right;
      if (direction === Direction.Left ? !this.slide.atDetail : !this.slide.atList) this.doMove(direction);
    }
  }

  // ---- from the list to the details and back

  doMove(direction: number, tab?: number): void {
    if (this.isOther || (this.list.getIsPetPanel() && !this.ownGeneral)) return;
    const toDetails = direction === Direction.Left;
    this.slide.move(direction, () => this.arrange());
    const beside = this.isTraining ? this.training.panel : this.list;
    if (toDetails) {
      beside?.hide(true);
      this.showDetails(tab);
    } else {
      this.details.panel?.justHide();
      beside?._show();
      mirror.noShowBeautyPanel = true;
    }
    postEvent(userEvent.bshowupitem, false);
    this.arrange();
  }

  /** Opens the training board, or brings the list back; equipment and class are always opened. */
  switchTrain(tab?: number): void {
    if (this.wakeguide) commonprefabmanager.removeClickGuide(this.trainbtn);
    this.wakeguide = false;
    if (!this.ownGeneral) return;
    if (!this.list.getIsPetPanel()) return showToast(getTips('noticepet'));
    if (!this.training.exists) return showToast(getTips('temporarynotopen'));
    const opens = tab === PET_TRAIN_TabType.Tab_Equip || tab === PET_TRAIN_TabType.Tab_Class;
    this.isTraining = opens || !this.isTraining;
    if (this.isTraining) {
      this.list.hide();
      this.training.with((board) => {
        if (!this.isTraining) return;
        board.show(this.curpetuid, tab ?? PET_TRAIN_TabType.Tab_Lv);
        // The player may have gone on to the details before it was loaded.
        if (this.slide.atDetail || this.slide.direction === Direction.Left) board.hide(true);
      });
    } else {
      this.forcebackscene = false;
      this.training.panel?.hide();
      // Training may have moved him in the order.
      this.list.startWith(this.curpetuid);
      this.list.show(true);
    }
    this.manageRedPoint();
    this.arrange();
  }

  // ---- what has changed

  private onPetInfoUpdate({ data }: BusEvent<Change | undefined>): void {
    if (getUpdateTotalPower() > 0) this.celebrate(data);
    this.showPlate();
    this.manageBeautyHead();
    this.manageRedPoint();
  }
  /** Builds the list anew after generals were used as material, and refreshes the arrows and the training board. */
  private forgetGivenAway(): void {
    if (!this.ownGeneral) return;
    this.list.startWith(this.curpetuid);
    this.list.buildList();
    if (this.isTraining) this.training.panel?.notifyPetChange(this.curpetuid);
    this.arrange();
  }
  private celebrate(change: Change | undefined): void {
    if (change?.isupclass) {
      this.deeds.createUpClassAction(change.returned, change.unlockskillindex);
      this.actor.refreshForm(this.curpetuid);
      if (change.curlv === TOP_LEVEL) this.training.panel?.setUpClassLockNodeActive();
    } else if (change?.isuplv) {
      this.deeds.createUpgradeAction();
      this.guide.goOn();
    } else tellPower();
  }
  private onRefresh({ data }: BusEvent<{ generalDB?: TGeneralDb } | undefined>): void {
    if (!data) this.forgetGivenAway();
    if (!data?.generalDB) return;
    this.plate.showPower(data.generalDB.iscore, data.generalDB.shqualitylvl);
    tellPower();
  }
  /** He has left; the list begins anew. */
  onDismissed(): void {
    this.isTraining = false;
    this.training.panel?.hide();
    this.list.showAll();
    this.list.show(true);
    this.arrange();
  }

  onPanelRemoveEvent(name: string): void {
    const board = this.isTraining ? this.training.panel : null;
    if (GIVERS.includes(name)) board?.show(this.curpetuid, board.tabtype);
    if (name === 'unlockskillpanel' || name === 'pvetrophypanel') tellPower();
  }
}

/** Fades in or out, and can't be touched on its way out. */
function reveal(button: Node, visible: boolean): void {
  if (wanted.get(button) === visible) return;
  const isNew = !wanted.has(button);
  wanted.set(button, visible);
  button.stopAllActions();
  if (isNew) {
    button.active = visible;
    return;
  }
  if (!visible) return void button.runAction(sequence(fadeOut(FADE), hide()));
  button.active = true;
  button.opacity = Math.min(button.opacity, 10);
  button.runAction(fadeIn(FADE));
}
const wanted = new WeakMap<Node, boolean>();
