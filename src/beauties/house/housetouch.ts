import { getCommConfInt, getStringValue } from '../../data/configdata';
import { getBeautyDb, getCurrentEnergy, getUpdateTotalPower } from '../../data/datamanager';
import { ClipPlayer, type Node, type Point, stage, type TouchEvent } from '../../engine';
import { reqUpgradeBeautyFavorLvl } from '../../net/requestprotocol';
import { showErrMsg } from '../../net/resultcodes';
import { COMMCONF_BEAUTY_UNDRESSING_MAX_STATUS, RET_BEAUTYNOTENOUGHENGRY_THREE } from '../../proto';
import { getBeautyBareLevelFlag, getBeautyTouchFlag } from '../../shell/gates';
import { showScene } from '../../shell/navigation';
import { resmanager } from '../../shell/resmanager';
import { showPowerUpTips } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import { spinectrl } from '../../shell/widgets/spinectrl';
import { ENERGY_FOR_FAVOUR } from './favour';
import { houseconcern } from './houseconcern';

const FULL = 50;
const TICK = 0.06;
const STAGES = 4;
const HEARTS = { most: 10, apart: 30 };
/** From a full glass to what comes of it. */
const PAUSE = 1;
/** A finger that has paused no longer than this still strokes; slow phones tell of it a few times a second. */
const REST = 0.35;
/** The curtain is closed then. */
const UNSEEN = 0.7;
const HINT_HEIGHT = 330;
const BEFORE_HER = { x: 240, y: 20 };

const dressNumber = (stageOfDress: number) => String(stageOfDress).padStart(3, '0');

/**
 * How she answers the player's finger: taps get a gesture and a word, strokes fill a glass of lamp oil once she is fond enough.
 * On the way she puts on what she wears on the stage; when the glass is full, they are friends.
 */
export class housetouch extends houseconcern {
  /** Where she stands, as large as she is to a finger. */
  figure!: Node;
  thermometer!: Node;
  oil!: progressbar;
  /** Rides on the oil. */
  flame!: Node;
  /** The energy that a full glass takes. */
  price!: Node;

  interactprogress = 0;
  /** Her favour has reached what she asks; and she has yet to call the player a friend. */
  showProgress = false;
  bBeautyDBlvup = false;
  /** Seconds since the finger has last moved. */
  private rested = Number.POSITIVE_INFINITY;
  private preventBeautyTouch = false;
  private skin = 0;
  private favorTemperatureArray: number[] = [];
  private bRequestingUpgradeBeautyFavorLvl = false;
  private bShowedEnergyLackTip = false;
  private readonly hearts: Node[] = [];
  private clickEffectIndex = 0;
  private lastHeart: Point | null = null;
  private hint: Node | null = null;
  private stamp: Node | null = null;

  private get ctrl(): spinectrl | null {
    return this.house.beautyicon?.getComponent(spinectrl) ?? null;
  }

  override onLoad(): void {
    this.oil.setVertical(true);
    this.oil.setPercentCallback((share) => {
      this.flame.active = share < 0.95;
      this.flame.y = (share - 0.5) * this.oil.node.height + 2;
    });
    this.thermometer.active = false;
    if (!getBeautyTouchFlag()) return;
    const heard = (run: (event: TouchEvent) => void) => (event: TouchEvent) => {
      event.stopPropagation();
      run(event);
    };
    this.figure.listen(
      'touchstart',
      heard(() => {
        this.preventBeautyTouch = false;
        this.house.game.drinkSpeedUp();
      }),
    );
    this.figure.listen(
      'touchmove',
      heard(({ isTap, point }) => isTap || this.onStroke(point)),
    );
    this.figure.listen(
      'touchend',
      heard(({ isTap, point }) => this.onLift(isTap ? point : null)),
    );
    this.figure.listen(
      'touchcancel',
      heard(() => this.onLift(null)),
    );
  }
  /** Called once she has arrived. */
  manageTouchMove(): void {
    if (getBeautyTouchFlag()) this.schedule(this.warm, TICK);
  }
  /** Begins anew, for another beauty or after she has become a friend. */
  reset(): void {
    this.interactprogress = 0;
    this.skin = 0;
    this.oil.setPercent(0);
    this.thermometer.active = false;
  }
  /** She doesn't answer the touch that is under way; the next one counts again. */
  distract(): void {
    this.preventBeautyTouch = true;
  }

