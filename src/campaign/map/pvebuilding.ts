import { getStringValue, getTips } from '../../data/configdata';
import { Button, Component, type Label, type Node } from '../../engine';
import { toOwner } from '../../shell/taps';

/** Places that are no chapters. */
const places: Readonly<Record<number, string>> = { 1000: 'secrettitle', 1001: 'sitecitytitle', 1002: 'limitedtimeboss' };

/** Boards that are buttons of the map, too. */
const ways: Readonly<Record<number, string>> = { 1001: 'sitecitybuildbtn' };

/** The board with the name of a city or of a special place. */
export class pvebuilding extends Component {
  namelab1!: Label;
  namelab2!: Label;
  buildtype1!: Node;
  buildtype2!: Node;
  mapid = 0;

  setData(mapid: number): void {
    this.mapid = mapid;
    const isCity = mapid < 1000;
    this.buildtype1.active = isCity;
    this.buildtype2.active = !isCity;
    if (isCity) this.namelab1.text = getStringValue('pvemap', mapid, 'map_name');
    else if (places[mapid]) this.namelab2.text = getTips(places[mapid]);
    if (!ways[mapid]) return;
    this.node.name = ways[mapid];
    this.node.addComponent(Button).onClick(toOwner);
  }
}
