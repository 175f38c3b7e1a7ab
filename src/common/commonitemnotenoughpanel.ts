import { getAcquireWays, getItemCF, getTips } from '../data/configdata';
import { FontColor } from '../data/constants';
import { getItemCount } from '../data/datamanager';
import type { Label } from '../engine';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { listview } from '../shell/widgets/listview';
import type { item } from './item';
import { isGeneralId, splitQuality } from './itemids';

const { WHITE, GREEN, BLUE, PURPLE, GOLD, RED } = FontColor;
const nameColours = [WHITE, WHITE, GREEN, BLUE, PURPLE, GOLD, RED];

/** Something is lacking: what it is, how many the player has, and where to get more. */
export class commonitemnotenoughpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  itemnode!: item;
  itemnamelab!: Label;
  havenumlab!: Label;
  itemdesclab!: Label;
  scrollview!: listview;
  noacquirewaytip!: Label;

  override show(father: PanelOwner | null, id: number): void {
    super.show(father);
    this.loadInfo(id);
  }
  loadInfo(wholeId: number): void {
    const { id } = splitQuality(wholeId);
    const config = getItemCF(id);
    if (!config) return;
    this.itemnode.setItem(wholeId);
    this.itemnamelab.text = config.sitemname;
    this.itemnamelab.node.color = nameColours[config.shquality] ?? WHITE;
    this.itemdesclab.text = config.sdesc;
    this.havenumlab.node.active = !isGeneralId(id);
    this.havenumlab.text = `${getTips('own')}：${getItemCount(id)}`;
    const ways = getAcquireWays(id);
    this.noacquirewaytip.node.active = !ways.length;
    this.scrollview.show(ways, { at: 0 });
  }

  protected override readonly taps: Taps = {
    closebtn: () => this.hide(),
  };
}
