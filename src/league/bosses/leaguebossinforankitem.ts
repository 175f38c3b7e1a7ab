/*
 * Fills one row of the list of fighters. The name comes from the league's hot data, which must be
 * there before the row is drawn, or the name stays empty.
 */
import { getLeagueHotData } from '../../data/datamanager';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { HOT_DATA_NICK, type TFatwaHurnter } from '../../proto';

/** Somebody who has fought the guardian: place, name and damage. */
export class leaguebossinforankitem extends Component {
  banner!: Sprite;
  banners!: readonly Picture[];
  lblRank!: Label;
  lblName!: Label;
  lblHurt!: Label;

  updateItem(index: number, { izoneid, suin, ihurnt }: TFatwaHurnter): void {
    // Beyond the last banner this is undefined and the number is shown: with three banners, index
    // 3 reads "4".
    const banner = this.banners[index];
    this.banner.node.active = banner !== undefined;
    if (banner) this.banner.picture = banner;
    this.lblRank.node.active = !banner;
    this.lblRank.text = String(index + 1);
    this.lblName.text = getLeagueHotData(izoneid, suin)?.mhotdata[HOT_DATA_NICK] ?? '';
    this.lblHurt.text = String(ihurnt);
  }
}