  // ---- how fond she is

  checkBeautyFavorAndShowTouchTip(): void {
    const { beautyid } = this.house;
    const own = getBeautyDb(beautyid);
    if (!own) return;
    this.showProgress = own.ifavor >= (Number.parseInt(getStringValue('beautybase', beautyid, 'favor'), 10) || 0);
    this.bBeautyDBlvup = this.showProgress && own.shfavorlvl === 0;
    this.price.active = this.bBeautyDBlvup;
    if (this.bBeautyDBlvup) this.house.hideFlowerPanel();
    if (!getBeautyTouchFlag()) {
      if (this.showProgress) this.whenInteractProgressFull();
      return;
    }
    this.showBeautyTouchTipEffect(this.bBeautyDBlvup);
    const stages = Math.min(STAGES, getCommConfInt(COMMCONF_BEAUTY_UNDRESSING_MAX_STATUS) || 0);
    const steps = this.bBeautyDBlvup && stages > 1 ? stages : 0;
    this.favorTemperatureArray = Array.from({ length: steps }, (_, i) => Math.floor((FULL * i) / (steps - 1)));
  }
  isFavorUpEnergyLack(): boolean {
    return this.bBeautyDBlvup && getCurrentEnergy() < ENERGY_FOR_FAVOUR;
  }

  // ---- the finger

  private onStroke(point: Point): void {
    this.rested = 0;
    if (this.preventBeautyTouch) return;
    this.thermometer.active = this.showProgress;
    const { lastHeart } = this;
    const isFar = !lastHeart || Math.max(Math.abs(point.x - lastHeart.x), Math.abs(point.y - lastHeart.y)) > HEARTS.apart;
    if (isFar) this.showClickEffect(point.x, point.y);
    if (getBeautyBareLevelFlag() === 0) this.ctrl?.playAni('putoff01', false, true);
    if (this.bRequestingUpgradeBeautyFavorLvl || this.bShowedEnergyLackTip || !this.isFavorUpEnergyLack()) return;
    this.bShowedEnergyLackTip = true;
    this.tellTired();
  }
  private tellTired(): void {
    showErrMsg(RET_BEAUTYNOTENOUGHENGRY_THREE);
    this.scheduleOnce(() => this.house.onEnergyAdd(), PAUSE);
  }
  private onLift(point: Point | null): void {
    this.bShowedEnergyLackTip = false;
    this.preventBeautyTouch = false;
    if (!point) return;
    this.showClickEffect(point.x, point.y);
    this.playBeautyBodyAni(this.figure.toNode(point).y > this.figure.height / 2);
    this.house.talk.playBeautyTalk();
  }
  playBeautyBodyAni(upper: boolean): void {
    const bare = getBeautyBareLevelFlag();
    if (bare < (upper ? 1 : 2)) this.ctrl?.playAni(upper ? 'putoff02' : 'putoff03', true);
  }

  /** At most ten hearts; the oldest rises again. */
  showClickEffect(x: number, y: number): void {
    const prefab = resmanager.loadPrefab('effect/love_01', () => this.isValid && this.showClickEffect(x, y));
    if (!prefab) return;
    let heart = this.hearts[this.clickEffectIndex];
    if (heart) this.clickEffectIndex = (this.clickEffectIndex + 1) % HEARTS.most;
    else {
      heart = prefab();
      this.node.addChild(heart, 1);
      this.hearts.push(heart);
    }
    this.lastHeart = { x, y };
    const at = this.node.toNode({ x, y });
    heart.setPosition(at.x, at.y);
    heart.active = true;
    heart.getComponent(ClipPlayer)?.play('love_01');
  }

  // ---- the glass

