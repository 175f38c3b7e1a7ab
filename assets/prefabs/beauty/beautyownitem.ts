/*
 * Lays out a courtyard page of 1280 by 720 with three empty anchors side by side. The item builder
 * is passed along uncalled, leaving the component to fill the anchors.
 */
import { courtyard } from '../../../src/art/doors';
import { beautyownitem } from '../../../src/beauties/own/beautyownitem';
import { group } from '../../../src/kit';
import { scenerybehind } from '../../../src/shell/backdrop';
import itemprefab from './beautyhouseitem';

const PLACES = [-316, 0, 316];

export default () => {
  const itemnode = PLACES.map((x, i) => group({ name: `itempos${i + 1}`, x }));
  return group({ name: 'beautyownitem', width: 1280, height: 720 }, scenerybehind(courtyard()), ...itemnode).with(beautyownitem, {
    itemnode,
    itemprefab,
  });
};
