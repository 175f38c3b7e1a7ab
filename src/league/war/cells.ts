/*
 * Builds two rows, one of stars and one of line-up heads. Each builder returns the finished node
 * for the caller to place, together with the components on it, so that stars can be lit and heads
 * filled later without a search through the tree.
 */
import buildHead from '../../../assets/prefabs/pve/pvelinehead';
import { starPicture } from '../../art/kit';
import { pvelinehead } from '../../battle/lineup/pvelinehead';
import { commonstaritem } from '../../common/commonstaritem';
import { group, image, type Place, put, row } from '../../kit';
import { STARS } from './war';

/** Builders for what several looks of the war hold. */

const HEAD = 120;
const LINE = 5;

/** Three stars side by side. */
export function starRow({ side = 26, ...place }: Place & { side?: number } = {}) {
  const stars = Array.from({ length: STARS }, () => {
    const middlestar = image(starPicture(true, side), { name: 'middlestar' }).node;
    const emptystar = image(starPicture(false, side), { name: 'emptystar' }).node;
    const node = group({ name: 'commonstaritem', width: side, height: side }, emptystar, middlestar);
    return node.with(commonstaritem, { middlestar, emptystar }).getComponent(commonstaritem)!;
  });
  return { node: row({ name: 'starlayout', gap: 2, ...place }, ...stars), stars };
}

/** The heads of a line-up, each so wide. */
export function lineHeads({ side = 78, gap = 4, ...place }: Place & { side?: number; gap?: number } = {}) {
  const heads = Array.from({ length: LINE }, (_, i) => {
    // Scales the head from 120 to the wanted width and centres the row on the middle one: with
    // side 78 and gap 4 the scale is 0.65 and x runs -164, -82, 0, 82, 164.
    const node = put(buildHead(), { scale: side / HEAD, x: (side + gap) * (i - (LINE - 1) / 2) });
    return node.getComponent(pvelinehead)!;
  });
  return { node: group({ name: 'linelayout', ...place }, ...heads), heads };
}
