/*
 * Shows one general's star level, what the next one adds and what it costs, and sends the request
 * for it. `showPanel` keeps only the general's id; `loadInfo` and `costs` read his data anew
 * through it, so nothing shown outlives a change of stars. A click goes through `onBtnClick` to
 * `reqUpgradeStar`, which stops at a missing item or asks the server. Its answer plays the effect,
 * runs `loadInfo` again and tells the other listeners by `petinfoupdate`.
 */
import { getNumberValue, getRowNum, getStringValue } from '../../data/configdata';
import { getGeneralDb, getItemCount, showItemIsEnoughPanel } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Button, type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_SPEED,
  PK_ATTRTYPE_TWOATTACK,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import { getCanvas } from '../../shell/navigation';
import { type Prefab, resmanager } from '../../shell/resmanager';
import type { simpleani } from '../../shell/widgets/simpleani';
import { canPay, costsOf } from '../dues';
import { attributeOf, bandColours, gainWith } from './steps';
import { upgradeitem } from './upgradeitem';
import type { upgradestarattitem } from './upgradestarattitem';

/** Attributes that an awakening adds to, and their columns. */
const ROWS = [
  [PK_ATTRTYPE_HP, 'hp'],
  [PK_ATTRTYPE_TWOATTACK, 'attack'],
  [PK_ATTRTYPE_DEFENCE, 'defence'],
  [PK_ATTRTYPE_MDEFENCE, 'mdefence'],
  [PK_ATTRTYPE_SPEED, 'speed'],
] as const;
/** The lamps change their colour after this many awakenings. */
const LAMP = 5;
/** Where the name stands beside the next one, and where it stands alone. */
const [BESIDE, ALONE] = [-142, -22];
/** Costs in a row, and by how much one alone stands lower. */
const [ROW, SINGLE] = [3, -44];
const AWAKE = 'effect/scene/awake';

/** Four lamps burn brighter with every awakening of a general, and make him stronger for good. */
export class petupgradestar extends Component {
  framebgs!: Sprite[];
  bgFrames: readonly Picture[] = [];
  curdeslab!: Label;
  nextdeslab!: Label;
  /** Between the two names. */
  guide!: Node;
  /**
   * Filled by position from `ROWS`, so there must be at least as many of these as entries there,
   * in the same order.
   */
  rows!: upgradestarattitem[];
  itempos!: Node[];
  /** Parent of `itempos`. */
  itemsnode!: Node;
  costlab!: Node;
  upgradebtn!: Node;
  maxlabel!: Label;
  itemPrefab?: Prefab;

  private insId = 0;
  /**
   * Made at the first awakening that finds its prefab loaded, then kept and played again.
   */
  private effect: simpleani | null = null;

  showPanel(insId: number): void {
    this.insId = insId;
    this.node.active = true;
    this.loadInfo();
  }

  private loadInfo(): void {
    const general = getGeneralDb(this.insId);
    if (!general) return;
    const { iid, shstarlvl: star, stpkattr } = general;
    // Rows of the table count from star 0, so with 21 rows star 20 is the last.
    const isTop = star >= getRowNum('petspeciesclass') - 1;
    for (const frame of this.framebgs) {
      frame.node.active = star > 0;
      // Five stars share a picture: 1 to 5 give index 0, 6 gives index 1, and stars past the last
      // picture keep it. Star 0 gives index -1 and so null, while the frame is hidden anyway.
      frame.picture = this.bgFrames[Math.min(Math.ceil(star / LAMP), this.bgFrames.length) - 1] ?? null;
    }
    this.showName(this.curdeslab, star);
    this.showName(this.nextdeslab, star + 1);
    // A row's key joins kind and star: iid 12 at star 3 is 12003. A missing row or column counts
    // as 0.
    const grown = (column: string, level: number) => getNumberValue('petstar', 1000 * iid + level, column) || 0;
    for (const [i, [type, column]] of ROWS.entries()) {
      // The columns hold totals up to a star, so what one awakening adds is the difference of two
      // rows.
      const increase = isTop ? 0 : grown(column, star + 1) - grown(column, star);
      // The raw increase is raised by the general's own percentages. With a base of 1000, a rate
      // of 500 and 30 points, that is 1081 - 1050 = 31.
      this.rows[i].setData(type, attributeOf(stpkattr, type), gainWith(general, type, increase));
      this.rows[i].setMaxShow(isTop);
    }
    this.manageCost(this.costs);
    this.curdeslab.node.x = isTop ? ALONE : BESIDE;
    for (const part of [this.guide, this.nextdeslab.node, this.upgradebtn, this.costlab, ...this.itempos]) part.active = !isTop;
    this.maxlabel.node.active = isTop;
  }
  private showName(label: Label, star: number): void {
    label.text = getStringValue('petspeciesclass', star, 'lvl_name');
    // Quality counts from 1 and the colours from 0. A quality without a colour falls back to the
    // first.
    label.node.color = bandColours[Math.max(0, getNumberValue('petspeciesclass', star, 'quality') - 1)] ?? bandColours[0];
  }

