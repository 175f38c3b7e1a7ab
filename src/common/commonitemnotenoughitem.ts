import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Node, type Sprite } from '../engine';
import { commpanelmanager } from '../shell/commpanelmanager';
import { CommSkipScene } from '../shell/gates';
import { getCurrentSceneScript } from '../shell/navigation';
import type { AcquireWay } from './iteminfoway';
import { showWay } from './wayviews';

/** Above this a way leads to a tab of the activity centre, which must be open already. */
const ACTIVITY_TABS = 10_000;

/** A way to get what is lacking, with a button that goes there. */
export class commonitemnotenoughitem extends Component {
  /** A look at the place. */
  view!: Sprite;
  titlelab!: Label;
  jiao!: Node;
  index = 0;
  /** The way's skip id. */
  guidescene = '';

  updateItem(index: number, { scene_name = '', name_desc = '', showtag }: AcquireWay): void {
    this.index = index;
    this.guidescene = scene_name;
    showWay(this.view, Number(scene_name));
    this.titlelab.text = name_desc;
    this.jiao.active = showtag === '1';
  }
  onBtnClick(): void {
    const skipId = Number(this.guidescene);
    if (skipId <= ACTIVITY_TABS) return CommSkipScene(getCurrentSceneScript(), this.guidescene, true);
    postEvent(userEvent.mainactivitypanel, skipId);
    commpanelmanager.removeCommonItemNotEnoughPanel();
  }
}
