import * as proto from '../../proto';
import { getTips } from '../configdata';

/** Text key of the name; 'main' for what a general is first judged by, 'rate' for what counts hundredths of a percent. */
type Attribute = readonly [type: number, name: string, ...kinds: ('main' | 'rate')[]];

/** In the order in which lists show them. */
const attributes: readonly Attribute[] = [
  [proto.PK_ATTRTYPE_ATTACK, 'watt'],
  [proto.PK_ATTRTYPE_MATTACK, 'matt'],
  [proto.PK_ATTRTYPE_TWOATTACK, 'attack', 'main'],
  [proto.PK_ATTRTYPE_DEFENCE, 'def', 'main'],
  [proto.PK_ATTRTYPE_MDEFENCE, 'mdef', 'main'],
  [proto.PK_ATTRTYPE_TWODEFENCE, 'alldef'],
  [proto.PK_ATTRTYPE_HP, 'hp', 'main'],
  [proto.PK_ATTRTYPE_PENETRATE, 'pojia'],
  [proto.PK_ATTRTYPE_SPEED, 'speed', 'main'],
  [proto.PK_ATTRTYPE_CRITICAL, 'critical'],
  [proto.PK_ATTRTYPE_CRITICAL_DAMAGE, 'criticalatt', 'rate'],
  [proto.PK_ATTRTYPE_CRITICAL_BLOCK, 'criticaldef'],
  [proto.PK_ATTRTYPE_HIT, 'hit'],
  [proto.PK_ATTRTYPE_DODGE, 'dodge'],
  [proto.PK_ATTRTYPE_TENACITY, 'tenacity', 'rate'],
  [proto.PK_ATTRTYPE_ADD_HARM, 'addharm', 'rate'],
  [proto.PK_ATTRTYPE_SUB_HARM, 'subharm', 'rate'],
  [proto.PK_ATTRTYPE_ATTACK_ADD, 'attackadd', 'main', 'rate'],
  [proto.PK_ATTRTYPE_HP_ADD, 'hpadd', 'main', 'rate'],
  [proto.PK_ATTRTYPE_DEFENCE_ADD, 'defadd', 'main', 'rate'],
  [proto.PK_ATTRTYPE_MDEFENCE_ADD, 'mdefadd', 'main', 'rate'],
  [proto.PK_ATTRTYPE_TWODEFENCE_ADD, 'twodefadd', 'rate'],
  [proto.PK_ATTRTYPE_SPEED_ADD, 'speedadd', 'rate'],
  [proto.PK_ATTRTYPE_CRITICAL_ADD, 'criticaladd', 'rate'],
  [proto.PK_ATTRTYPE_CRITICAL_BLOCK_ADD, 'criticalblockadd', 'rate'],
  [proto.PK_ATTRTYPE_HIT_ADD, 'hitadd', 'rate'],
  [proto.PK_ATTRTYPE_DODGE_ADD, 'dodgeadd', 'rate'],
  [proto.PK_ATTRTYPE_CRITICAL_RATE, 'criticalrate', 'rate'],
  [proto.PK_ATTRTYPE_CRITICAL_BLOCK_RATE, 'criticalblockrate', 'rate'],
  [proto.PK_ATTRTYPE_HIT_RATE, 'hitrate', 'rate'],
  [proto.PK_ATTRTYPE_DODGE_RATE, 'dodgerate', 'rate'],
  [proto.PK_ATTRTYPE_PENETRATE_ADD, 'penetrateadd'],
];

const names = new Map(attributes.map(([type, name]) => [type, name]));
const typesOf = (kind: 'main' | 'rate') => new Set(attributes.filter((row) => row.includes(kind)).map(([type]) => type));
const [mainTypes, rateTypes] = [typesOf('main'), typesOf('rate')];

/** Every attribute type (PK_ATTRTYPE_...) that a list can offer; a list of the caller's own. */
export const getAllAttrList = (): number[] => attributes.map(([type]) => type);

/** An unknown type is called like life. */
export const getAttName = (type: number | string, withColon = false): string =>
  getTips(names.get(Number.parseInt(String(type), 10)) ?? 'hp') + (withColon ? getTips('colon') : '');

/** One of those that a general is first judged by. */
export const isMainAtt = (type: number): boolean => mainTypes.has(type);

/** Its value counts hundredths of a percent: 1250 is shown as 12.5%. */
export const isAttRate = (type: number): boolean => rateTypes.has(type);
