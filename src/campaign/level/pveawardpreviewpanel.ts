/*
 * Shows an award of the campaign above the list of the current chapter's levels. show fills the
 * list around the current level and leaves the rest to showAward, which picks one of two views, a
 * full-body figure or an item cell, by the type of the award. A tap on a button closes the panel.
 */
import { characterfullbody } from '../../common/characterfullbody';
import type { item } from '../../common/item';
import { getItemCF, getTips } from '../../data/configdata';
import { getNextPveAwardPreviewData, getPveAwardPreviews, getPveCurrentLevelData } from '../../data/datamanager';
import type { ClickEvent, Label, Node } from '../../engine';
import { ITEMTYPE_BEAUTY } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { levelsOf } from '../idle/outputs';

/** The next great award of the campaign, at its end the last one, and the levels of the chapter that lie before it. */
export class pveawardpreviewpanel extends panelbase {
  /** A beauty, or a thing. */
  nodeMode!: readonly [Node, Node];
  nodeBeauty!: Node;
  nodeItem!: item;
  lblName!: Label;
  lblNextLv!: Label;
  nodeLevelList!: listview;

  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
    const { chapter, level } = getPveCurrentLevelData();
    const keys = levelsOf(chapter).map((each) => 1000 * chapter + each);
    // The list counts from 0 and levels from 1, so level 4 is put at 3; the lower bound keeps a
    // level of 0 from giving -1.
    this.nodeLevelList.show(keys, { at: Math.max(0, level - 1) });
    this.showAward();
  }
  private showAward(): void {
    const next = getNextPveAwardPreviewData();
    const award = next ?? getPveAwardPreviews().at(-1);
    const id = Number(award?.awardid);
    const config = getItemCF(id);
    const isBeauty = config?.shitemtype === ITEMTYPE_BEAUTY;
    const [ofBeauty, ofItem] = this.nodeMode;
    ofBeauty.active = isBeauty;
    ofItem.active = Boolean(award) && !isBeauty;
    this.lblName.text = config?.sitemname ?? '';
    this.lblNextLv.text = next ? `${getTips('passlevel')}${next.chapter}-${next.level}` : getTips('passbarrier');
    // Without an award the id is NaN and both views are hidden, so there is nothing to fill.
    if (!award) return;
    if (isBeauty) this.nodeBeauty.getComponent(characterfullbody)!.setCharacterID(id, this.nodeBeauty);
    else this.nodeItem.setItem(id, Number(award.awardnum));
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