  private get isStroking(): boolean {
    return this.rested < REST;
  }
  private readonly warm = (): void => {
    if (this.isFavorUpEnergyLack()) this.interactprogress = 0;
    else if (this.interactprogress <= FULL) this.interactprogress += this.isStroking ? 1 : -1;
    this.showBeautyTouchTipEffect(!this.isStroking && this.bBeautyDBlvup);
    const reached = this.favorTemperatureArray.indexOf(this.interactprogress);
    if (reached > 0 && this.skin < reached) this.reachStage(reached);
    this.interactprogress = Math.max(0, Math.min(FULL, this.interactprogress));
  };
  private reachStage(reached: number): void {
    this.skin = reached;
    if (this.isStroking) this.showChangeSkinEff(dressNumber(reached));
    else this.house.beautyicon?.setSkin(dressNumber(reached));
    this.beautyDrunk();
  }
  /** She sways with joy. */
  private beautyDrunk(): void {
    this.ctrl?.playAnimation('stun', true);
    this.distract();
  }

  override update(seconds: number): void {
    this.rested += seconds;
    if (!this.thermometer.active) return;
    this.oil.setPercent(this.interactprogress / FULL, true);
    if (this.interactprogress >= FULL) {
      this.whenInteractProgressFull();
      this.thermometer.active = false;
      this.interactprogress = 0;
    } else if (this.interactprogress <= 0) this.thermometer.active = false;
  }

  whenInteractProgressFull(): void {
    if (this.isFavorUpEnergyLack()) return this.tellTired();
    if (!this.bBeautyDBlvup) {
      if (this.showProgress && getBeautyTouchFlag() && getBeautyBareLevelFlag() === 0) this.linger();
      return;
    }
    if (this.bRequestingUpgradeBeautyFavorLvl) return;
    this.bRequestingUpgradeBeautyFavorLvl = true;
    const onDone = () => {
      this.bRequestingUpgradeBeautyFavorLvl = false;
    };
    const { beautyid } = this.house;
    this.scheduleOnce(() => reqUpgradeBeautyFavorLvl(beautyid, () => this.onFriends(beautyid), { onDone }), PAUSE);
  }
  private onFriends(beauty: number): void {
    const { house } = this;
    // He may have turned to another one meanwhile.
    house.visit(beauty);
    house.loadInfo(true);
    this.scheduleOnce(() => house.beautyicon?.isValid && house.beautyicon.setSkin('01'), 2);
    if (getUpdateTotalPower() > 0) showPowerUpTips();
    if (getBeautyBareLevelFlag() > 0 || !getBeautyTouchFlag() || !stage.hasScene('BeautyLingeringScene'))
      house.showInteractResultPanel();
    else this.linger(true);
  }
  /** A play for him alone; the first time, what has come of it is told there. */
  private linger(first = false): void {
    const { beautyid, beautyskinname: skinname, guide, isNewGuide } = this.house;
    const lesson = isNewGuide && { indeguideid: guide.guideid, guideStep: guide.guideStep };
    const news = first && { showpanel: true, ...lesson };
    showScene('BeautyLingeringScene', { type: beautyid, data: { ...news, skinname } }, true);
  }

  // ---- hints and curtains

  /** A cloth shows how to stroke, while nothing else asks for the player's attention. */
  showBeautyTouchTipEffect(wanted: boolean): void {
    if (!getBeautyTouchFlag()) return;
    const prefab = resmanager.loadPrefab(
      'effect/scene/slide',
      () => this.isValid && this.showBeautyTouchTipEffect(this.bBeautyDBlvup),
    );
    if (!prefab) return;
    if (!this.hint) {
      this.hint = prefab();
      this.hint.active = false;
      this.figure.addChild(this.hint.setPosition(0, HINT_HEIGHT), 1);
    }
    const shows = wanted && this.house.beaytyinfopaneltab === 0 && !this.house.guide.isShowing();
    if (this.hint.active === shows) return;
    this.hint.active = shows;
    if (shows) this.hint.getComponent(ClipPlayer)?.play('slide');
  }
  /** She changes behind a curtain. */
  showChangeSkinEff(skin: string): void {
    const prefab = resmanager.loadPrefab('effect/scene/stampred', () => this.isValid && this.showChangeSkinEff(skin));
    if (!prefab) return;
    if (!this.stamp) {
      this.stamp = prefab();
      this.node.addChild(this.stamp.setPosition(BEFORE_HER.x, BEFORE_HER.y), 1);
    }
    this.stamp.active = true;
    this.stamp.getComponent(ClipPlayer)?.play('stampred');
    const { beautyid } = this.house;
    this.scheduleOnce(() => beautyid === this.house.beautyid && this.house.beautyicon?.setSkin(skin), UNSEEN);
  }
}
