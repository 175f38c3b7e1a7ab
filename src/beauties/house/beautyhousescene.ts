/*
 * Holds a visit to one beauty together: room, talk, touch, game, energy, panels and guide do the
 * work, while the scene keeps whom it shows and passes events, taps and calls between them. It
 * opens in timed steps: onLoad reads the scene data, arrive brings her and the sheet, begin shows
 * a result and starts the guide, and greet follows last. loadInfo redraws for the current
 * beautyid, so visit changes that first. bExit and the game's mode decide which taps count.
 */
import { emblem } from '../../art/emblem';
import { getStringValue, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import * as countdownmanager from '../../data/countdownmanager';
import {
  checkNewBeautyDatingEvent,
  getBeautyCharacter,
  getBeautyCharmActivityTodayBeautyID,
  getBeautyDb,
  getBeautyName,
  getBeautyNatureInt,
  getItemLight,
  reachAllPeopleRushRankLevelLimit,
  setUpdateTotalPower,
} from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { type BusEvent, type BusHandler, postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type ClickEvent, fadeIn, type Label, moveTo, type Node, type Point, type Sprite } from '../../engine';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showScene } from '../../shell/navigation';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showPowerUpTips, showToast } from '../../shell/toasts';
import { spinectrl } from '../../shell/widgets/spinectrl';
import type { beauty } from '../beauty';
import type { beautylist } from '../beautylist';
import type { beautyinfopanel } from './beautyinfopanel';
import type { beautyinfototalpanel } from './beautyinfototalpanel';
import type { houseenergy } from './houseenergy';
import { type housegame, OFFSET } from './housegame';
import { type HouseData, houseguide } from './houseguide';
import type { FavourRaise, housepanels } from './housepanels';
import type { houseroom } from './houseroom';
import type { housetalk } from './housetalk';
import type { housetouch } from './housetouch';

/**
 * Shown when the scene data name nobody; she is also the only one for whom speechPlace gives a
 * place.
 */
const HOSTESS = 30005;
const SHADOW = '#14140F';
/** Beside her face. */
const SPEECH: Point = { x: 440, y: 246 };
const DATES = 3;
const CHARM_RANKING = 3;
/** She is seen before anything is said about her. */
const [ARRIVES, BEGINS, GREETS] = [0.2, 0.4, 0.6];
/** What the flowers have added is seen before the heart that it fills. */
const FLOWERS_TOLD = 3;
/**
 * Seconds for the slide, and also the wait before a list that has gone is switched off.
 */
const LIST_SLIDE = 0.35;
/** Where the list and its arrow are, beside the screen and on it. */
const LIST = { in: { list: -1100, arrow: -616 }, out: { list: -334, arrow: -44 } } as const;
/** Steps of a guide at which only one thing may be done. */
const REFUSALS: Readonly<Record<number, string>> = { 3: 'sliderightzone', 5: 'talkbeautytip' };

interface DressChange {
  readonly skinname: string;
  readonly showeffect?: boolean;
  /** The player doesn't have it. */
  readonly bShadow?: boolean;
}

/** A visit to one beauty: she stands in her own room and answers what the player does; beside her lies a sheet with all about her. */
export class beautyhousescene extends scenebase {
  override isfitView = false;

  // What the looks bind
  beautynode!: Node;
  /** Holds her, as large as she is there. */
  figure!: Node;
  nodeControlLayer!: Node;
  nodeBeautyList!: Node;
  sidelist!: beautylist;
  infototal!: beautyinfototalpanel;
  info!: beautyinfopanel;
  lblName!: Label;
  natureicon!: Sprite;
  favornode!: Node;
  /** Ten lanterns on a cord; the last is lit first. */
  favorEffectList!: Node[];
  lblDating!: Label;
  btnGotoActive!: Node;
  arrow!: Node;
  arrowbtn!: Node;
  room!: houseroom;
  talk!: housetalk;
  touch!: housetouch;
  game!: housegame;
  energy!: houseenergy;
  panels!: housepanels;
  readonly guide = new houseguide(this);

  beautyid = HOSTESS;
  /**
   * The dress chosen for this visit. It comes from the scene data or a dress event, and visit
   * clears it so that the next beauty doesn't inherit it.
   */
  beautyskinname = '';
  beautyicon: beauty | null = null;
  /** The tab of the sheet beside her. */
  beaytyinfopaneltab = 0;
  /**
   * Whether the list is out on the screen, or on its way there.
   */
  bOut = false;
  /**
   * Set on leaving; the opening steps that still wait, and later taps, then do nothing.
   */
  bExit = false;
  isNewGuide = false;
  hasnewevent = false;

  // ---- life

