import { getServerCF, getTips } from '../data/configdata';
import { GXMusic } from '../data/gxmusic';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Node } from '../engine';
import { postEvent } from '../shell/commonutils';
import { postEffect } from '../shell/music';

/** What every cell of a zone does: it bears the zone's name, and lights up when it is chosen. */
export class zonecell extends Component {
  zonenamelab!: Label;
  bg!: Node;
  private zone = 0;
  private chosen = false;

  protected showZone(zone: number): void {
    this.zone = zone;
    const server = getServerCF(zone);
    if (server) this.zonenamelab.text = getTips('zone', zone, server.sname);
    this.showClickEff(false);
  }
  getZoneId(): number {
    return this.zone;
  }
  showClickEff(chosen: boolean): void {
    this.chosen = chosen;
    this.bg.opacity = chosen ? 80 : 30;
    this.zonenamelab.node.color = chosen ? '#e9e6aa' : '#ffffff';
  }
  onBtnClick(): void {
    postEffect(GXMusic.Tap);
    if (!this.chosen) postEvent(userEvent.clickserver, this);
  }
}
