/*
 * Introduces the level fund with a list of its levels and a figure beside it, and has a button
 * that leads to the fund. `show` fills the list each time but builds the figure only while there
 * is none. The targets are made without a claim callback here.
 */
import type { beauty } from '../../beauties/beauty';
import { petType } from '../../data/constants';
import { getBeautyCharacter } from '../../data/datamanager';
import type { Node } from '../../engine';
import { CommSkipScene } from '../../shell/gates';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { levelTargets } from './levels';

/** Who keeps the fund's books. */
const KEEPER = 30_011;
const TO_THE_FUND = 528;

/** Tells of the level fund: everything it pays, and the way to it. */
export class gradefundpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  keeper!: Node;
  list!: listview;
  private figure: beauty | null = null;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.list.show(levelTargets(), { at: 0, staggered: true });
    // Without this check, showing the panel again would add a second keeper.
    if (this.figure) return;
    const node = getBeautyCharacter(KEEPER, petType.petBody);
    this.figure = node?.getComponent<beauty>('beauty') ?? null;
    if (!node) return;
    this.keeper.addChild(node);
    this.figure?.setData(KEEPER);
  }
  protected override readonly taps: Taps = {
    gobtn: () => {
      // The jump is made from the panel's owner, and the panel hides after that call.
      CommSkipScene(this.father, TO_THE_FUND);
      this.hide();
    },
  };
}
