import { getAttName, isAttRate } from '../../data/datamanager';
import { Component, type Label } from '../../engine';
import {
  PK_ATTRTYPE_ADD_HARM,
  PK_ATTRTYPE_CRITICAL,
  PK_ATTRTYPE_CRITICAL_BLOCK,
  PK_ATTRTYPE_CRITICAL_DAMAGE,
  PK_ATTRTYPE_DODGE,
  PK_ATTRTYPE_HIT,
  PK_ATTRTYPE_PENETRATE,
  PK_ATTRTYPE_SUB_HARM,
  PK_ATTRTYPE_TENACITY,
  type TPkAttr,
} from '../../proto';

type Field = Exclude<keyof TPkAttr, '$typeName' | '$unknown'>;

/** Field of the value. For chances also the field of the extra percentage, and the chance that a value of 0 gives. */
const rows: Readonly<Record<number, readonly [value: Field, extra?: Field, least?: number]>> = {
  [PK_ATTRTYPE_PENETRATE]: ['ipenetrate'],
  [PK_ATTRTYPE_CRITICAL_DAMAGE]: ['icritdamage'],
  [PK_ATTRTYPE_CRITICAL]: ['icritical', 'icriticalrate', 0],
  [PK_ATTRTYPE_CRITICAL_BLOCK]: ['icritblock', 'icritblockrate', 0],
  [PK_ATTRTYPE_HIT]: ['ihit', 'ihitrate', 0.9],
  [PK_ATTRTYPE_DODGE]: ['idodge', 'idodgerate', 0],
  [PK_ATTRTYPE_ADD_HARM]: ['iaddharm'],
  [PK_ATTRTYPE_SUB_HARM]: ['idecharm'],
  [PK_ATTRTYPE_TENACITY]: ['itenacity'],
};
/** Every critical blow hits half as hard again. */
const CRITICAL_DAMAGE = 15_000;

/** One of the finer attributes; some also tell the chance that they give at the general's level. */
export class abilitysubitem extends Component {
  lblName!: Label;
  lblValue!: Label;
  lblPercent!: Label;
  private level = 0;

  setLevel(level: number): void {
    this.level = level;
  }
  /** Without attributes it shows what everybody has. */
  setAttrType(type: number, attributes?: TPkAttr | null): void {
    this.lblName.text = getAttName(type);
    const row = rows[type];
    if (!row) return;
    const [field, extra, least = 0] = row;
    const value = (type === PK_ATTRTYPE_CRITICAL_DAMAGE ? CRITICAL_DAMAGE : 0) + (attributes?.[field] ?? 0);
    this.lblValue.text = isAttRate(type) ? `${Math.floor(value / 10) / 10}%` : String(value);
    this.lblPercent.node.active = extra !== undefined;
    if (!extra) return;
    const chance = least + value / (value + 100 * (this.level + 2));
    const percent = Math.floor(1000 * chance) / 10 + (attributes?.[extra] ?? 0) / 100;
    this.lblPercent.text = `(+${percent.toFixed(1)}%)`;
  }
}
