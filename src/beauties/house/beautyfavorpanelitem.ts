import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';
import { firstCap } from '../gifts/charms';
import type { beautyfavorbar } from './beautyfavorbar';
import { capsAt } from './favour';

/** What one favour brings: her words for it, and how far her four charms can rise from then on. */
export class beautyfavorpanelitem extends Component {
  lblFavor!: Label;
  lblFavorLevelDesc!: Label;
  favorbar!: beautyfavorbar;
  lblNatures!: Label[];

  setBeautyIDandFavor(beauty: number, favour: number): void {
    this.favorbar.setFavor(favour);
    this.lblFavorLevelDesc.text = getTips(`favorleveldescription${favour}`);
    for (const [i, label] of this.lblNatures.entries()) {
      const [before, after] = capsAt(favour, firstCap(beauty, i));
      label.text = `Lv.${before} >> Lv.${after}`;
    }
  }
}
