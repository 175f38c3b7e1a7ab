import type { RowObject } from '../data/config/rows';
import { Component, type Label, type Sprite } from '../engine';
import { CommSkipScene } from '../shell/gates';
import type { PanelOwner, panelbase } from '../shell/panelbase';
import { entryIcon } from './entryicon';

/** A feature that has just opened; a tap leads there. */
export class unlockentericon extends Component {
  entericon!: Sprite;
  entername!: Label;
  private go: () => void = () => {};

  setData(panel: panelbase, owner: PanelOwner | null, row: RowObject): void {
    this.entericon.picture = entryIcon(row.pic_url);
    this.entername.text = row.sys_name;
    this.go = () => {
      panel.hide();
      CommSkipScene(owner, Number(row.guideScene), true);
    };
  }
  onBtnClick(): void {
    this.go();
  }
}
