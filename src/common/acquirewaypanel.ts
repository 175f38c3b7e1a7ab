/*
 * Puts the list of ways to an item into a panel of its own. The list is built once on loading, and
 * `show` fills it for the item asked for.
 */
import buildList from '../../assets/prefabs/bag/acquirewayscrollview';
import type { ClickEvent, Node } from '../engine';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { acquirewayscrollview } from './acquirewayscrollview';

/** The ways to get an item, and nothing else. */
export class acquirewaypanel extends panelbase {
  override bHideClickOut = true;
  nodeScrollView!: Node;
  private list: acquirewayscrollview | null = null;

  override onLoad(): void {
    super.onLoad();
    const list = buildList();
    const { nodeScrollView } = this;
    // The list has its own design width. At 500 in a place of 400 it is scaled by 0.8, height
    // included.
    list.scale = nodeScrollView.width / list.width;
    nodeScrollView.addChild(list);
    this.list = list.getComponent(acquirewayscrollview);
  }
  override show(father: PanelOwner | null, itemId: number): void {
    super.show(father);
    this.list?.showAcquireWay(itemId);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
