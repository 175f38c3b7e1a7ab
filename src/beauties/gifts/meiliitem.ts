/*
 * Shows one charm of a beauty with its gift, level, attribute and experience, and feeds it one
 * gift for each tap. What is drawn comes from the game's data through setData, which runs again
 * after the server's answer, so the row never counts ahead by itself.
 */
import { getTips } from '../../data/configdata';
import { getAttName, getItemCount, getItemSpriteFrame, getMeiliValue } from '../../data/datamanager';
import { Component, type Label, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { resmanager } from '../../shell/resmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import { attributeText, capOf, charmOf, giftOf, natureName, neededAt } from './charms';

/** One of a beauty's charms among her details; a tap gives her one of the gifts that feed it. */
export class meiliitem extends Component {
  natureIcon!: Sprite;
  itemIcon!: Sprite;
  lblCount!: Label;
  lblLevel!: Label;
  lblType!: Label;
  lblAttType!: Label;
  lblValue!: Label;
  lblAttribute!: Label;
  expBar!: progressbar;
  private index = 0;
  private beautyid = 0;

  getBeautyId(): number {
    return this.beautyid;
  }
  setData(index: number, beauty: number): void {
    // Stored first, so that the id is right and a tap knows its target even if the charm is
    // missing.
    Object.assign(this, { index, beautyid: beauty });
    const gift = giftOf(index);
    // Picture names count from 1, while the index counts from 0; the request and getMeiliValue
    // need the same shift.
    this.natureIcon.picture = resmanager.picture('smallicon', `beautynature${index + 1}`);
    this.itemIcon.picture = getItemSpriteFrame(gift);
    const charm = charmOf(beauty, index);
    // Without a charm the two icons are already set, but labels and bar keep their former content.
    if (!charm) return;
    this.lblCount.text = String(getItemCount(gift));
    this.lblLevel.text = `${charm.shlvl}/${capOf(beauty, index)}`;
    this.lblType.text = `${natureName(index)}：`;
    this.lblAttType.text = getAttName(charm.shattrtype) + getTips('colon');
    this.lblValue.text = String(getMeiliValue(beauty, index + 1));
    this.lblAttribute.text = attributeText(charm.shattrtype, charm.ipkattr);
    // Experience counts within the current level: at level 1 with 32 needed, 8 points fill a
    // quarter.
    this.expBar.setMaxAndCurrent(neededAt(charm.shlvl), charm.iexp, true);
  }
  onClickEvent(): void {
    const { index, beautyid } = this;
    ask(cmd.CMD_UPGRADE_BEAUTY_GLAMOUR, { ibeautyid: beautyid, shtype: index + 1, iitemnum: 1 }, () => {
      // The row may have been destroyed before the answer arrives.
      if (this.isValid) this.setData(index, beautyid);
    });
  }
}