  override onLoad(): void {
    super.onLoad();
    this.useToastAward();
    const { enable, type } = shell.SceneData;
    // The type counts only while the data are enabled; a missing one or 0 gives HOSTESS.
    this.beautyid = (enable && type) || HOSTESS;
    this.beautyskinname = sceneData<HouseData>()?.skinname ?? '';
    this.room.show(this.beautyid);
    if (enable) this.talk.checkBeautyAutoTalk();
    // The scene goes along as the target, since handlers such as onFavourUpdate are plain methods
    // that need their this.
    for (const [name, heard] of this.heard) registeNotificationCenter(name, heard, this);
    this.node.listen(userEvent.clickbeautyhead, ({ data }: BusEvent<number>) => this.visit(data));
    this.sidelist.setBeautyScrollViewWidth(540);
  }
  override start(): void {
    super.start();
    this.scheduleOnce(() => this.arrive(), ARRIVES);
    this.scheduleOnce(() => this.begin(), BEGINS);
  }
  private arrive(): void {
    // The player may have turned back while the scene was opening.
    if (this.bExit) return;
    this.showInfoPanel();
    this.loadInfo();
    this.scheduleOnce(this.greet, GREETS);
    this.infototal.playActionIn();
    // The list stays switched off until showBeautyList brings it out.
    this.nodeBeautyList.active = false;
  }
  /** Once she is there. */
  private readonly greet = (): void => {
    const figure = this.beautyicon?.getComponent(spinectrl);
    // Only from idle, so that the greeting doesn't cut off something she is already doing.
    if (figure?.isIdle()) figure.playSeriesAni('greet');
  };
  private begin(): void {
    if (this.bExit) return;
    const told =
      shell.SceneData.enable && shell.SceneData.fromscene === 'BeautyLingeringScene' && sceneData<HouseData>()?.showpanel;
    // True only on the way back from the scene named here, and if it asked for the panel.
    if (told) this.showInteractResultPanel();
    this.guide.welcome(Boolean(told));
    this.touch.manageTouchMove();
  }
  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
  }

  private readonly heard: readonly (readonly [string, BusHandler])[] = [
    [userEvent.refresh, () => this.manageRedPoint()],
    [userEvent.favorupdate, this.onFavourUpdate],
    [userEvent.favorRaise, ({ data }: BusEvent<FavourRaise>) => this.panels.playFavorAction(data)],
    [userEvent.showBeautyFavorPanel, ({ data }: BusEvent<number>) => this.panels.showBeautyFavorPanel(data)],
    [userEvent.fetterConversationFinish, () => this.onTalkEnded(true)],
    [userEvent.fetterConversationFailed, () => this.onTalkEnded(false)],
    [userEvent.upgradeBeautyGlamour, this.onCharmsGrown],
    [userEvent.toggleChange, this.onTab],
    [userEvent.beautychangeskin, this.onDress],
  ];
  /**
   * The favour level last seen. loadInfo sets it for each beauty shown, so that a change of beauty
   * isn't taken for a rise.
   */
  private favour = 0;
  private onFavourUpdate(): void {
    this.manageRedPoint();
    this.manageFavor(true);
    const { beautyid } = this;
    const favour = getBeautyDb(beautyid)?.shfavorlvl ?? 0;
    if (favour > this.favour)
      this.scheduleOnce(() => beautyid === this.beautyid && this.panels.createFavorLevelUpAction(), FLOWERS_TOLD);
    // Set at once and not after the wait, so that a second update within those 3 seconds doesn't
    // celebrate the same level again. The wait itself checks the id, as the player may have gone
    // on to somebody else.
    this.favour = favour;
  }
  private onTalkEnded(success: boolean): void {
    this.panels.showInteractionResult(success);
    if (success) this.checkBeautyFavorAndShowTouchTip();
  }
  /** Her gifts have made all generals stronger. */
  private onCharmsGrown({ data }: BusEvent<Readonly<Record<string, number>>>): void {
    // Takes the first gain above 0, its key as the kind and its value as the amount: { 3: 0, 5: 12
    // } gives kind 5 and 12.
    const gain = Object.entries(data ?? {}).find(([, value]) => value > 0);
    if (!gain) return;
    setUpdateTotalPower(gain[1]);
    showPowerUpTips()?.setAllAssassinsAbilityType(Number(gain[0]));
  }
  private onTab({ data }: BusEvent<number>): void {
    this.beaytyinfopaneltab = data;
    this.touch.showBeautyTouchTipEffect(this.touch.bBeautyDBlvup);
  }
  private onDress({ data }: BusEvent<DressChange>): void {
    const { skinname, showeffect, bShadow } = data;
    // Kept even when she isn't there yet, so that loadInfo can dress her later.
    this.beautyskinname = skinname;
    const { beautyicon } = this;
    if (beautyicon) {
      // White takes the shadow off again when a dress that the player has follows one that he
      // lacks.
      beautyicon.setNodeColor(bShadow ? SHADOW : '#ffffff', true);
      if (showeffect) {
        // With the effect, the new dress is left to touch while she plays 'putoff01'; a second
        // later her body moves on.
        this.touch.showChangeSkinEff(skinname);
        beautyicon.getComponent(spinectrl)?.playAni('putoff01');
        this.scheduleOnce(() => this.touch.playBeautyBodyAni(false), 1);
      } else beautyicon.setSkin(skinname);
    }
    this.manageRedPoint();
  }

  // ---- whom it shows

  /** Another one, chosen in the list beside her. */
  visit(beauty: number): void {
    // A tap on the beauty already shown is ignored, so that she isn't loaded and doesn't greet
    // again.
    if (!beauty || beauty === this.beautyid) return;
    this.beautyid = beauty;
    this.beautyskinname = '';
    // Coming back to this scene shows the beauty who was chosen last.
    const step = shell.OldSceneData.at(-1);
    if (step?.scene === 'BeautyHouseScene') step.type = beauty;
    this.loadInfo();
    this.scheduleOnce(this.greet, GREETS);
    this.talk.checkBeautyAutoTalk();
    postEvent(userEvent.clickbeautyother, beauty);
  }

  loadInfo(force = false): void {
    const { beautyid } = this;
    // A list that is out is told whom to mark; one that is away learns it when it opens.
    if (this.bOut) this.sidelist.showPanel(beautyid, 'beautyhousescene');
    // One figure serves all visits and gets new data each time. If none could be made, the next
    // call tries again.
    this.beautyicon ??= this.enter();
    if (this.beautyskinname) this.beautyicon?.setSkin(this.beautyskinname, true);
    this.beautyicon?.setData(beautyid);
    this.lblName.text = getBeautyName(beautyid);
    this.lblName.node.color = getItemLight(beautyid);
    this.natureicon.picture = emblem(`beautynature${getBeautyNatureInt(beautyid)}`);
    this.room.show(beautyid);
    this.manageFavor(force);
    this.favour = getBeautyDb(beautyid)?.shfavorlvl ?? 0;
    this.manageRedPoint();
    this.checkBeautyFavorAndShowTouchTip();
    this.touch.reset();
    this.showCharmDay();
  }
  private enter(): beauty | null {
    const node = getBeautyCharacter(this.beautyid, petType.petBody);
    if (!node) return null;
    this.figure.addChild(node);
    return node.getComponent<beauty>('beauty');
  }

  /** It is her day in the rankings of charms. */
  get isCharmDay(): boolean {
    return !this.isNewGuide && this.beautyid === getBeautyCharmActivityTodayBeautyID() && reachAllPeopleRushRankLevelLimit();
  }
  /**
   * Whose day it is can change overnight, so the button is judged afresh.
   */
  protected override readonly eachMorning = (): void => this.showCharmDay();
  private showCharmDay(): void {
    this.btnGotoActive.active = this.isCharmDay;
    if (this.isCharmDay && !this.game.inMiniGameMode) this.talk.showTalkBoard(getTips('activebeautytips'));
  }

  manageFavor(force = false): void {
    const { beautyid } = this;
    const own = getBeautyDb(beautyid);
    // Without a record of her, the lanterns and the sheet stay as they were.
    if (!own) return;
    // The cord is there only until her first favour level.
    this.favornode.active = own.shfavorlvl < 1;
    // At least 1, so that the division below can't be by 0.
    const needed = Number.parseInt(getStringValue('beautybase', beautyid, 'favor'), 10) || 1;
    const lit = Math.floor((10 * own.ifavor) / needed);
    for (const [i, lantern] of this.favorEffectList.entries()) {
      // With 30 of 100 points lit is 3: lanterns 9, 8 and 7 shine, as 3 > 9 - 7, while 6 stays
      // dark, as 3 > 9 - 6 fails.
      const shines = lit > 9 - i;
      // Only a lantern that was dark fades in; the others would flicker at each refresh.
      if (shines && !lantern.active) {
        lantern.opacity = 0;
        lantern.runAction(fadeIn(0.3));
      }
      lantern.active = shines;
    }
    this.info.refresh(beautyid, force);
  }
  /** The next of her dates, and how many there have been. */
  manageRedPoint(): void {
    const own = getBeautyDb(this.beautyid);
    if (!own) return;
    this.hasnewevent = checkNewBeautyDatingEvent(this.beautyid);
    this.lblDating.text = `${own.shlvup}/${DATES}`;
    this.info.manageRedPoint();
  }

  // ---- what its panels and regions ask of it

  changeToInteract(): void {
    // This method and showFlowerPanel fit the Host of the description page, where both are
    // optional: under another name the page would skip them without an error.
    this.game.changeToInteract();
  }
  exitMiniGameMode_animation(): void {
    this.game.exitMiniGameMode_animation();
  }
  setSchedulerSpeed(speed: number): void {
    this.game.setSchedulerSpeed(speed);
  }
  checkBeautyFavorAndShowTouchTip(): void {
    this.touch.checkBeautyFavorAndShowTouchTip();
  }
  onEnergyAdd(): void {
    this.energy.onEnergyAdd();
  }
  showFlowerPanel(): void {
    this.panels.showFlowerPanel();
  }
  hideFlowerPanel(): void {
    this.panels.hideFlowerPanel();
  }
  showGiftGivePanel(): void {
    this.panels.showGiftGivePanel();
  }
  showInteractResultPanel(): void {
    this.panels.showInteractResultPanel();
  }
  hideInteractResultPanel(): void {
    this.panels.hideInteractResultPanel();
  }
  showInfoPanel(): void {
    this.infototal.show(this, this.beautyid);
  }
  setIsGuideBeautyLvUp(guided: boolean): void {
    this.info.setIsGuideBeautyLvUp(guided);
    this.guide.goOn();
  }
  get guideStep(): number {
    return this.guide.guideStep;
  }
  speechPlace(): Point | null {
    if (this.beautyid !== HOSTESS) return null;
    // During the game the place moves left by OFFSET.
    return this.game.inMiniGameMode ? { x: SPEECH.x - OFFSET, y: SPEECH.y } : SPEECH;
  }
  onPanelRemoveEvent(name: string): void {
    this.panels.onRemoved(name);
  }

  // ---- buttons

  showBeautyList(): void {
    const { nodeBeautyList, sidelist } = this;
    // Turned over first; everything below goes by the new state.
    this.bOut = !this.bOut;
    // A slide that is still running is dropped, so that a quick second tap turns the list back
    // from where it is.
    nodeBeautyList.stopAllActions();
    if (this.bOut) {
      // Switched on before it slides in, and switched off again only after it has slid out, so
      // that it is seen moving both ways.
      nodeBeautyList.active = true;
      sidelist.showPanel(this.beautyid, 'beautyhousescene');
    }
    const { list, arrow } = this.bOut ? LIST.out : LIST.in;
    nodeBeautyList.runAction(moveTo(LIST_SLIDE, list, 0, 'sineOut'));
    this.arrowbtn.stopAllActions();
    this.arrowbtn.runAction(moveTo(LIST_SLIDE, arrow, this.arrowbtn.y, 'sineOut'));
    if (!this.bOut)
      this.scheduleOnce(() => {
        // Reads bOut anew: the player may have called the list back within those 0.35 seconds, and
        // then it must stay.
        nodeBeautyList.active = this.bOut;
      }, LIST_SLIDE);
    this.arrow.scaleX = this.bOut ? -1 : 1;
    // The list has tabs of its own.
    this.info.beautyTab.opacity = this.bOut ? 0 : 255;
  }
  protected override readonly taps: Taps = {
    closebtn: () => this.leave(),
    btnGotoActive: () => void commpanelmanager.showMainActivityPanel(this, CHARM_RANKING),
    btnDating: () => {
      // The list covers the sheet's own tab, so it goes away before the sheet changes to her
      // dates.
      if (this.bOut) this.showBeautyList();
      this.info.switchTab2Fetter();
    },
    btnGiveGift: () => this.showGiftGivePanel(),
    arrowbtn: () => this.showBeautyList(),
    charmpreviewbtn: () => void commpanelmanager.showBeautyCharmPreviewPanel(this),
  };
  override onBtnClick(event: ClickEvent): void {
    // At the table the scene's buttons are dead except closebtn, which gives up the game and
    // doesn't leave the room.
    if (this.game.inMiniGameMode) {
      if (event.target.name === 'closebtn') this.game.giveUp();
      return;
    }
    if (this.bExit) return;
    // A hint exists for steps 3 and 5 only; at the other steps, and outside a lesson, taps go
    // through.
    const refusal = this.isNewGuide && REFUSALS[this.guideStep];
    // During a lesson only its next step can be tapped, and the way out.
    if (refusal && event.target.name !== 'closebtn') return showToast(getTips(refusal));
    super.onBtnClick(event);
  }
  private leave(): void {
    // The way out takes back one thing at a time: first the dates, then the list, and only with
    // both gone does it leave the room.
    if (this.info.isFetterTab()) return this.showInfoPanel();
    if (this.bOut) return this.showBeautyList();
    // At this point of the guide the way leads straight to the main scene, without the sheet
    // sliding away.
    if (this.isNewGuide && this.guide.guideid === 5 && this.guideStep === 8)
      return showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: 10 }, true);
    countdownmanager.reset();
    // Set before the slide, so that an opening step that is still waiting can't bring the sheet
    // back.
    this.bExit = true;
    // The sheet slides away with its buttons, which must not be tapped any more.
    this.beginBlock();
    this.infototal.playActionOut(true);
  }
}
