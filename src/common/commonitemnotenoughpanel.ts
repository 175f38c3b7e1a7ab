/*
 * Tells the player what is missing and lists the ways to more of it. Loading an id fills in the
 * item, its count and the ways, with a chest from the bag put before the configured ones. The
 * stored id serves the count alone, which is written again at each pulse event.
 */
import { getAcquireWays, getItemCF, getTips } from '../data/configdata';
import { FontColor } from '../data/constants';
import { getItemCount, getItemName } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import type { Label } from '../engine';
import { chestWith } from '../items/chests';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { listview } from '../shell/widgets/listview';
import type { item } from './item';
import { isGeneralId, splitQuality } from './itemids';
import type { AcquireWay } from './iteminfoway';

const { WHITE, GREEN, BLUE, PURPLE_LIGHT, GOLD, RED } = FontColor;
/**
 * The `scene_name` given to the way through a chest; the other ways bring their own.
 */
const BAG = '8';
/**
 * Indexed by quality: 0 and 1 are white, 4 light purple, 6 red. A quality beyond the list falls
 * back to white.
 */
const nameColours = [WHITE, WHITE, GREEN, BLUE, PURPLE_LIGHT, GOLD, RED];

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

  private id = 0;

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.pulse, this.showCount, this);
  }
  override show(father: PanelOwner | null, id: number): void {
    super.show(father);
    this.loadInfo(id);
  }
  loadInfo(wholeId: number): void {
    const { id } = splitQuality(wholeId);
    const config = getItemCF(id);
    // An unknown id leaves everything as it was, the stored id too.
    if (!config) return;
    this.itemnode.setItem(wholeId);
    this.itemnamelab.text = config.sitemname;
    this.itemnamelab.node.color = nameColours[config.shquality] ?? WHITE;
    this.itemdesclab.text = config.sdesc;
    this.havenumlab.node.active = !isGeneralId(id);
    // Has to be set before the count is written, which reads it from here.
    this.id = id;
    this.showCount();
    const ways = [...this.inChests(id), ...getAcquireWays(id)];
    this.noacquirewaytip.node.active = !ways.length;
    this.scrollview.show(ways, { at: 0 });
  }

  /** Some of it may be bought while the panel is open. */
  private showCount(): void {
    this.havenumlab.text = `${getTips('own')}：${getItemCount(this.id)}`;
  }

  /** The nearest way is to open what the player has. */
  private inChests(id: number): AcquireWay[] {
    // Asks for a chest that holds one piece of it; with none found, the list begins with the
    // configured ways.
    const chest = chestWith([[id, 1]]);
    return chest ? [{ name_desc: getTips('chestinbag', getItemName(chest)), scene_name: BAG, itemid: chest }] : [];
  }

  protected override readonly taps: Taps = {
    closebtn: () => this.hide(),
  };
}
