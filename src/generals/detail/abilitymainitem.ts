import { getNumberValue, getStringValue, getTips } from '../../data/configdata';
import { getAttName, getCollectPetMaxAttValue } from '../../data/datamanager';
import { ClipPlayer, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import {
  GENERAL_ATTR_LEVEL_D,
  GENERAL_ATTR_LEVEL_SS,
  GENERAL_GOLD_LVL,
  GENERAL_PURPLE_LVL,
  PK_ATTRTYPE_ATTACK,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_MATTACK,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_SPEED,
  type TAbility,
  type TGeneralDb,
} from '../../proto';
import { abilityColor } from '../../shell/numbers';
import { bandColours, attributeOf as valueOfType } from '../growth/steps';

/** Place among the icons and the grades, and the column that tells the range. */
const rows: Readonly<Record<number, readonly [slot: number, column: string]>> = {
  [PK_ATTRTYPE_HP]: [0, 'hp'],
  [PK_ATTRTYPE_ATTACK]: [1, 'attack'],
  [PK_ATTRTYPE_MATTACK]: [1, 'attack'],
  [PK_ATTRTYPE_DEFENCE]: [2, 'defence'],
  [PK_ATTRTYPE_MDEFENCE]: [3, 'mdefence'],
  [PK_ATTRTYPE_SPEED]: [4, 'speed'],
};
const WHITE = '#FFFFFF';
const GOLD = bandColours[4];
const [RISE, FALL] = ['#33FF00', '#F3254B'];

/** A form of the collection, for `setAttrTypeLocal`. */
interface BestOptions {
  readonly quality?: number;
  readonly form?: number;
}

type Range = readonly [min: number, max: number];

/** The range of an aptitude: it depends on the general's quality once he has stars, and on his class before. */
function rangeOf({ iid, shclasslvl, shqualitylvl }: TGeneralDb, column: string): Range {
  const born = getNumberValue('petbase', iid, 'quality');
  const hasStars = (born === GENERAL_PURPLE_LVL || born === GENERAL_GOLD_LVL) && shqualitylvl > born;
  const [table, step] = hasStars ? (['petquality', shqualitylvl] as const) : (['petclass', shclasslvl] as const);
  return [`${column}_min`, `${column}_max`].map((name) => getNumberValue(table, 1000 * iid + step, name)) as unknown as Range;
}

/** One of the five attributes by which a general is judged, with the grade that he was born with. */
export class abilitymainitem extends Component {
  background!: Sprite;
  abilityIcon!: Sprite;
  rarity!: Sprite;
  lblAbilityName!: Label;
  lblValue!: Label;
  lblDelta!: Label;
  arrow!: Sprite;
  lblNotChange!: Label;
  /** Flames behind a value that can't be any higher. */
  burning!: Node;
  abilityIconFrames: readonly Picture[] = [];
  /** From D to SS. */
  rarityFrames: readonly Picture[] = [];
  /** Down, up. */
  arrowFrames: readonly Picture[] = [];

  setBackgroundVisible(visible: boolean): void {
    this.background.node.active = visible;
  }
  playBurningEffect(burns: boolean): void {
    if (burns === this.burning.active) return;
    this.burning.active = burns;
    if (burns) this.burning.getComponent(ClipPlayer)?.play('property');
  }

  /** What he has, or with `isAptitude` how gifted he is; `before` are his aptitudes before they were washed. */
  setAttrType(type: number, general: TGeneralDb, before: TAbility | null = null, isAptitude = false): void {
    const row = this.begin(type, general.iid, isAptitude);
    if (!row) return;
    const value = valueOfType(isAptitude ? general.stabilily : general.stpkattr, type);
    this.showValue(value);
    if (!isAptitude) return;
    const [min, max] = rangeOf(general, row[1]);
    const band = abilityColor(min, max, value);
    if (band !== undefined) this.showValue(value, bandColours[band], value >= max);
    if (before) this.showChange(value - valueOfType(before, type));
  }
  /** The most gifted that somebody can be born. */
  setInitAttrType(type: number, general: number, isNamedAptitude = true): void {
    const row = this.begin(type, general, isNamedAptitude);
    if (row) this.showValue(getNumberValue('petclass', 1000 * general, `${row[1]}_max`), GOLD, true);
  }
  /** Somebody whom the player doesn't have: a form of the collection at its best, or how gifted he can be born. */
  setAttrTypeLocal(type: number, general: number, { quality, form }: BestOptions = {}): void {
    if (!quality || !form) return this.setInitAttrType(type, general);
    const row = this.begin(type, general, false);
    if (row) this.showValue(getCollectPetMaxAttValue(general, quality, form)[row[0]]);
  }

  /** Name, icon and grade; undefined for an attribute that has no row here. */
  private begin(type: number, general: number, isAptitude: boolean) {
    this.lblAbilityName.text = getAttName(type) + (isAptitude ? getTips('qualification') : '');
    this.lblDelta.node.active = this.arrow.node.active = this.lblNotChange.node.active = false;
    const row = rows[type];
    if (!row) return undefined;
    const [slot] = row;
    this.abilityIcon.picture = this.abilityIconFrames[slot];
    const grade = Number(getStringValue('petbase', general, 'attr_range').split(':')[slot]);
    if (grade >= GENERAL_ATTR_LEVEL_D && grade <= GENERAL_ATTR_LEVEL_SS) this.rarity.picture = this.rarityFrames[grade - 1];
    return row;
  }
  private showValue(value: number, colour: string = WHITE, burns = false): void {
    this.lblValue.text = String(value);
    this.lblValue.node.color = colour;
    this.playBurningEffect(burns);
  }
  private showChange(change: number): void {
    const { lblDelta, arrow, lblNotChange } = this;
    lblNotChange.node.active = change === 0;
    lblDelta.node.active = arrow.node.active = change !== 0;
    lblDelta.text = change > 0 ? `+${change}` : String(change);
    lblDelta.node.color = change > 0 ? RISE : FALL;
    arrow.picture = this.arrowFrames[change > 0 ? 1 : 0];
  }
}
