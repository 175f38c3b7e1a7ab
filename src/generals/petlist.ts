import { getCommConfInt, getNumberValue } from '../data/configdata';
import { PET_HEAD_TYPE } from '../data/constants';
import { getOwnPet } from '../data/datamanager';
import { type ClickEvent, Component, type Node, type Toggle } from '../engine';
import { ATTR_CATEGORY_ALL, COMMCONF_PRISON_PK_GENERAL_LVL, type TGeneralDb } from '../proto';
import type { listview } from '../shell/widgets/listview';
import { type PetHeadData, pethead } from './pethead';

/** The player's generals, the strongest first; tabs choose an element. Whoever is tapped is told upwards. */
export class petlist extends Component {
  list!: listview;
  /** All, then water, fire and wood. */
  elements!: Toggle[];
  elementtabs!: Node;
  private category = ATTR_CATEGORY_ALL;
  private showHp = false;
  private chosen: readonly number[] = [];
  private generals: TGeneralDb[] = [];

  setAttTypeValue(category: number): void {
    this.category = category;
    this.elements[this.elements[category] ? category : 0].checked = true;
  }
  showTabs(visible: boolean): void {
    this.elementtabs.active = visible;
  }
  /** With `showHp` only those who may go to prison, with the life they have left there. */
  show(_all = false, _unused?: unknown, showHp = false): void {
    this.showHp = showHp;
    const least = showHp ? getCommConfInt(COMMCONF_PRISON_PK_GENERAL_LVL) || 0 : 0;
    const fits = ({ iid, shlvl }: TGeneralDb) =>
      shlvl >= least && (!this.category || getNumberValue('petbase', iid, 'attr_category') === this.category);
    this.generals = Object.values(getOwnPet() ?? {})
      .filter(fits)
      .sort((a, b) => b.iscore - a.iscore || a.iid - b.iid);
    this.fill();
  }
  /** Greys the generals who stand on the places 1 to 5. */
  setOnlineEffect(line: Readonly<Record<number, number>>): void {
    this.chosen = Object.values(line).filter(Boolean);
    this.fill();
  }
  getListItem(index: number): pethead | null {
    const id = this.generals[index]?.igeneralinsid;
    const cells = this.list.node.getComponentsInChildren(pethead);
    return cells.find((cell) => cell.node.activeInHierarchy && cell.getPetInsId() === id) ?? null;
  }
  /** Who stands at a place of the list, seen or not. */
  getGeneral(index: number): TGeneralDb | null {
    return this.generals[index] ?? null;
  }

  private fill(): void {
    this.list.show(
      this.generals.map(
        (data): PetHeadData => ({
          type: PET_HEAD_TYPE.PET_LineHead,
          data,
          isenable: true,
          bShowHp: this.showHp,
          isgray: this.chosen.includes(data.igeneralinsid),
        }),
      ),
    );
  }
  onBtnClick({ target }: ClickEvent): void {
    const element = this.elements.findIndex(({ node }) => node === target);
    if (element < 0) return;
    this.category = element;
    this.show(false, undefined, this.showHp);
  }
}
