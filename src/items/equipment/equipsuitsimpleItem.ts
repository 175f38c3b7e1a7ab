import { getAttName } from '../../data/datamanager';
import type { Label, Node, Picture, Sprite } from '../../engine';
import * as proto from '../../proto';
import type { SuitEntry } from './equiplist';
import { suitcell } from './suitcells';

const [NAMED, ABSENT] = ['#3C3D38', '#8E8672'];

/** Attributes that share the colour of their label; all others have the last one. */
const families = [
  [proto.PK_ATTRTYPE_HP, proto.PK_ATTRTYPE_HP_ADD],
  [proto.PK_ATTRTYPE_ATTACK, proto.PK_ATTRTYPE_MATTACK, proto.PK_ATTRTYPE_TWOATTACK, proto.PK_ATTRTYPE_ATTACK_ADD],
  [
    proto.PK_ATTRTYPE_DEFENCE,
    proto.PK_ATTRTYPE_MDEFENCE,
    proto.PK_ATTRTYPE_TWODEFENCE,
    proto.PK_ATTRTYPE_DEFENCE_ADD,
    proto.PK_ATTRTYPE_MDEFENCE_ADD,
    proto.PK_ATTRTYPE_TWODEFENCE_ADD,
  ],
  [proto.PK_ATTRTYPE_SPEED, proto.PK_ATTRTYPE_SPEED_ADD],
];

/** A suit by its name and the attribute that it raises; the first entry stands for all of them. */
export class equipsuitsimpleItem extends suitcell {
  selected!: Node;
  suitarea!: Node;
  effectbg!: Sprite;
  lblEffect!: Label;
  effectFrames: readonly Picture[] = [];
  /** Heights of the name, above its effect and alone. */
  nameHeight = 0;

  override updateItem(index: number, entry: SuitEntry): void {
    super.updateItem(index, entry);
    const isSuit = entry.id !== 0;
    this.lblName.node.color = this.isCanBeSelect() ? NAMED : ABSENT;
    this.lblName.node.y = isSuit ? this.nameHeight : 0;
    this.suitarea.active = isSuit;
    this.counttag.node.active = isSuit;
    this.setSelected(entry.select);
    if (!isSuit) return;
    this.lblEffect.text = getAttName(entry.effectAttr);
    this.setSuitEffectBg(entry.effectAttr);
  }
  setSelected(selected: boolean): void {
    this.selected.active = selected;
  }
  setSuitEffectBg(attribute: number): void {
    const family = families.findIndex((types) => types.includes(attribute));
    this.effectbg.picture = this.effectFrames[family < 0 ? families.length : family];
  }
}
