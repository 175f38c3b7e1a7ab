import { getDataBy1Key } from '../data/configdata';
import { Component } from '../engine';
import { openPanel, panelOf } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';
import type { newguide } from './newguide';

const GUIDE = 'common/newguide';
const ON_TOP = 999;

/** Leads a new player through a scene: `begin`, and with each step that the finger has led to, `next`. */
export class innerguide extends Component {
  /** Seconds between two steps. */
  pause = 0.2;
  owner!: PanelOwner;
  guideid = 0;
  /** The step on show or to come, from 1. */
  step = 0;

  begin(guideId: number, step = 1): void {
    Object.assign(this, { guideid: guideId, step });
    this.show();
  }
  private show(iscanReq?: boolean): void {
    void openPanel<newguide>(this.owner, GUIDE, this.guideid, { insideStep: this.step, iscanReq }).then((panel) => {
      if (panel) panel.node.zIndex = ON_TOP;
    });
  }

  /** The step that has just been followed; the one after it is what `next` shows. */
  followed(): number {
    const step = panelOf<newguide>(this.owner, GUIDE)?.insideStep ?? 0;
    this.step = step && step + 1;
    return step;
  }
  /** False when that was the last one. */
  next(): boolean {
    const iscanReq = panelOf<newguide>(this.owner, GUIDE)?.iscanReq;
    const goesOn = this.step > 0 && this.step <= getDataBy1Key('insidenewguide', this.guideid).length;
    if (goesOn) this.scheduleOnce(() => this.show(iscanReq), this.pause);
    return goesOn;
  }
}
