/*
 * Keeps one side of a battle in which all lanes fight at once. Building makes a body and status
 * bars for the profiles; restoring then puts them into their holders with the profiles' starting
 * values, and can be called again alone. Changes of life and anger pass through one settling step,
 * which stops at zero and remembers what is missing. Bodies, bars, shadows and rings belong
 * together by the index of their place.
 */
import { petType } from '../../data/constants';
import { getPetCharacter } from '../../data/datamanager';
import type { Node, Picture, Point, Sprite } from '../../engine';
import type { TPkUserProfile } from '../../proto';
import type { Prefab } from '../../shell/resmanager';
import type { BeautyRole } from '../actions/host';
import { stageside } from '../playback/stageside';
import { fightherostatus } from '../widgets/fightherostatus';
import type { hero } from '../widgets/hero';

const SCALE = 0.8;
/** Far fighters are smaller. */
const [FAR, STEP] = [0.6, 0.03];
/** One against all: larger, and in the middle of his side. */
const BOSS = { x: 330, y: -165, size: 1.1, status: 1.2, above: 200 };

/** One side where all fight at once: five places, each with a fighter, his shadow and his bars. */
export class laneside extends stageside {
  /** The containers of the places, far to near; their names end with the place's number. */
  holders!: Node[];
  shadows!: Node[];
  /** On the ground: in the side's colour, or dashed where somebody has fallen. */
  rings!: Sprite[];
  ringPictures!: readonly [standing: Picture, fallen: Picture];
  statusPrefab?: Prefab;
  isBoss = false;
  private readonly statuses: Node[] = [];
  /**
   * Where the shadows belong; they are put back there when all are hidden.
   */
  private readonly shadowPlaces: Point[] = [];
  /** Lanes overtake each other: what takes may be seen before what gave it, and is owed until then. */
  private readonly owed = new Map<object, number>();

  override onLoad(): void {
    for (const { x, y } of this.shadows) this.shadowPlaces.push({ x, y });
  }
  getStatuses(): readonly Node[] {
    return this.statuses;
  }
  statusAt(index: number): fightherostatus | null {
    return this.statuses[index]?.getComponent(fightherostatus) ?? null;
  }
  /** The place in whose container a body stands, from 0; -1 when in none. */
  placeOf(body: Node | null | undefined): number {
    return body?.parent ? this.holders.indexOf(body.parent) : -1;
  }
  get size(): number {
    return this.isBoss ? BOSS.size : FAR;
  }

  changeLife(unit: hero, change: number): void {
    unit.setCurrentHp(this.settle(unit, unit.getCurrentHp() + change));
  }
  changeAnger(beauty: BeautyRole, change: number): void {
    beauty.setCurrentAngry(this.settle(beauty, beauty.getCurrentAngry() + change));
  }
  /**
   * Takes off the old debt and notes the new one, so that the order of changes does not matter.
   * Life 30 with -50 gives 0 and a debt of 20; a later +40 gives 40 - 20 = 20, just as 30 + 40 -
   * 50 would. Units and beauties are separate keys and owe separately.
   */
  private settle(who: object, value: number): number {
    const rest = value - (this.owed.get(who) ?? 0);
    this.owed.set(who, Math.max(0, -rest));
    return Math.max(0, rest);
  }

