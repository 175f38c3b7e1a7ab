/*
 * Shows who was first through a layer of a given tower. The base panel opens first; seatFirsts
 * then clears seats left from another layer and fills them when the reply arrives.
 */
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { seatFirsts } from './firstdowns';
import type { ghostvalleyfirstdownitem } from './ghostvalleyfirstdownitem';
import type { Tower } from './towers';

/** The first three through a layer. */
export class ghostvalleyfirstdownpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  seats!: readonly ghostvalleyfirstdownitem[];

  override show(father: PanelOwner | null, layer: number, tower: Tower): void {
    super.show(father);
    seatFirsts(this.seats, tower, layer, true);
  }
}
