import { GOLD_LIGHT, VERMILION_DEEP } from '../art/brush';
import type { Label } from '../engine';
import { label } from '../kit';

/** The game's name, written in gold. */
export const gameTitle = (size: number): Label =>
  label({
    name: 'gametitle',
    type: 'title',
    text: '栖灯城',
    size,
    style: {
      gradient: ['#FFF3C0', '#F0A63A'],
      outline: { color: VERMILION_DEEP, width: Math.round(size / 16) },
      shadow: { color: GOLD_LIGHT, x: 0, y: 0, blur: size / 5 },
    },
  });
