import type { Component, Node } from '../../engine';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import type { hero } from '../widgets/hero';
import type { actionfactory } from './actionfactory';
import type { HeadRole, Side } from './host';

export const heroOf = (node: Node | null | undefined): hero | null => node?.getComponent<hero>('hero') ?? null;

/** A side's unit by its place in the report, from 1. */
export const unitAt = ({ fightScene }: actionfactory, isLeft: Side, position: number): hero | null =>
  heroOf(fightScene.getFightHero(isLeft, position - 1));

/** Moves a figure: a unit's, or a beauty's. */
export const bodyOf = (unit: Component): spinectrl | null => unit.node.getComponent<spinectrl>('spinectrl');

/** The lane of a unit: its holder's name ends with the lane's number. */
export function laneOf(unit: Node): number {
  const number = Number(unit.parent?.name.at(-1));
  return number > 0 ? number - 1 : 0;
}

/** The small heads of a side, or the bars over its units where all fight at once. */
export const headsOf = ({ lanes, fightScene }: actionfactory, isLeft: Side): readonly Node[] =>
  lanes ? lanes.getFightStatusList(isLeft) : fightScene.getFightHeadList(isLeft);

/** Where among them a unit's head is, by the unit's place from 0; -1 when it has none. */
export function headPlace(factory: actionfactory, isLeft: Side, index: number): number {
  const kind = factory.mutimode ? 'fightherostatus' : 'head';
  return headsOf(factory, isLeft).findIndex((node) => node.getComponent<HeadRole>(kind)?.getFightIdx() === index);
}
