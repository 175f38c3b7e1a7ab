import type { beautygroupitem } from '../beauties/beautygroupitem';
import { getBeautyIdByFetterPet, getStringValue } from '../data/configdata';
import { Component, type Label, type Node, ScrollView } from '../engine';
import type { petgroupitem } from '../generals/detail/petgroupitem';
import type { Prefab } from '../shell/resmanager';
import type { scrollview } from '../shell/widgets/scrollview';

const NONE = '0';
/** A quality at which a bond shows all its levels. */
const GROWN = 5;

/** Who a general is; and, if he is bound to anybody, the beauties who care for him and the generals at his side. */
export class commonpetgrouptemplate extends Component {
  list!: scrollview;
  desclab!: Label;
  /** The beauties, and the caption of the bonds that follow. */
  ties!: Node;
  beauties!: beautygroupitem;
  make!: { bond: Prefab };
  private readonly bonds: petgroupitem[] = [];
  /** How much room `ties` takes while it is seen. */
  private room = 0;

  showPanel(general: number): void {
    this.node.active = true;
    this.desclab.text = getStringValue('petbase', general, 'general_desc');
    for (const bond of this.bonds.splice(0)) bond.node.destroy();
    const fates = getStringValue('petbase', general, 'fate');
    const isBound = Boolean(fates) && fates !== NONE;
    this.showTies(isBound, general);
    for (const fate of isBound ? fates.split('|').map(Number) : []) {
      const bond = this.make.bond().getComponent<petgroupitem>('petgroupitem')!;
      this.list.addChild(bond);
      this.bonds.push(bond);
      bond.setData(fate, true, GROWN);
    }
    this.list.recaculateSize();
    this.list.getComponent(ScrollView)?.scrollToTop();
  }
  private showTies(isBound: boolean, general: number): void {
    this.room ||= this.ties.height;
    this.ties.active = isBound;
    this.ties.height = isBound ? this.room : 0;
    if (isBound) this.beauties.setData(getBeautyIdByFetterPet(general).map(String));
  }
  hidePanel(): void {
    this.node.active = false;
  }
}
