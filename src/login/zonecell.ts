import { getServerCF, getTips } from '../data/configdata';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Node } from '../engine';

/** The name of a zone as players read it; '' for one that the server doesn't know. */
export function nameOfZone(zone: number): string {
  const server = getServerCF(zone);
  return server ? getTips('zone', zone, server.sname) : '';
}

/** What every cell of a zone does: it bears the zone's name, and lights up when it is chosen. */
export class zonecell extends Component {
  zonenamelab!: Label;
  bg!: Node;
  /** Its place in the list. */
  index = 0;
  private zone = 0;
  private chosen = false;

  protected showZone(zone: number): void {
    this.zone = zone;
    this.zonenamelab.text = nameOfZone(zone);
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
    if (!this.chosen) postEvent(userEvent.clickserver, this);
  }
}
