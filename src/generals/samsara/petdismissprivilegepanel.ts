import { getTips } from '../../data/configdata';
import type { Button, Label, Node } from '../../engine';
import type { TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { drawbutton } from '../draws/drawbutton';

/** What the player came for: a look at what would come back, or the cure itself. */
export const Purpose = { Preview: 1, Act: 2 } as const;
/** The clinic's cures, by the tabs of its scene. */
export const Cure = { Compose: 0, Dismiss: 1, Rebirth: 3 } as const;

/** Whoever opens the panel performs the cure. */
interface Clinic extends PanelOwner {
  reqGeneralDismiss(): void;
  reqGeneralRebirth(): void;
}

const texts: Readonly<Record<number, { preview: string; title: string; act: string; request: keyof Clinic }>> = {
  [Cure.Dismiss]: { preview: 'previewdismiss', title: 'petdismisstitle', act: 'dismiss__', request: 'reqGeneralDismiss' },
  [Cure.Rebirth]: { preview: 'rebirthpreview', title: 'petrebirthtitle', act: 'rebirth__', request: 'reqGeneralRebirth' },
};
const SMALL = 0.8;

/** Everything that comes back when generals go home or begin anew; the last moment to think it over. */
export class petdismissprivilegepanel extends panelbase<Clinic> {
  override bHideClickOut = true;
  tiltelab!: Label;
  cancelbtn!: Button;
  dismissbtn!: drawbutton;
  /** How to leave where nothing is to be decided. */
  closetip!: Node;
  awards!: listview;
  private selecttype: number = Cure.Dismiss;

  override show(
    father: PanelOwner | null,
    awards: readonly TCommAward[] = [],
    type = 1,
    selecttype: number = Cure.Dismiss,
    cost?: Parameters<drawbutton['price']>[0],
  ): void {
    super.show(father, true, true);
    this.selecttype = selecttype;
    const { preview, title, act } = texts[selecttype];
    const acts = type === Purpose.Act;
    this.tiltelab.text = getTips(acts ? title : preview);
    this.cancelbtn.node.active = this.dismissbtn.node.active = acts;
    this.closetip.active = !acts;
    this.dismissbtn.lblTitle.text = getTips(act);
    if (cost) this.dismissbtn.price(cost);
    this.awards.show(awards, { at: 0, scale: SMALL });
  }

  protected override readonly taps: Taps = {
    cancelbtn: () => this.hide(),
    dismissbtn: () => this.goOn(),
  };
  private goOn(): void {
    this.hide();
    this.father![texts[this.selecttype].request as 'reqGeneralDismiss']();
  }
}
