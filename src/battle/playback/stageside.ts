import { getStringValue } from '../../data/configdata';
import { Component, delay, fadeIn, fadeOut, type Label, type Node, type Sprite, sequence, stage } from '../../engine';
import type { TPkUserProfile } from '../../proto';
import { resmanager } from '../../shell/resmanager';
import { facing } from '../actions/places';
import { buffitem } from '../widgets/buffitem';
import { hero } from '../widgets/hero';

export interface IconRow {
  readonly node: Node;
  readonly prefab: string;
  readonly most: number;
}
/** Room for the values beneath the icons, which are larger on phones. */
const [GAP, SMALL_GAP] = [62, 84];

/** A side of a battle, whatever the stage: its units, its formation, its beauties' battlefield. */
export abstract class stageside extends Component {
  isLeft = true;
  jointnode!: Node;
  lineicon!: Sprite;
  embattlename!: Node;
  lblEmbattleName!: Label;
  fieldicons!: IconRow;
  /** Place of the one who acts now. */
  index = 0;
  protected readonly fighters: Node[] = [];
  private readonly icons = new Map<IconRow, Node[]>();

  /** Makes everybody; `restore` puts them back as they entered the fight. */
  abstract build(profiles: readonly TPkUserProfile[]): void;
  abstract restore(profiles: readonly TPkUserProfile[]): void;
  /** Off the stage, without being destroyed. */
  abstract clear(): void;
  abstract hideShadows(): void;

  units(): readonly Node[] {
    return this.fighters;
  }
  heroAt(index: number): hero | null {
    return this.fighters[index]?.getComponent(hero) ?? null;
  }
  override onDestroy(): void {
    const icons = [...this.icons.values()].flat();
    for (const node of [...this.fighters, ...icons]) if (node.isValid && !node.parent) node.destroy();
  }

  /** The formation's picture; it is told only when both sides have one. */
  showLine(aura: number | null): void {
    this.lineicon.node.active = aura !== null;
    if (aura === null) return;
    const picture = `embattle${getStringValue('auraBase', aura, 'icon_pic')}`;
    this.lineicon.picture = resmanager.picture('embattle', picture);
  }
  /** The name of the beauties' battlefield fades in, stays and fades out, a third of the duration each. */
  showEmbattle(show: boolean, text: string, duration: number): void {
    const { embattlename: node } = this;
    node.stopAllActions();
    node.active = show;
    node.opacity = 0;
    this.lblEmbattleName.text = text;
    const third = duration / 3;
    node.runAction(sequence(fadeIn(third), delay(third), fadeOut(third)));
  }

  // ---- icons

  private iconsOf(row: IconRow): Node[] {
    let icons = this.icons.get(row);
    if (!icons) {
      const build = resmanager.loadPrefab(row.prefab);
      if (!build) return [];
      icons = Array.from({ length: row.most }, build);
      this.icons.set(row, icons);
    }
    return icons;
  }
  shownIcons(row: IconRow): buffitem[] {
    return row.node.children.map((node) => node.getComponent(buffitem)!);
  }
  /** A free icon, seen from now on; null while all are taken. */
  takeIcon(row: IconRow): buffitem | null {
    const free = this.iconsOf(row).find((node) => !node.parent);
    if (!free) return null;
    row.node.addChild(free);
    this.arrange(row);
    return free.getComponent(buffitem);
  }
  /** From the middle of the stage outwards; those that have gone leave no gap. */
  arrange(row: IconRow): void {
    const gap = stage.isSmall ? SMALL_GAP : GAP;
    row.node.children.forEach((node, i) => {
      node.setPosition(-facing(this.isLeft) * i * gap, 0);
    });
  }
  clearIcons(row: IconRow): void {
    for (const icon of row.node.children.slice()) icon.removeFromParent();
  }
}
