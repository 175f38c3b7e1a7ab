/*
 * Fills the card of one kite and turns a tap on its start button into a request. setMode has to
 * come first: it stores the kind and draws title, text, toggle and costs from it. A later tap
 * combines that kind with the state of the toggle and passes both to fatherPanel, which forwards
 * them to its own opener.
 */
import type { item } from '../../common/item';
import { getCommConf, getItemCF, getTips } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import { type ClickEvent, Component, type Label, type Toggle } from '../../engine';
import {
  COMMCONF_FLYING_KITE_LUXURY_USE_ITEM,
  COMMCONF_FLYING_KITE_NORMAL_USE_ITEM,
  FLYING_KITE_NO_PUBLIC,
  FLYING_KITE_PUBLIC,
  ITEMID_SHELL_MONEY,
} from '../../proto';
import { formatLongNum } from '../../shell/numbers';
import { showToast } from '../../shell/toasts';
import { isNormal, seatCount } from './kites';
import type { platformstartuppanel } from './platformstartuppanel';

const [ENOUGH, SHORT] = ['#3E2415', '#C8281C'];

/** One of the kites: its seats, what it costs, and whether everybody may board. */
export class platformstartuppanelitem extends Component {
  fatherPanel: platformstartuppanel | null = null;
  lblTitle!: Label;
  lblIntro!: Label;
  /** What it costs, each with the count below. */
  costs!: readonly { readonly cell: item; readonly lblAmount: Label }[];
  toggle!: Toggle;
  private kind = 0;

  setMode(kind: number): void {
    const small = isNormal(kind);
    this.kind = kind;
    this.lblTitle.text = getTips(small ? 'normalkite(Xpeople)' : 'luxurykite(Xpeople)', seatCount(kind));
    this.lblIntro.text = small ? getTips('actionintruduce1') : `${getTips('actionintruduce2')}，${getTips('actionintruduce3')}`;
    // Only a normal kite can be kept private, so the luxury card hides the toggle.
    this.toggle.node.active = small;
    this.setUseItem(small ? COMMCONF_FLYING_KITE_NORMAL_USE_ITEM : COMMCONF_FLYING_KITE_LUXURY_USE_ITEM);
  }

  /** A place keeps its position when an entry can't be read. */
  private setUseItem(key: string): void {
    const entries = getCommConf(key).split('|');
    // Walks the cells, not the entries: a cell without a readable entry is hidden, and entries
    // beyond the last cell aren't drawn.
    for (const [i, { cell, lblAmount }] of this.costs.entries()) {
      const fields = entries[i]?.split(':') ?? [];
      // From "7:3" item 7 is looked up and 3 are needed; one field or three give no item.
      const thing = fields.length === 2 ? getItemCF(Number(fields[0])) : undefined;
      cell.node.active = lblAmount.node.active = thing !== undefined && thing !== null;
      if (!thing) continue;
      const [owned, needed] = [getItemCount(thing.iitemid), Number.parseInt(fields[1], 10)];
      cell.setItem(thing.iitemid);
      // Money shows the bare price, other items owned/needed; the colour below compares the two
      // amounts in either case.
      lblAmount.text = thing.iitemid === ITEMID_SHELL_MONEY ? fields[1] : `${formatLongNum(owned)}/${formatLongNum(needed)}`;
      lblAmount.node.color = owned < needed ? SHORT : ENOUGH;
    }
  }

  private get publicType(): number {
    // The hidden toggle still holds a state, so a luxury kite counts as public whatever it says.
    return !isNormal(this.kind) || this.toggle.checked ? FLYING_KITE_PUBLIC : FLYING_KITE_NO_PUBLIC;
  }

  onBtnClick(event: ClickEvent): void {
    if (event.target === this.toggle.node) showToast(getTips(this.toggle.checked ? 'publicactionremind' : 'privateactionremind'));
    else if (event.target.name.startsWith('btnStart')) this.fatherPanel?.startupFlyKite(this.kind, this.publicType);
  }
}
