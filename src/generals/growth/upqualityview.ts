/*
 * Fills the step view for raising a general's quality and sends the matching request. Price,
 * gained skill and next aptitudes come from the 'petquality' row of the next quality; where that
 * row is missing he has reached the end, and the arrow and next values are hidden. A request is
 * confirmed first if the general is ready, and otherwise goes straight to the server. At exactly
 * gold it becomes a rebirth with its own command.
 */
import { getNumberValue, getRowObject, getStringValue } from '../../data/configdata';
import { abilityTypesOf } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  GENERAL_GOLD_ADD_ONE_LVL,
  GENERAL_GOLD_LVL,
  GENERAL_PURPLE_LVL,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_SPEED,
  type TCommAward,
  type TGeneralDb,
} from '../../proto';
import { abilityColor } from '../../shell/numbers';
import { costsOf } from '../dues';
import type { staritem } from '../staritem';
import { isSouls, soulsIn } from './offerings';
import { agreeToPart } from './parting';
import { attributeOf, levelCapOf } from './steps';
import { stepview } from './stepview';

type Range = readonly [min: number, max: number];

/** The tables' names of the aptitudes; both attacks share one. */
const columns: Readonly<Record<number, string>> = {
  [PK_ATTRTYPE_HP]: 'hp',
  [PK_ATTRTYPE_DEFENCE]: 'defence',
  [PK_ATTRTYPE_MDEFENCE]: 'mdefence',
  [PK_ATTRTYPE_SPEED]: 'speed',
};

/** The way to a general's next star: his aptitudes and the levels that he can reach. */
export class upqualityview extends stepview {
  curstar!: staritem;
  nextstar!: staritem;
  /** Gold, and no star yet. */
  nostar!: Node;
  /** From the present star to the next one. */
  arrow!: Node;

  protected override price({ iid, shqualitylvl }: TGeneralDb) {
    // The key joins general and next quality: id 20003 at quality 5 reads row 20003006.
    const cell = (column: string) => getStringValue('petquality', 1000 * iid + shqualitylvl + 1, column);
    return { items: cell('cost_item'), generals: cell('spe_cost_item') };
  }
  protected override levels({ shqualitylvl }: TGeneralDb): readonly [number, number] {
    // Where the next quality has no cap the present one is repeated, so the view shows no change.
    return [levelCapOf(shqualitylvl), levelCapOf(shqualitylvl + 1) || levelCapOf(shqualitylvl)];
  }
  protected override gained({ iid, shqualitylvl }: TGeneralDb): number {
    return getNumberValue('petquality', 1000 * iid + shqualitylvl + 1, 'skill_id') || 0;
  }
  /** The first star is a rebirth, of which the general himself is the first part. */
  protected override isOwnPlace({ shqualitylvl }: TGeneralDb, place: number): boolean {
    // Ties in with rise, which at gold drops the first offering and puts the general himself
    // there.
    return shqualitylvl === GENERAL_GOLD_LVL && place === 0;
  }

  private isLast({ iid, shqualitylvl }: TGeneralDb): boolean {
    return !getRowObject('petquality', 1000 * iid + shqualitylvl + 1);
  }
  protected override isReady(general: TGeneralDb): boolean {
    // At the last quality he is never ready, whatever has been offered.
    return !this.isLast(general) && super.isReady(general);
  }
  override show(general: TGeneralDb): void {
    super.show(general);
    this.arrow.active = !this.isLast(general);
    // Stars count from gold: gold itself gives 0, the quality above it 1.
    this.curstar.setStarLv(general.shqualitylvl - GENERAL_GOLD_LVL);
    this.nextstar.setStarLv(general.shqualitylvl + 1 - GENERAL_GOLD_LVL);
    this.nostar.active = general.shqualitylvl === GENERAL_GOLD_LVL;
  }

  protected override showAttributes(general: TGeneralDb): void {
    const { iid, shqualitylvl, stabilily } = general;
    const born = getNumberValue('petbase', iid, 'quality');
    // Only generals born purple or gold who have risen since take their present range from
    // 'petquality'; the others take it from 'petclass'.
    const risen = (born === GENERAL_PURPLE_LVL || born === GENERAL_GOLD_LVL) && shqualitylvl > born;
    const rangeIn = (table: 'petclass' | 'petquality', quality: number, type: number): Range => {
      // Types without an entry in columns, both attacks among them, read the 'attack' columns. A
      // missing value counts as 0.
      const end = (name: string) => getNumberValue(table, 1000 * iid + quality, `${columns[type] ?? 'attack'}_${name}`) || 0;
      return [end('min'), end('max')];
    };
    for (const [i, type] of abilityTypesOf(iid).entries()) {
      const current = attributeOf(stabilily, type);
      const [min, max] = rangeIn(risen ? 'petquality' : 'petclass', shqualitylvl, type);
      const [least, most] = rangeIn('petquality', shqualitylvl + 1, type);
      // Keeps his relative place in the range and rounds to the nearest whole number. With 60 in
      // 50 to 90 he stands at a quarter, so in 80 to 140 he gets 95. If min equals max the divisor
      // becomes 1, which avoids dividing by zero.
      const next = Math.floor(0.5 + least + (most - least) * ((current - min) / (max - min || 1)));
      const bands = { current: abilityColor(min, max, current), next: abilityColor(least, most, next) };
      this.rows[i].setData(i, type, current, next, bands);
      this.rows[i].setMaxShow(this.isLast(general));
    }
  }

  protected override request(general: TGeneralDb): void {
    // Stops here when lacks returns true; what passes may still not be ready, which the branch
    // below handles.
    if (this.lacks(general)) return;
    const rise = () => this.rise(general);
    // Who still lacks, the server says.
    if (this.isReady(general)) agreeToPart(this.offered.peopleFrom(0), costsOf(this.price(general).items), general.iid, rise);
    else rise();
  }
  private rise(general: TGeneralDb): void {
    const onOk = ({ vawardlist }: { vawardlist: TCommAward[] }) => {
      this.onDone();
      // The awards in the answer travel with the event as returned, for its listeners to show.
      postEvent(userEvent.petinfoupdate, { isupclass: true, returned: vawardlist });
    };
    const { iid: igeneralid, igeneralinsid, shqualitylvl } = general;
    if (shqualitylvl !== GENERAL_GOLD_LVL) {
      // Offerings that aren't souls count as 0 here.
      const vspecost = this.offered.costs((value) => (isSouls(value) ? soulsIn(value) : 0));
      return ask(cmd.CMD_UPGRADE_GENERAL_QUALITY, { igeneralinsid, vspecost }, onOk);
    }
    // The first place belongs to the general, so its entry is skipped and he is put in by instance
    // id. The other offerings keep their order behind him.
    const [, ...others] = this.offered.costs((value) => value);
    const himself = { vcostlist: [{ iid: igeneralinsid, inums: 1 }] };
    ask(cmd.CMD_GENERAL_SAMSARA, { igeneralid, iquality: GENERAL_GOLD_ADD_ONE_LVL, vspecost: [himself, ...others] }, onOk);
  }
}
