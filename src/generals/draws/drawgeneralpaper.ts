import { drawSheet } from '../../art/draws/results';
import type { item } from '../../common/item';
import { splitQuality } from '../../common/itemids';
import { getItemCF, getTips } from '../../data/configdata';
import { getItemColor } from '../../data/datamanager';
import { ClipPlayer, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import {
  GENERAL_GOLD_LVL,
  GENERAL_PURPLE_LVL,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_FRIENDSHIP_POINT_WANTED,
  LOTTERY_PRIMARY_WANTED,
  type TCommAward,
} from '../../proto';

const FLASH = 'wantedorder';
/** What stands above the face on sheets of these walls. */
const titles: Readonly<Record<number, string>> = {
  [LOTTERY_PRIMARY_WANTED]: 'wanted',
  [LOTTERY_FRIENDSHIP_POINT_WANTED]: 'arrest_warrant',
};

/** What has been drawn, and how good it is; the award's id may name the quality in which somebody comes. */
export function findOf({ iawardid }: TCommAward) {
  const { id, quality } = splitQuality(iawardid);
  const config = getItemCF(id);
  return config && { id, name: config.sitemname, quality: quality || config.shquality };
}

/** A sheet with the face of whoever was behind it, his name, and what he is worth in this trade. */
export class drawgeneralpaper extends Component {
  paper!: Sprite;
  colorCircle!: Sprite;
  rarityArtword!: Sprite;
  lblTitle!: Label;
  lblName!: Label;
  itemCell!: item;
  /** Light behind the rare ones: violet, and gold. */
  flashEffect!: Node;
  root02!: Node;
  root!: Node;
  /** How much finer his face is painted, where the sheet is shown larger. */
  fineness = 1;
  /** Five each, by quality. */
  colorCircleFrames: readonly Picture[] = [];
  rarityArtwordFrames: readonly Picture[] = [];

  setPaperType(type: number): void {
    this.paper.picture = drawSheet(type);
    this.lblTitle.text = titles[type] ? getTips(titles[type]) : '';
  }

  setData(award: TCommAward, type: number): void {
    const { iawardid: id, iawardnums: count } = award;
    this.itemCell.setItem(id, count > 1 ? count : undefined, true);
    const { node: face } = this.itemCell.icon;
    face.setSize(face.width * this.fineness, face.height * this.fineness);
    face.scale = 1 / this.fineness;
    this.setPaperType(type);
    const find = findOf(award);
    if (!find) return;
    const { quality } = find;
    // The rare ones lie on top.
    this.node.zIndex = quality;
    this.lblName.text = find.name;
    this.lblName.node.color = getItemColor(find.id, quality);
    this.colorCircle.picture = this.colorCircleFrames[quality - 1] ?? this.colorCircle.picture;
    this.rarityArtword.picture = this.rarityArtwordFrames[quality - 1] ?? this.rarityArtword.picture;
    const shines = type === LOTTERY_ADVANCED_WANTED;
    this.root02.active = shines && quality === GENERAL_PURPLE_LVL;
    this.root.active = shines && quality === GENERAL_GOLD_LVL;
    const flash = this.flashEffect.getComponent(ClipPlayer);
    if (this.root.active || this.root02.active) flash?.play(FLASH);
    else flash?.stop();
  }
}
