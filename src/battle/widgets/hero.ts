import { getNumberValue } from '../../data/configdata';
import { heroStatus, petType, SPINE_TYPE } from '../../data/constants';
import { getGeneralDb, getRolePicUrl, hasSkeleton } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { Component, Figure, type FigureData } from '../../engine';
import { formOf } from '../../generals/pet';
import { audiomanager } from '../../shell/music';
import { resmanager } from '../../shell/resmanager';
import { spinectrl } from '../../shell/widgets/spinectrl';

/** Generals of this type strike from where they stand. */
const LONG_RANGE = 0;
/** Of a figure's height: where effects on it are placed. */
const MIDDLE = 0.65;

/** The element that counts in battle; an opponent that is a monster may have one of its own. */
export function elementOf(general: number, isLeft: boolean, monster = 0): number {
  const own = monster && !isLeft ? getNumberValue('monsterConfig', monster, 'attr_category') : 0;
  return own || getNumberValue('petbase', general, 'attr_category') || 0;
}

/** A fighter on the stage: his puppet, and what the battle has left of him. */
export class hero extends Component {
  heroid = 0;
  /** Place in his side's line-up, from 0. */
  fightidx = 0;
  currentHp = 0;
  maxHp = 0;
  /** What his shield still takes. */
  hudunvalue = 0;
  power = 0;
  qualitylvl = 0;
  lv = 1;
  type = 0;
  status: number = heroStatus.Normal;
  /** He stands on the left. */
  isMe = true;
  skinid = 0;
  /** Who keeps his beauty's anger: her figure, or his status bar where all fight at once. */
  beauty: Component | null = null;
  private bspine = true;
  heroname = '';
  mutimode = false;
  islongrange = false;
  /** The skeleton that was asked for last. */
  private wanted = '';

  initHero(
    slot: number,
    generalId: number,
    hp: number,
    power: number,
    qualityLvl: number,
    level = 1,
    isLeft = true,
    monsterId = 0,
    keepSkeleton = false,
    skinId = 0,
  ): void {
    Object.assign(this, { heroid: generalId, fightidx: slot, power, qualitylvl: qualityLvl, lv: level, skinid: skinId });
    this.isMe = isLeft;
    this.bspine = hasSkeleton('petbase', generalId);
    this.maxHp = this.currentHp = hp;
    this.hudunvalue = 0;
    this.type = elementOf(generalId, isLeft, monsterId);
    this.status = heroStatus.Normal;
    this.islongrange = !this.mutimode && getNumberValue('petbase', generalId, 'general_type') === LONG_RANGE;
    if (!keepSkeleton) this.refreshSpine();
  }
  setMutiMode(on: boolean): void {
    this.mutimode = on;
    this.islongrange = false;
  }

  // ---- his puppet

  refreshSpine(): void {
    const name = getRolePicUrl(this.heroid, petType.petBody, this.skinid);
    this.wanted = name;
    const known = resmanager.getPetSpineCache(name);
    if (known) return this.setSkeletonData(known);
    resmanager.loadSpineAsyn(SPINE_TYPE.PET, name, (data) => {
      if (!this.isValid) console.debug('loadSpineAsyn,hero.node had destroy');
      else if (this.wanted === name) this.setSkeletonData(data);
    });
  }
  setSkeletonData(data: FigureData): void {
    this.ctrl.enter(data, this.bspine);
    if (this.petGotManySkin()) this.setSkin('01');
    this.resetSkin(this.heroid, true, this.qualitylvl);
  }

  /** The form that a quality has earned him; outside of battle an owned general's own quality counts. */
  resetSkin(id: number, forFight = false, qualityLvl = 0): void {
    const own = getGeneralDb(id);
    const general = own?.iid ?? id;
    const quality = forFight ? qualityLvl : (own?.shqualitylvl ?? 0);
    this.resetSkinByMode(general, quality ? formOf(general, quality) : 0);
  }
  resetSkinByMode(_id: number, tier: number): void {
    if (this.petGotManySkin()) this.setSkin(`0${Math.min(3, Math.max(1, tier))}`);
  }
  petGotManySkin(): boolean {
    return this.ctrl.hasSkin('03');
  }
  setSkin(name: string): void {
    this.ctrl.setSkin(name);
  }
  private get spine(): Figure {
    return this.getComponent(Figure)!;
  }
  private get ctrl(): spinectrl {
    return this.getComponent(spinectrl)!;
  }

  // ---- how he fares

  getCurrentHp(): number {
    return this.currentHp;
  }
  getMaxHp(): number {
    return this.maxHp;
  }
  /** Life brings a fallen one back; without any he is dead, and silent about it. */
  setCurrentHp(hp: number): void {
    this.currentHp = hp;
    if (hp <= 0) return this.setHeroStatus(heroStatus.Dead, true);
    const { status } = this;
    if (!this.mutimode && status !== heroStatus.Dead && status !== heroStatus.Fighting) return;
    this.node.active = true;
    this.showBeauty(true);
    if (status === heroStatus.Dead) this.setHeroStatus(heroStatus.Fighting);
  }
  setHeroStatus(status: number, silent = false): void {
    this.status = status;
    if (status === heroStatus.Dead && !silent) audiomanager.playSound(GXMusic.PET_DIE, false, 1);
  }
  getHeroStatus(): number {
    return this.status;
  }
  setHudunValue(value: number): void {
    this.hudunvalue = value;
  }
  getHudunValue(): number {
    return this.hudunvalue;
  }

  // ---- his beauty

  setBeauty(companion: Component | null): void {
    this.beauty = companion;
  }
  getBeauty<T extends Component = Component>(): T | null {
    return this.beauty as T | null;
  }
  /** Where all fight at once his status bar stands for her, and stays. */
  showBeauty(show: boolean): void {
    if (this.beauty?.isValid) this.beauty.node.active = show || this.mutimode;
  }

  // ---- who he is

  setName(name: string): void {
    this.heroname = name;
  }
  getName(): string {
    return this.heroname;
  }
  getHeight(): number {
    return MIDDLE * (this.spine.data?.height ?? this.node.height);
  }
  getHeroId(): number {
    return this.heroid;
  }
  getFightIdx(): number {
    return this.fightidx;
  }
  getPower(): number {
    return this.power;
  }
  getLevel(): number {
    return this.lv;
  }
  getIsMe(): boolean {
    return this.isMe;
  }
  getSkinid(): number {
    return this.skinid;
  }
  getType(): number {
    return this.type;
  }
  isLongRange(): boolean {
    return this.islongrange;
  }
  isSpine(): boolean {
    return this.bspine;
  }

  override onDestroy(): void {
    const companion = this.beauty?.node;
    if (companion?.isValid && (!companion.parent || companion.name)) companion.destroy();
  }
}
