import { getRowObject } from '../data/configdata';
import { Layout, type Node } from '../engine';
import { postEffect } from '../shell/music';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Prefab } from '../shell/resmanager';
import type { simpleani } from '../shell/widgets/simpleani';
import { unlockentericon } from './unlockentericon';

/** Long enough to see what has opened. */
const LOOK = 2;

/** Announces the features that have just opened, with a way into each. */
export class communlockpanel extends panelbase {
  btnlayout!: Node;
  /** Makes the icon of a feature. */
  buildIcon?: Prefab;
  aninode!: simpleani;

  override show(father: PanelOwner | null, systems: readonly number[]): void {
    super.show(father);
    this.bHideClickOut = false;
    this.unschedule(this.release);
    this.scheduleOnce(this.release, LOOK);
    postEffect('systemunlock');
    this.aninode.playAni('sysunlock');
    for (const old of [...this.btnlayout.children]) old.destroy();
    for (const id of systems) {
      const row = getRowObject('pvesysopen', id);
      if (!row) continue;
      const icon = this.buildIcon!();
      this.btnlayout.addChild(icon);
      icon.getComponent(unlockentericon)!.setData(this, father, row);
    }
    this.btnlayout.getComponent(Layout)?.refresh();
  }
  private readonly release = (): void => {
    this.bHideClickOut = true;
  };
  override hide(): void {
    super.hide(true);
  }
}
