/*
 * Offers the heads of the company and passes the tapped one to the caller's callback as a number,
 * then hides. The callback is stored anew each time the panel is shown.
 */
import { userEvent } from '../../data/userevent';
import { headsOfCompany } from '../../generals/heads';
import type { PetInfo } from '../../generals/pethead';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** The whole company: whoever is tapped is dressed next. */
export class equipreplacepetpanel extends panelbase {
  override bHideClickOut = true;
  listview!: listview;
  private callback: ((general: number) => void) | null = null;

  override onLoad(): void {
    super.onLoad();
    this.node.listen(userEvent.clicklineuphead, ({ data }: { data: PetInfo | null }) => {
      // An empty head, or a number that is 0 or unreadable, ends as 0; the tap is then ignored and
      // the panel stays open.
      const general = Number(data?.igeneralinsid ?? data?.petid) || 0;
      if (!general) return;
      this.callback?.(general);
      this.hide();
    });
  }
  override show(father: PanelOwner | null, callback: (general: number) => void): void {
    super.show(father, true, true);
    this.setCallBack(callback);
    this.listview.show(headsOfCompany(), { at: 0 });
  }
  setCallBack(callback: (general: number) => void): void {
    this.callback = callback;
  }
}
