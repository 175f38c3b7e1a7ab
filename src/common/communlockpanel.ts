import { getRowObject } from '../data/configdata';
import { call, fadeTo, Layout, type Node } from '../engine';
import { postEffect } from '../shell/music';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Prefab } from '../shell/resmanager';
import type { simpleani } from '../shell/widgets/simpleani';
import { Moment } from './moment';
import { unlockentericon } from './unlockentericon';

/** Long enough to see what has opened. */
const LOOK = 2;
const VEIL = 215;
/** From house to house. */
const TURN = 0.3;
/** More of them stand closer; one alone stands out. */
const [ROOM, ALONE] = [4.2, 1.2];

/** Announces the features that have just opened, with a way into each. */
export class communlockpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  btnlayout!: Node;
  /** What stands behind all of the houses. */
  backs!: Node;
  /** Makes the icon of a feature. */
  buildIcon?: Prefab;
  aninode!: simpleani;
  hint!: Node;
  private moment: Moment | null = null;

  override show(father: PanelOwner | null, systems: readonly number[]): void {
    super.show(father, true, false, VEIL);
    this.bHideClickOut = false;
    this.unschedule(this.release);
    for (const old of [...this.btnlayout.children, ...this.backs.children]) old.destroy();
    const begin = call(() => {
      this.scheduleOnce(this.release, LOOK);
      postEffect('systemunlock');
      this.aninode.playAni('sysunlock');
    });
    const moment = new Moment(this.hint).at(0, this.aninode.node, begin);
    for (const id of systems) {
      const row = getRowObject('pvesysopen', id);
      if (!row) continue;
      const icon = this.buildIcon!();
      const place = this.btnlayout.children.length;
      this.btnlayout.addChild(icon);
      const feature = icon.getComponent(unlockentericon)!;
      feature.setData(this, father, row);
      feature.appear(moment, TURN * place);
    }
    const count = this.btnlayout.children.length;
    this.btnlayout.scale = this.backs.scale = count === 1 ? ALONE : Math.min(1, ROOM / count);
    this.btnlayout.getComponent(Layout)?.refresh();
    for (const icon of this.btnlayout.children)
      this.backs.addChild(icon.getComponent(unlockentericon)!.back.setPosition(icon.x, 0));
    this.hint.opacity = 0;
    this.moment = moment;
    moment.play();
  }
  private readonly release = (): void => {
    this.bHideClickOut = true;
    this.hint.runAction(fadeTo(0.3, 200));
  };
  /** Who can't leave yet may at least see all of them at once. */
  override onClickPanelOut(): void {
    if (!this.bHideClickOut) this.moment?.finish();
    super.onClickPanelOut();
  }
}
