/*
 * Lists three lamps and opens the guardian's panel for the one whose day it is. show() works out
 * today's type from the configuration, and onBtnClick() tests a tapped lamp against it, then
 * against the hours.
 */
import { getCommConf, getTips } from '../../data/configdata';
import { getWeekendDay } from '../../data/times';
import type { ClickEvent } from '../../engine';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import { daysOf, isAwake, isOpenHour, openDays, openHours } from './guardians';
import type { leaguebossinfopanel } from './leaguebossinfopanel';
import { leaguebossselectitem } from './leaguebossselectitem';

/** The lamps of water, fire and wood, of which one can be woken today. */
export class leaguebossselectpanel extends panelbase {
  list!: scrollview;
  private today = 0;

  override show(father: PanelOwner | null): void {
    super.show(father);
    const weekday = String(getWeekendDay());
    // Without a match findLastIndex gives -1, and adding 1 makes it 0, a type that no lamp has. A
    // weekday listed for both water and wood gives 3, since the last match wins.
    this.today = daysOf.findLastIndex((key) => getCommConf(key).split('|').includes(weekday)) + 1;
    this.list.show([1, 2, 3].map((type) => ({ type, today: this.today })));
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const type = event.target.getComponent(leaguebossselectitem)?.type;
    // openDays() is empty for a lamp with fewer than two days, hence the second text.
    if (type && type !== this.today) return showToast(openDays(type) || getTips('temporarynotopen'));
    if (type && !isOpenHour(type)) return showToast(openHours());
    if (type) void openPanel<leaguebossinfopanel>(this.father, 'league/leaguebossinfopanel', type, isAwake(type) ? 2 : 1);
    // The refusals above return first, so the list stays open after a toast.
    this.hide();
  }
}
