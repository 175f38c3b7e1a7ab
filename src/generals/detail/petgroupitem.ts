/*
 * Shows one bond as a card with two faces and rebuilds the visible face from scratch whenever it
 * is turned. setData stores the bond's state and settles its level, then build fills in either the
 * members' heads or the rows of levels. Texts and numbers come from the 'petgroup' table; who has
 * been gathered comes from the given record or, without one, from getFateInfo.
 */
import { getNumberValue, getStringValue, getTips } from '../../data/configdata';
import { FontColor } from '../../data/constants';
import { getAttName, getFateInfo, getPetGroupClasslv, isAttRate } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import type { TFateInfo } from '../../proto';
import { createItemIcon } from '../../shell/factories';
import type { Prefab } from '../../shell/resmanager';
import type { petgroupattitem } from './petgroupattitem';

const LEVELS = 6;
/** Below this quality a bond doesn't grow. */
const GROWS_FROM = 4;
const ABSENT = 151;
const HEAD = { scale: 0.78, step: 128, y: 8, letters: 27 };

/** A bond between generals: who belongs to it, and turned over what it gives on each level. */
export class petgroupitem extends Component {
  namelab!: Label;
  addattlab!: Label;
  headnode!: Node;
  attnode!: Node;
  /** Behind the heads, and behind the levels. */
  bgnode2!: Node;
  bgnode3!: Node;
  make!: { level: Prefab };
  private fate = 0;
  private active = false;
  private quality = 0;
  private level = 0;
  private record: TFateInfo | null = null;
  private showsLevels = false;

  /** `record` is another player's. */
  setData(fate: number, active: boolean, quality: number, record: TFateInfo | null = null): void {
    // Has to come first: bonusAt and build read these fields. Resetting showsLevels brings a
    // reused card back to its heads.
    Object.assign(this, { fate, active, quality, record, showsLevels: false });
    this.level = record ? record.shlvl : getPetGroupClasslv(fate);
    this.namelab.text = getStringValue('petgroup', fate, 'fate_name');
    this.addattlab.text = this.bonusAt(0);
    this.build();
  }
  /**
   * Rates are stored in hundredths of a percent: 250 reads "+2.5%" for a rate and "+250" for
   * anything else.
   */
  private bonusAt(level: number): string {
    const type = getNumberValue('petgroup', this.fate, 'attr_type');
    const value = getNumberValue('petgroup', this.fate, `addratio_${level}`);
    return `${getAttName(type)} +${isAttRate(type) ? `${value / 100}%` : value}`;
  }

  onBtnClick(): void {
    this.showsLevels = !this.showsLevels;
    this.build();
  }
  private build(): void {
    const { headnode, attnode, showsLevels } = this;
    this.bgnode2.active = !showsLevels;
    this.bgnode3.active = showsLevels;
    headnode.destroyAllChildren();
    attnode.destroyAllChildren();
    if (showsLevels) this.buildLevels();
    else this.buildHeads();
  }
  private buildHeads(): void {
    const gathered = (this.record ?? getFateInfo(this.fate))?.mfategeneralinfo ?? {};
    // Ids are joined by "|": "11|12|13" gives three heads, at x 0, 128 and 256.
    const members = getStringValue('petgroup', this.fate, 'general_id').split('|').map(Number);
    for (const [i, member] of members.entries()) {
      const cell = createItemIcon(this.headnode, i * HEAD.step, HEAD.y);
      cell.setItem(member, undefined, true);
      cell.setCanClickShowDetail(false);
      cell.node.scale = HEAD.scale;
      cell.setNamelabColor(FontColor.WHITE);
      cell.namelab.setStyle({ size: HEAD.letters });
      cell.showItemName(true);
      cell.setBgVisible(true);
      // Only the key counts here, not what is stored under it; without fate info every head is
      // faint.
      if (!(member in gathered)) cell.node.opacity = ABSENT;
    }
  }
  private buildLevels(): void {
    if (!getStringValue('petgroup', this.fate, 'fate_name')) return;
    // Quality 3 gives the single row 0; from 4 on there are rows 0 to 5, each with its own
    // `addratio_` column.
    for (let level = 0; level < (this.quality >= GROWS_FROM ? LEVELS : 1); level++) {
      const row = this.make.level().getComponent<petgroupattitem>('petgroupattitem')!;
      this.attnode.addChild(row.node);
      // An active bond on level 2 lights rows 0, 1 and 2; an inactive one lights none.
      row.setData(`${getTips('classlv', level)} ${this.bonusAt(level)}`, this.active && this.level >= level);
    }
  }
}
