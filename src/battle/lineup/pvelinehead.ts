import type { petstaritem } from '../../common/petstaritem';
import { getGeneralDb } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { pethead } from '../../generals/pethead';
import { create, type TGeneralDb, TGeneralDbSchema } from '../../proto';
import { resmanager } from '../../shell/resmanager';

/** Place in the resource group "equipstar". */
const STARS = 2;
/** The stars hang from the frame. */
const BELOW = -58;

/** A general as a small picture: in line-ups, beside enemies, in lists of other players' teams. */
export class pvelinehead extends Component {
  powernode!: Node;
  powerlab!: Label;
  /** An owned general's instance id, or the id of a general whom the player doesn't have. */
  petuid = 0;
  private general: TGeneralDb | null = null;
  private stars: petstaritem | null = null;
  private bOnLine = false;
  private bActive = true;
  private tag: unknown = null;
  private target: unknown = null;
  private callback: ((head: pvelinehead) => void) | null = null;

  private get cell(): pethead {
    return this.getComponent(pethead)!;
  }
  override onLoad(): void {
    this.cell.setCallBack(this, () => this.onClickEvent());
  }

  setData(id: number, onLine = false): void {
    this.petuid = id;
    if (!id) return;
    const owned = getGeneralDb(id);
    this.general = owned ?? create(TGeneralDbSchema, { iid: id });
    this.bActive = true;
    if (owned) this.cell.setData(id);
    else {
      this.cell.setItem(0, id, 0);
      this.cell.setGrade();
    }
    this.powernode.active = false;
    if (onLine) this.setGray();
    else this.resetColor();
  }
  /** For somebody whose growth is known, but who isn't the player's. */
  setQuality(quality: number): void {
    if (!quality || !this.general) return;
    this.general = create(TGeneralDbSchema, { iid: this.general.iid, shqualitylvl: quality, shlvl: this.general.shlvl });
    this.cell.createItem(0, this.general);
  }
  createPetStar(quality: number): void {
    this.setQuality(quality);
  }
  /** A star for each class that somebody has risen; his power makes room for them. */
  createPetStarWithLv(level: number): void {
    this.stars ??= resmanager.instantiate('equipstar', STARS)?.getComponent<petstaritem>('petstaritem') ?? null;
    if (!this.stars) return;
    this.node.addChild(this.stars.node.setPosition(0, BELOW));
    this.stars.setStarLv(level);
    this.powernode.y = level > 0 ? BELOW - 21 : BELOW - 6;
  }
  setLevel(level: number): void {
    this.cell.lvlab.text = String(level);
    this.showLevel(true);
  }
  showLevel(visible: boolean): void {
    this.cell.setLevelVisible(visible);
  }
  setPower(power: number): void {
    this.powernode.active = true;
    this.powerlab.text = String(power);
  }
  /** Monsters may have another element than the general whose face they wear. */
  setCategory(element: number): void {
    if (!element) return;
    this.cell.attributebg.picture = resmanager.elementPicture(element);
  }
  /** Neither element nor level. */
  setOnlyHead(): void {
    this.cell.attributebg.node.active = false;
    this.showLevel(false);
  }

  setHPProgress(full: number, current: number): void {
    this.cell.setHPProgress(full, current);
  }
  hideProgress(): void {
    this.cell.hideProgress();
  }
  /** What life an owned general has left in prison. */
  showPrisonLife(): void {
    if (this.general) this.setHPProgress(this.general.iprisonfullhp, this.general.iprisoncurhp);
  }
  /** Already stands somewhere, and can't be tapped. */
  setGray(): void {
    this.bOnLine = true;
    this.cell.setGray(true);
  }
  resetColor(): void {
    this.bOnLine = false;
    this.cell.setGray(false);
  }
  showBlackbg(visible: boolean): void {
    this.cell.showBlackFrame(visible);
  }
  showEffect(visible: boolean): void {
    this.cell.showEffect(visible);
  }

  setCallBack(target: unknown, callback: (head: pvelinehead) => void): void {
    this.target = target;
    this.callback = callback;
  }
  onClickEvent(): void {
    if (this.bOnLine || !this.bActive) return;
    if (this.callback) this.callback.call(this.target, this);
    else this.cell.introduce();
  }
  getPetId(): number {
    return this.petuid;
  }
  getPetInsId(): number {
    return this.petuid;
  }
  getTag(): unknown {
    return this.tag;
  }
  setTag(tag: unknown): void {
    this.tag = tag;
  }
}
