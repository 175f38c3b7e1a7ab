import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Node, type Sprite } from '../engine';
import { commpanelmanager } from '../shell/commpanelmanager';
import { GoToScene } from '../shell/gates';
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
  private way: AcquireWay = {};

  updateItem(index: number, way: AcquireWay): void {
    const { scene_name = '', name_desc = '', showtag } = way;
    Object.assign(this, { index, way });
    showWay(this.view, Number(scene_name));
    this.titlelab.text = name_desc;
    this.jiao.active = showtag === '1';
  }
  onBtnClick(): void {
    const skipId = Number(this.way.scene_name);
    if (skipId <= ACTIVITY_TABS) return GoToScene(this.way);
    postEvent(userEvent.mainactivitypanel, skipId);
    commpanelmanager.removeCommonItemNotEnoughPanel();
  }
}
