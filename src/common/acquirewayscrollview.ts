/*
 * Lists the ways to an item and takes the player to the one he taps. A tapped row gives back the
 * way it was filled with, whose texts are read as numbers to find the scene and, for the campaign,
 * the level.
 */
import { getAcquireWays, getTips } from '../data/configdata';
import { getPveLevelInfo, getSceneByID } from '../data/datamanager';
import { type ClickEvent, Component, type Label, type Node } from '../engine';
import { GoToScene } from '../shell/gates';
import { showScene } from '../shell/navigation';
import type { SceneRequest } from '../shell/shell';
import { showToast } from '../shell/toasts';
import type { scrollview } from '../shell/widgets/scrollview';
import { acquirewayitem } from './acquirewayitem';
import type { AcquireWay } from './iteminfoway';

/** Where an item is won, a row for each place; a tap goes there. */
export class acquirewayscrollview extends Component {
  list!: scrollview;
  label_None!: Label;
  spriteNode!: Node;

  showAcquireWay(itemId: number): void {
    const ways = getAcquireWays(itemId);
    this.spriteNode.active = !ways.length;
    this.label_None.node.active = !ways.length;
    this.list.show(ways, { at: 0 });
  }

  onBtnClick(event: ClickEvent): void {
    this.onItemClick(event.target.getComponent(acquirewayitem)?.way);
  }
  /** Goes there; scenes aren't asked whether the feature is open, they say so themselves. */
  onItemClick(way: AcquireWay | null | undefined): void {
    const scene = getSceneByID(Number(way?.scene_name));
    // Panels and shops.
    if (!way || !scene) return GoToScene(way);
    if (scene !== 'PveMainScene') return showScene(scene);
    // A missing or unreadable text becomes 0, and map 0 means that no map is named.
    const [pvetype, mapid, levelid] = [way.difficulty, way.chapter, way.level].map((text) => Number(text) || 0);
    // Chapter 3 with level 5 asks for map 3 and hands the level on as data. Without a chapter,
    // level 5 itself becomes the result, under type 1.
    if (!mapid) return showScene(scene, levelid > 0 ? { type: 1, result: levelid } : undefined);
    if (!getPveLevelInfo(pvetype, mapid, levelid)) return showToast(getTips('currentmapnotopen'));
    const request: SceneRequest = { type: 0, result: mapid, data: { pvetype, mapid, levelid } };
    showScene(scene, request);
  }
}
