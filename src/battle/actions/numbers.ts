import { type Action, type Node, on, together } from '../../engine';
import type { hpnumber } from '../widgets/hpnumber';
import type { incdeceffctrl } from '../widgets/incdeceffctrl';
import type { specialskill } from '../widgets/specialskill';
import type { actionfactory } from './actionfactory';
import type { BeautyRole, Place, Side } from './host';
import { facing, shifted } from './places';
import { later, pause } from './steps';

const SECONDS = 1.2;
/** Above a fighter's feet, and above a smaller one where all fight at once. */
const [HIGH, LOW] = [360, 150];

/** What a banner over a target says. */
export const Caption = { Miss: -1, Immune: -2 } as const;

/** A change of life rises from a unit, or with an offset from a head. */
export function createNumberAction(
  factory: actionfactory,
  node: Node,
  value: number,
  isLeft: Side,
  critical = false,
  offset?: Place,
): Action {
  if (!value) return pause();
  const kind = value > 0 ? 'hpgreen' : critical ? 'hpcrit' : 'hpnumber';
  return later(() => {
    const number = factory.take(kind);
    const text = number?.getComponent<hpnumber>('hpnumber');
    if (!number || !text || !node.parent) return pause();
    const { x, y } = offset ? shifted(node, offset.x, offset.y) : { x: 0, y: factory.mutimode ? LOW : HIGH };
    number.opacity = 0;
    node.parent.addChild(number, 100);
    const rise = offset
      ? text.createHeadNumberAction(value, SECONDS, isLeft)
      : text.createNumberAction(value, SECONDS, isLeft, critical);
    // A critical one is wide, and leans towards the middle.
    number.setPosition(critical ? x + number.width / 3 : x, y);
    return on(number, rise);
  });
}

/** A beauty grows angrier, or calms down. */
export function createNuqiChangeAction(factory: actionfactory, beauty: BeautyRole | null, change: number, isLeft: Side): Action {
  if (!beauty || !change) return pause();
  return together(
    factory.buffs.angerAction(change > 0, isLeft),
    on(beauty.node, beauty.tintAction()),
    factory.fightScene.createChangeAngryAction(beauty, change, isLeft),
  );
}

/** An attribute of a unit rises or falls. */
export function createIncDecAction(
  factory: actionfactory,
  unit: Node,
  isLeft: Side,
  valueType: number,
  adjustType: number,
  value: number,
): Action {
  if (!valueType || !adjustType || !value) return pause();
  return later(() => {
    const banner = factory.take(value < 0 ? 'decbuffitem' : 'incbuffitem');
    const text = banner?.getComponent<incdeceffctrl>('incdeceffctrl');
    if (!banner || !text || !unit.parent) return pause();
    banner.setPosition(0, 195);
    banner.scaleX = 2 * facing(isLeft);
    banner.scaleY = 2;
    unit.parent.addChild(banner, 100);
    return on(banner, text.createEffectAction(isLeft, valueType, adjustType, value));
  });
}

/** Tells that a blow missed, or that the target resisted control. */
export function createSpecialSkillAction(factory: actionfactory, kind: number, isLeft: Side): Action {
  const place = factory.getPos(isLeft);
  return later(() => {
    const banner = factory.banner('specialskill', 'specialskill', 1001);
    const text = banner?.getComponent<specialskill>('specialskill');
    if (!banner || !text) return pause();
    text.setData(kind);
    banner.setPosition(place.x, 165);
    return on(banner, text.createEnterAction(isLeft, place));
  });
}
