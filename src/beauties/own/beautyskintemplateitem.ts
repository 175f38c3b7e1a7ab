/*
 * Draws one costume card, with portrait, frame, title board and name. setData also keeps the
 * entry, which the wardrobe reads back from the chosen card, and updateSelect enlarges that card.
 */
import { generalCard, type Quality, qualityBoard } from '../../art/kit';
import { Component, type Label, type Sprite, scaleTo } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import type { Costume } from './costumes';

const SMALL = 0.8;
const CARD = { width: 180, height: 262 };
const PLAIN = 3;

/** A beauty in one of her costumes; a dot tells that it could be sewn. */
export class beautyskintemplateitem extends Component {
  card!: Sprite;
  beautyicon!: Sprite;
  titlebg!: Sprite;
  titlename!: Label;
  entry!: Costume;

  setData(entry: Costume): void {
    const { beautyID, skin, quality } = entry;
    this.entry = entry;
    this.beautyicon.picture = resmanager.picture('beautyhead', `beauty_${beautyID}_${skin}`);
    // Quality 0, that of her own dress, takes the frame and board of quality 3.
    this.card.picture = generalCard((quality || PLAIN) as Quality, CARD.width, CARD.height);
    this.titlebg.picture = qualityBoard((quality || PLAIN) as Quality, 156, 42);
    this.titlename.text = entry.name;
    this.node.scale = SMALL;
  }
  updateSelect(isSelected: boolean): void {
    // A scaling still under way is stopped, or it would work against the new one.
    this.node.stopAllActions();
    this.node.runAction(scaleTo(0.15, isSelected ? 1 : SMALL));
    // The chosen card is drawn over its neighbours.
    this.node.zIndex = Number(isSelected);
  }
}
