/*
 * Shows the two attributes of the chosen star, what a wash costs and what the last wash would
 * change, and sends the requests that wash the star or take the new values over. show() stores the
 * star, and the update methods repaint everything from its conf and from the record, which is
 * asked for anew on each repaint. The repaint also writes the difference into the slots of the
 * conf, and the replace request reads its gains from there, so a repaint has to come before it.
 * Effects are loaded separately and join in once they have arrived.
 */
import { getAttName, getItemCount, getItemSpriteFrame } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { type Button, ClipPlayer, Component, type Label, type Node, type Picture, type Sprite, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import {
  BEAUTY_STARS_REBUILD_BEST,
  BEAUTY_STARS_REBUILD_NORMAL,
  ParamWrapper_SORP as cmd,
  type TBeautyStarsGridInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { CommOnItemClick } from '../../shell/factories';
import { postEffect } from '../../shell/music';
import { getCurrentSceneScript } from '../../shell/navigation';
import { formatLongNum } from '../../shell/numbers';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showPowerUpTipsMulti } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { GridConf } from './galaxy';

/**
 * Used both as the factor on the price and as the number of washes in the request, so that what is
 * shown and what is asked for agree.
 */
const MULTI = 10;
const [ENOUGH, TOO_DEAR] = ['#FFFFFF', '#FF9A84'];
const [WASH, REPLACE, IDLE] = ['effect/scene/star02', 'effect/scene/star03', 'effect/scene/star04'];

export interface WashRow {
  readonly node: Node;
  readonly lblAttrType: Label;
  readonly ProgressBarAttr: progressbar;
  readonly lblPercent: Label;
  readonly lblAttrChange: Label;
  readonly sprUpDown: Sprite;
}
export interface WashCost {
  readonly icon: Sprite;
  readonly button: Button;
  readonly amount: Label;
}
/** The star that the player has chosen; none on a page that isn't open. */
interface ChosenStar {
  readonly istarsid: number;
  readonly igridid: number;
  readonly conf: GridConf;
  /** Asked again after every reply. */
  readonly record: () => TBeautyStarsGridInfo | undefined;
}

/** The paper beside the sky: the two attributes of a star, what a wash costs, and what it would change. */
export class starwash extends Component {
  /**
   * Row n shows slots[n] of the conf and the n-th value of the record, so the order here has to
   * match both.
   */
  rows!: readonly WashRow[];
  /** Two items for each way to wash. */
  normalCosts!: readonly WashCost[];
  bestCosts!: readonly WashCost[];
  btnReplace!: Button;
  /** Up, and down. */
  sprfArrow!: readonly Picture[];
  curWashMode = BEAUTY_STARS_REBUILD_NORMAL;
  isMulti = false;
  /** The star holds a wash that hasn't been taken over. */
  canReplace = false;
  private star: ChosenStar | null = null;
  /**
   * Null until its prefab has loaded; a wash that succeeds before then just plays no light.
   */
  private washAni: ClipPlayer | null = null;
  private readonly replaceAnis: ClipPlayer[] = [];

  override onLoad(): void {
    this.chooseMode(BEAUTY_STARS_REBUILD_NORMAL);
  }

  /**
   * With null the labels of the last star stay as they were, but repaints and both requests return
   * at once.
   */
  show(star: ChosenStar | null): void {
    this.star = star;
    this.updateCurStarAttr();
  }

  updateCurStarAttr(): void {
    if (!this.star) return;
    this.updateCurStarWashPay();
    this.updateCurStarAttrsInfo();
  }
  /**
   * Runs on its own when the multiple is switched, since that changes prices but not attributes.
   */
  updateCurStarWashPay(): void {
    if (!this.star) return;
    const { slots, normal, best } = this.star.conf;
    for (const [costs, shown] of [
      [normal, this.normalCosts],
      [best, this.bestCosts],
    ] as const) {
      for (const [j, { icon, button, amount }] of shown.entries()) {
        // The j-th widget takes the j-th entry of the conf, so the conf needs at least as many
        // entries as there are widgets.
        const [item, each] = costs[j];
        const price = each * (this.isMulti ? MULTI : 1);
        icon.picture = getItemSpriteFrame(item);
        // The list is replaced, not added to, so repeated repaints don't pile up handlers for
        // earlier items.
        button.handlers = [() => CommOnItemClick(item)];
        amount.text = formatLongNum(price);
        // Owning exactly the price is enough: with 3 each and ten washes the price is 30, and 30
        // owned still gives the ENOUGH colour.
        amount.node.color = price > getItemCount(item) ? TOO_DEAR : ENOUGH;
      }
    }
    for (const [j, { lblAttrType }] of this.rows.entries()) lblAttrType.text = getAttName(slots[j].type);
  }
  /**
   * Needs a chosen star, which updateCurStarAttr checks first. A star without a record counts as 0
   * everywhere.
   */
  updateCurStarAttrsInfo(): void {
    const record = this.star?.record();
    const current = [record?.iattrval1 ?? 0, record?.iattrval2 ?? 0];
    const pending = [record?.iattrnewval1 ?? 0, record?.iattrnewval2 ?? 0];
    for (const [n, row] of this.rows.entries()) {
      const slot = this.star!.conf.slots[n];
      // A new value of 0 stands for no waiting wash, not for a wash that came out at 0.
      const isPending = pending[n] !== 0;
      row.lblPercent.text = `${current[n]}/${slot.max}`;
      row.ProgressBarAttr.setMaxAndCurrent(slot.max, current[n]);
      // What an earlier wash has changed is no gain of the next one.
      slot.change = isPending ? pending[n] - current[n] : 0;
      row.lblAttrChange.node.active = isPending;
      // With 120 now, a waiting 135 gives 15 and the first arrow, 100 gives -20 and the second,
      // and 120 gives a dash without an arrow.
      row.lblAttrChange.text = slot.change === 0 ? '-' : String(slot.change);
      row.sprUpDown.node.active = slot.change !== 0;
      row.sprUpDown.picture = this.sprfArrow[slot.change > 0 ? 0 : 1];
      this.canReplace = isPending;
    }
    this.btnReplace.interactable = this.canReplace;
  }

  // ---- what the player does

  readonly taps: Taps = {
    toggleNormal: () => this.chooseMode(BEAUTY_STARS_REBUILD_NORMAL),
    toggleAdvance: () => this.chooseMode(BEAUTY_STARS_REBUILD_BEST),
    toggleMulti: ({ target }) => {
      this.isMulti = target.getComponent(Toggle)!.checked;
      this.updateCurStarWashPay();
    },
    btnWash: () => this.reqRebuildStar(),
    btnReplace: () => this.canReplace && this.reqSetBeautyStarsAttr(),
  };

  /** What the chosen way takes can be asked about; on the other board, which it nearly fills, a tap chooses. */
  private chooseMode(mode: number): void {
    this.curWashMode = mode;
    for (const { button } of this.normalCosts) button.enabled = mode === BEAUTY_STARS_REBUILD_NORMAL;
    for (const { button } of this.bestCosts) button.enabled = mode === BEAUTY_STARS_REBUILD_BEST;
  }

  reqRebuildStar(): void {
    if (!this.star) return;
    const { istarsid, igridid } = this.star;
    const wash = { istarsid, igridid, irebuildtype: this.curWashMode, irebuildnums: this.isMulti ? MULTI : 1 };
    ask(
      cmd.CMD_REBUILD_BEAUTY_STARS_GRID,
      wash,
      () => {
        postEffect(GXMusic.BEAUTY_STARS_UP);
        this.updateCurStarAttr();
        this.washAni?.play('star02');
      },
      { onFail: () => this.tellLacking() },
    );
  }
  /** Of what there isn't enough, and where it comes from. */
  private tellLacking(): void {
    const { normal, best } = this.star!.conf;
    const costs = this.curWashMode === BEAUTY_STARS_REBUILD_BEST ? best : normal;
    // Finds the first item that falls short. If none does, the request failed for another reason
    // and no panel opens.
    const lacking = costs.find(([item, each]) => each * (this.isMulti ? MULTI : 1) > getItemCount(item));
    if (lacking) void commpanelmanager.showCommonItemInfoPanel(getCurrentSceneScript(), lacking[0]);
  }
  reqSetBeautyStarsAttr(): void {
    if (!this.star) return;
    const { istarsid, igridid, conf } = this.star;
    // Gathered before the request, because the repaint in the reply overwrites slot.change. Losses
    // are left out: changes of 15 and -20 give one gain of 15.
    const gains = conf.slots.filter(({ change }) => change > 0).map(({ change, type }) => ({ attrNum: change, attrKey: type }));
    ask(cmd.CMD_SET_BEAUTY_STARS_ATTR, { istarsid, igridid }, () => {
      this.updateCurStarAttr();
      for (const ani of this.replaceAnis) ani.play('star03');
      showPowerUpTipsMulti(gains);
    });
  }

  // ---- lights

  initEffectAnimation(): void {
    // To be called once, when the rows are set; each further call would add another set of lights.
    this.addEffect(WASH, this.node, (ani) => {
      this.washAni = ani;
    });
    for (const { node } of this.rows) {
      this.addEffect(IDLE, node, (ani) => ani.play('star04'));
      this.addEffect(REPLACE, node, (ani) => this.replaceAnis.push(ani));
    }
  }
  private addEffect(path: string, home: Node, use: (ani: ClipPlayer) => void): void {
    resmanager.loadPrefabAsyn(path, (prefab) => {
      // The node may have been destroyed while the prefab was loading.
      if (!home.isValid) return;
      const node = prefab();
      home.addChild(node);
      use(node.getComponent(ClipPlayer)!);
    });
  }
}
