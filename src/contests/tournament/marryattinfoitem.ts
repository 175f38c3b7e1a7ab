/*
 * Draws attributes as icons with a bonus text and explains one when it is tapped. showAttributes
 * deals a list out to the cells by position and setData fills each cell. The tap handler then
 * shows the type and text that setData left behind.
 */
import { getNumberValue, getRowObject, getStringValue } from '../../data/configdata';
import { Component, type Label, type Sprite, type TouchEvent } from '../../engine';
import type { TCommAttr } from '../../proto';
import { resmanager } from '../../shell/resmanager';
import { answerTap } from '../../shell/taps';
import { showBuffToast } from '../../shell/toasts';

/** What one of the bride's branches lends; a tap tells its name. */
export class marryattinfoitem extends Component {
  icon!: Sprite;
  attlab!: Label;
  private type = 0;

  override onLoad(): void {
    this.node.listen('touchend', this.onClickEvent, this);
  }
  setData({ itype, ivalue }: Pick<TCommAttr, 'itype' | 'ivalue'>): void {
    if (!getRowObject('baseatt', itype)) return;
    this.type = itype;
    // Percentages come in hundredths: 250 reads "+2.5%", while a flat 250 reads "+250".
    this.attlab.text = getNumberValue('baseatt', itype, 'ispercent') ? `+${ivalue / 100}%` : `+${ivalue}`;
    // A one-digit picture number gets a leading zero, so "7" leads to "buff07".
    const picture = getStringValue('baseatt', itype, 'picurl').padStart(2, '0');
    this.icon.picture = resmanager.picture('buff', `buff${picture}`);
  }
  onClickEvent(event: TouchEvent): void {
    // Keeps the touch from reaching listeners on the nodes above this cell.
    event.stopPropagation();
    answerTap({ touch: event });
    showBuffToast(this.type, this.attlab.text, event.point);
  }
}

/** The first of a player's attributes, as many as there are cells; those without one hide. */
export function showAttributes(cells: readonly marryattinfoitem[], attributes: readonly TCommAttr[] = []): void {
  for (const [i, cell] of cells.entries()) {
    const attribute = attributes[i];
    cell.node.active = attribute !== undefined;
    if (attribute) cell.setData(attribute);
  }
}
