import { getConfigStruct, getTips } from '../../data/configdata';
import { getServerTime, getZoneID } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { Component, type Label, type Node } from '../../engine';

/** The fights of a new realm begin so long after it has opened. */
const PEACE = 84_600;

/** On the first day of a new realm a strip tells when the fights begin. */
export class fightcountdown extends Component {
  strip!: Node;
  lblTime!: Label;

  override update(): void {
    const begin = (getConfigStruct('mserverinfoMap', getZoneID())?.iopentime ?? 0) + PEACE;
    this.strip.active = getServerTime() < begin;
    if (this.strip.active)
      this.lblTime.text = `${getTips('secondscenename')}${getTips('fightstart')}${getTips('countdown')}：${getCountDownTime(begin).countdown}`;
  }
}