  build(profiles: readonly TPkUserProfile[]): void {
    if (this.isBoss) {
      this.holders[0].setPosition(BOSS.x, BOSS.y);
      this.shadows[0].setPosition(BOSS.x, BOSS.y);
      // The remembered place must move as well, or hiding the shadows would take this one back to
      // where it stood on loading.
      this.shadowPlaces[0] = { x: BOSS.x, y: BOSS.y };
      this.rings[0].node.setPosition(BOSS.x, BOSS.y);
      this.rings[0].node.scale = BOSS.size;
    }
    // Profiles beyond the number of holders get no body. One whose body cannot be made leaves its
    // index empty, so that the others keep their places, and restoring skips it.
    profiles.slice(0, this.holders.length).forEach((profile, i) => {
      const body = getPetCharacter(profile.igeneralid, this.isBoss ? petType.petFightBody : petType.petFightSmallBody);
      if (!body) return;
      this.fighters[i] = body;
      this.statuses[i] = this.statusPrefab!();
    });
    this.restore(profiles, false);
  }
  restore(profiles: readonly TPkUserProfile[], keepBodies = true): void {
    this.index = 0;
    // A debt left from an earlier playing would be taken off the first change of the new one.
    this.owed.clear();
    profiles.forEach((profile, i) => {
      const unit = this.heroAt(i);
      const status = this.statusAt(i);
      const holder = this.holders[i];
      if (!unit || !status) return;
      // Adds only what hangs elsewhere, so a body or bar already in its holder is not added again.
      for (const node of [unit.node, status.node]) if (node.parent !== holder) holder.addChild(node);
      unit.node.setPosition(0, 0);
      // Places run from far to near: 0.6 for the first, 0.72 for the fifth.
      unit.node.scale = this.isBoss ? BOSS.size : FAR + STEP * i;
      Object.assign(unit.node, { active: true, opacity: 255, color: '#ffffff' });
      const { igeneralid, ihp, iscore, shqualitylvl, shlvl, shskinid, smonstername, ibeautyid, shiniangry } = profile;
      const monster = this.isLeft ? 0 : profile.imonsterid;
      unit.setMutiMode(true);
      unit.initHero(i, igeneralid, ihp, iscore, shqualitylvl, shlvl, this.isLeft, monster, keepBodies, shskinid);
      unit.setName(smonstername);
      status.node.active = true;
      status.node.setPosition(0, holder.height + (this.isBoss ? BOSS.above : 0));
      status.node.scale = this.isBoss ? BOSS.status : SCALE;
      // The right side's containers are mirrored.
      if (!this.isLeft) status.node.scaleX *= -1;
      status.initHero(i, igeneralid, ihp, shlvl, this.isLeft, monster);
      status.initBeauty(ibeautyid, shiniangry);
      // The status bars take the beauty's part for this unit, so its anger is kept there.
      unit.setBeauty(status);
      this.showShadow(i);
    });
  }
  clear(): void {
    // Fighters and bars are taken out first, so that destroying the holders' remaining children
    // does not reach them.
    for (const node of [...this.fighters, ...this.statuses]) node.removeFromParent();
    for (const holder of this.holders) holder.destroyAllChildren();
    // Walks a copy, because each removal changes the list of children.
    for (const child of this.jointnode.children.slice()) child.removeFromParent();
  }
  override onDestroy(): void {
    super.onDestroy();
    // Destroys only bars that hang nowhere; those with a parent are left to it.
    for (const node of this.statuses) if (node.isValid && !node.parent) node.destroy();
  }

  /**
   * The ring stays visible for the fallen too and only changes its picture.
   */
  private showRing(index: number, isStanding: boolean): void {
    const ring = this.rings[index];
    if (!ring) return;
    ring.node.active = true;
    ring.picture = this.ringPictures[isStanding ? 0 : 1];
  }
  showShadow(index: number): void {
    this.showRing(index, true);
    if (this.shadows[index]) this.shadows[index].active = true;
    if (this.statuses[index]) this.statuses[index].active = true;
  }
  hideShadow(index: number): void {
    this.showRing(index, false);
    if (this.shadows[index]) this.shadows[index].active = false;
    if (this.statuses[index]) this.statuses[index].active = false;
  }
  /**
   * Takes away all rings and shadows but leaves the bars as they are.
   */
  hideShadows(): void {
    for (const { node } of this.rings) node.active = false;
    this.shadows.forEach((shadow, i) => {
      shadow.active = false;
      shadow.setPosition(this.shadowPlaces[i].x, this.shadowPlaces[i].y);
    });
  }
}
