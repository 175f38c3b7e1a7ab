import type { beauty } from '../../beauties/beauty';
import { getItemCF } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getBeautyCharacter, getPetCharacter, getSkillName } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node, NodePool } from '../../engine';
import type { pet } from '../../generals/pet';
import { ITEMTYPE_BEAUTY, ITEMTYPE_GENERAL } from '../../proto';

/** Size of a figure at its anchor; the second one looks back at the first. */
const SIZE = 0.52;
/** Kinds of figures, by the names of their nodes. */
const [BEAUTY, GENERAL] = ['beautyspine', 'petspine'];

/** The band across the stage that announces a great skill: who does it, and its name in letters as tall as a man. */
export class bigskillctrl extends Component {
  /** Where the figures stand. */
  posnode!: Node[];
  /** One character each. */
  skillnamelab!: Label[];
  private placed: Node[] = [];
  private readonly pools = new Map<string, NodePool>();

  /** Without a side it is a beauty's skill or a joint one; false is the left side, true the right one. */
  setData(
    first: number | null,
    skill: number,
    second?: number | null,
    isRight?: boolean | null,
    position?: number | null,
    beautySkin?: string | null,
    firstSkin?: number | null,
    secondSkin?: number | null,
  ): void {
    this.onPlayEnd();
    const quality = position ? this.getPetQualityLvl(isRight ?? false, position) : undefined;
    this.putFigure(0, first, beautySkin, firstSkin, quality);
    this.putFigure(1, second, beautySkin, secondSkin, quality);
    this.writeName(getSkillName(skill), isRight);
  }

  private putFigure(slot: number, id?: number | null, beautySkin?: string | null, skin?: number | null, quality?: number): void {
    const type = id && this.posnode[slot] ? getItemCF(id)?.shitemtype : 0;
    if (!id || (type !== ITEMTYPE_BEAUTY && type !== ITEMTYPE_GENERAL)) return;
    const isBeauty = type === ITEMTYPE_BEAUTY;
    const make = isBeauty ? getBeautyCharacter : getPetCharacter;
    const node = this.getNodeFromPool(isBeauty ? BEAUTY : GENERAL) ?? make(id, petType.petBody);
    if (!node) return;
    this.posnode[slot].addChild(node);
    node.setPosition(0, 0);
    node.scaleX = slot ? -SIZE : SIZE;
    node.scaleY = SIZE;
    this.placed.push(node);
    if (isBeauty) {
      const figure = node.getComponent<beauty>('beauty');
      figure?.setData(id);
      if (beautySkin) figure?.setSkin(beautySkin);
      return;
    }
    const figure = node.getComponent<pet>('pet');
    figure?.initHero(id, false, 0, skin ?? undefined);
    if (quality !== undefined) figure?.resetSkin(id, true, quality);
  }

  /** Short names stand towards the side that they come from. */
  private writeName(name: string, isRight?: boolean | null): void {
    const labels = this.skillnamelab;
    const letters = Array.from(name);
    const free = Math.max(0, labels.length - letters.length);
    let offset = isRight === false ? 0 : free;
    if (free && isRight == null && (letters.length === 3 || letters.length === 4)) offset = free - 1;
    labels.forEach((label, i) => {
      const letter = letters[i - offset];
      label.node.active = letter !== undefined;
      if (letter !== undefined) label.text = letter;
    });
  }

  /** Of the general who stands at a place, from 1, of a side of the report. */
  getPetQualityLvl(isRight: boolean, position: number): number | undefined {
    const report = getUserDb('pkReport');
    const generals = isRight ? report?.vpasgenerals : report?.vinigenerals;
    return generals?.[Math.max(0, position - 1)]?.shqualitylvl;
  }

  onPlayEnd(): void {
    while (this.placed.length) {
      const node = this.placed.pop()!;
      if (node.isValid) this.addToNodePool(node.name, node);
    }
  }

  // ---- figures that wait for the next time

  addToNodePool(kind: string, node: Node): void {
    const pool = this.pools.get(kind) ?? new NodePool();
    this.pools.set(kind, pool);
    pool.put(node);
  }
  getNodeFromPool(kind: string): Node | null {
    return this.pools.get(kind)?.get() ?? null;
  }
  clearNodePool(): void {
    for (const pool of this.pools.values()) pool.clear();
  }
  override onDestroy(): void {
    this.clearNodePool();
  }
}