  private get costs(): ReturnType<typeof costsOf> {
    const { iid = 0, shstarlvl = 0 } = getGeneralDb(this.insId) ?? {};
    // The price of an awakening stands in the row of the star it leads to, hence the + 1.
    return costsOf(getStringValue('petstar', 1000 * iid + shstarlvl + 1, 'cost_item'));
  }
  private manageCost(costs: ReturnType<typeof costsOf>): void {
    // Each step costs some more; a hasty finger stops only where the next one takes other things.
    const price = costs.map(([item]) => item).join();
    // With no costs at all `every` is true, so the button invites then, too.
    Object.assign(this.upgradebtn.getComponent(Button)!, { inviting: costs.every(canPay), price });
    // A single row stands in the middle of the room for two.
    this.itemsnode.y = costs.length > ROW ? 0 : SINGLE;
    // Runs over the places and not the costs, so that places left over from a longer price are
    // emptied as well.
    for (const [i, place] of this.itempos.entries()) {
      place.destroyAllChildren();
      const [item, count] = costs[i] ?? [];
      if (!item || !count) continue;
      const cell = this.itemPrefab!().getComponent(upgradeitem)!;
      place.addChild(cell.node);
      // Fits the cell to its place: a place 90 wide and a cell 120 wide give 0.75.
      cell.node.scale = place.width / cell.node.width;
      cell.setItem(item, count, true);
      cell.showUnderNumLab(true);
      cell.setUnderNumLab(getItemCount(item), count);
      cell.setEnable(true);
      cell.setCallBack(() => void commpanelmanager.showCommonItemInfoPanel(getCanvas(), item));
    }
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.upgradebtn) this.reqUpgradeStar();
  }
  reqUpgradeStar(): void {
    // `some` ends at the first item that is missing, so at most one panel opens, and nothing is
    // sent.
    if (this.costs.some(([item, count]) => showItemIsEnoughPanel(count, item))) return;
    ask(cmd.CMD_UPGRADE_GENERAL_STAR, { igeneralinsid: this.insId }, () => {
      postEffect(GXMusic.PET_WAKE);
      this.createUpStarAction();
      this.loadInfo();
      postEvent(userEvent.petinfoupdate);
    });
  }

  /** Light rises from the button to the lamps. */
  private createUpStarAction(): void {
    // While the prefab is still loading there is no node to play; the callback then comes back
    // here, unless the page has been destroyed meanwhile.
    if (!this.effect) {
      const prefab = resmanager.loadPrefab(AWAKE, () => {
        if (this.isValid) this.createUpStarAction();
      });
      const node = prefab?.();
      if (!node) return;
      this.node.addChild(node.setPosition(this.curdeslab.node.parent?.x ?? 0, 0));
      this.effect = node.getComponent<simpleani>('simpleani');
    }
    if (!this.effect) return;
    this.effect.bEndHide = true;
    // The same node serves every awakening, so it has to be made active again before the animation
    // runs.
    this.effect.node.active = true;
    this.effect.node.runAction(this.effect.createTimeAnimation('awake', true));
  }
}
