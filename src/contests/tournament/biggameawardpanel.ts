import { getTips } from '../../data/configdata';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import { dowryrankrewardpanelitem } from './dowryrankrewardpanelitem';
import { tournamentTimes } from './phases';

/** What a place in the knockout is worth. */
export class biggameawarditem extends dowryrankrewardpanelitem {
  protected override rangeOf(first: number, last: number): string {
    return first === last ? getTips('anotherrankarea', first) : `${first}~${last}`;
  }
}

/** What it is worth to come how far in the knockout. */
export class biggameawardpanel extends panelbase {
  override bHideClickOut = true;
  list!: scrollview;

  override show(father: PanelOwner): void {
    super.show(father, true, true);
    this.list.show(tournamentTimes()?.vrankawards);
  }
}
