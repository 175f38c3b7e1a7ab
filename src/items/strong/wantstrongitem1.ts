import { emblem } from '../../art/emblem';
import { getItemSpriteFrame, getOwnPetScoreDb } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Sprite } from '../../engine';
import type { TGeneralScoreDb } from '../../proto';
import { CommSkipScene } from '../../shell/gates';
import type { PanelOwner } from '../../shell/panelbase';
import type { progressbar } from '../../shell/widgets/progressbar';

/** A part of a general's strength, or a way to get a thing. */
export interface StrongRow {
  readonly father: PanelOwner | null;
  /** 1 a part, 2 a way */
  readonly itype: number;
  readonly petid?: number;
  readonly petuid?: number;
  /** Columns of the table. */
  readonly row: Readonly<Record<string, string>>;
}

/** Parts of a score by their number in the table. */
const parts = ['ilevelscore', 'iequipmentscore', 'iqualityscore', 'istarscore', 'ibeautyscore', 'ifatescore'] as const;
const emblems = ['levelup', 'equip', 'breakthrough', 'stars', 'beauty', 'friend'];

const partOf = (score: TGeneralScoreDb | null | undefined, part?: number): number => {
  const values = parts.map((name) => score?.[name] ?? 0);
  return part === undefined ? values.reduce((sum, value) => sum + value, 0) : (values[part] ?? 0);
};
/** The player's own score against the best in the realm; without a part, of all together. */
export function showScore(bar: progressbar, petid: number, petuid: number, part?: number): void {
  const own = partOf(getOwnPetScoreDb(petuid), part);
  const reference = getUserDb('generalScoreDbList')?.[petid];
  bar.setMaxAndCurrent(reference ? Math.max(own, partOf(reference, part) || 1) : own, own);
}

/** Height of a title with a line below it. */
const TITLE = 15;

/** One thing that helps, and a button that leads there. */
export class wantstrongitem1 extends Component {
  index = 0;
  icon!: Sprite;
  lblTitle!: Label;
  lblDesc!: Label;
  bar!: progressbar;
  private entry: StrongRow | null = null;

  updateItem(index: number, entry: StrongRow): void {
    this.index = index;
    this.entry = entry;
    const { row, petid = 0, petuid = 0 } = entry;
    const isPart = entry.itype === 1;
    this.icon.picture = isPart ? emblem(emblems[Number(row.pic_url) - 1] ?? 'grow') : getItemSpriteFrame(Number(row.item_id));
    this.lblTitle.text = isPart ? row.title_name : row.name_desc;
    this.lblDesc.text = isPart ? row.score_desc : row.name_detail;
    this.lblTitle.node.y = this.lblDesc.text ? TITLE : 0;
    this.bar.node.active = isPart;
    if (isPart) showScore(this.bar, petid, petuid, Number(row.score_type));
  }
  onBtnClick(): void {
    if (!this.entry) return;
    const { father, itype, row, petuid } = this.entry;
    // Ways to strengthen a general open with this general on the stage.
    if (itype === 1) CommSkipScene(father, row.guide_scene, true, { data: { petid: petuid } });
    else CommSkipScene(father, row.scene_name, true);
  }
}
