import type { Node } from '../engine';
import { dots as kites } from '../outings/kites/kites.dots';
import { dots as prison } from '../outings/prison/prison.dots';
import { behind, type DotRules } from '../shell/dots';

/** Of what waits on the second map, whatever has no button of its own at home. */
const beyond = [prison.jianyubtn, kites.btnFeiYuan];

/** A place further out than the arrow at the edge of the screen has a red point. */
const leadsOn =
  (way: -1 | 1) =>
  (arrow?: Node): boolean => {
    const xOf = (node: Node) => way * node.toWorld({ x: 0, y: 0 }).x;
    const points = arrow?.parent?.find('content')?.children.flatMap((place) => place.getChild('redpoint') ?? []) ?? [];
    return points.some((point) => point.active && xOf(point) > xOf(arrow!));
  };

export const dots: DotRules = {
  flygledebtn: behind('SecondScene', () => beyond.some((isDue) => isDue())),
  arrowleft: leadsOn(-1),
  arrowright: leadsOn(1),
};
