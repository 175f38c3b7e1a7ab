import type { Thing } from '../scenery/things';

/** Where a general comes from: what stands behind him when he has the stage to himself, and in which light. */
interface Home {
  /** From the top of the sky to the horizon. */
  readonly sky: readonly string[];
  /** Colours of the lamp behind the general: its middle and its rim. */
  readonly lamp: readonly [string, string];
  readonly curtain: string;
  /** Landmarks from the left; x counts from the land's left edge. They are veiled by the sky's own haze. */
  readonly marks: readonly Thing[];
  readonly ground: string;
  readonly air: Air;
}
export type Air = 'lanterns' | 'snow' | 'rain' | 'spray' | 'petals' | 'embers' | 'sand' | 'mist' | 'fireflies' | 'leaves';

/** Height of the landmarks' feet, and their places: the middle one is left of the general, and right of him after the slide. */
const FEET = 508;
const [WEST, MIDDLE, EAST] = [586, 906, 1241];
/** Places far from the general, both before and after the slide. */
const [OUTER, FAREAST, END] = [200, 1560, 1850];
const at = (kind: string, x: number, size: number, tone?: string): Thing => [kind, x, FEET, size, tone];

export const homes = {
  palace: {
    sky: ['#1C2246', '#46406A', '#A8745A', '#F2BC70'],
    lamp: ['#FFF0B0', '#F0A848'],
    curtain: '#C08A2C',
    ground: '#7A5A4A',
    air: 'lanterns',
    marks: [
      at('wall', OUTER, 460, '#8A7A70'),
      at('wall', MIDDLE - 30, 480, '#8A7A70'),
      at('palace', WEST, 150, 'gold'),
      at('lamppost', MIDDLE, 170),
      at('wall', EAST + 130, 480, '#8A7A70'),
      at('inn', EAST, 140, 'gold'),
      at('palace', FAREAST, 150, 'gold'),
      at('lamppost', END, 160),
    ],
  },
  steppe: {
    sky: ['#8C93A2', '#B6BCC4', '#E2DCD2', '#F4E0CC'],
    lamp: ['#FFF6E0', '#E8B898'],
    curtain: '#5E7C9C',
    ground: '#D8D4CC',
    air: 'snow',
    marks: [
      at('yurt', OUTER, 180),
      at('yurt', WEST - 60, 130),
      at('yurt', WEST + 60, 170),
      at('flag', MIDDLE - 70, 200, '#4A6A8A'),
      at('yurt', MIDDLE + 20, 150),
      at('yurt', EAST, 190),
      at('flag', EAST + 130, 180, '#B8402C'),
      at('yurt', FAREAST, 170),
      at('yurt', END, 190),
    ],
  },
  harbour: {
    sky: ['#35294F', '#744E74', '#CE8668', '#F6C48E'],
    lamp: ['#FFF0C4', '#F4A058'],
    curtain: '#2F6FA0',
    ground: '#C89A78',
    air: 'spray',
    marks: [
      at('wreck', OUTER, 260),
      at('boat', WEST, 210),
      at('wreck', MIDDLE - 10, 300),
      at('wreck', EAST - 30, 270),
      at('boat', EAST + 190, 190, 'left'),
      at('wreck', FAREAST, 280),
      at('boat', END, 200),
    ],
  },
  orchard: {
    sky: ['#A6A2B0', '#D0BEC2', '#F2D4CC', '#FCE8DE'],
    lamp: ['#FFF0D8', '#F8A8A0'],
    curtain: '#C8607C',
    ground: '#D8B8A8',
    air: 'petals',
    marks: [
      at('plum', OUTER, 280),
      at('plum', WEST, 300, '#F4A0B0'),
      at('plum', MIDDLE - 50, 240, '#F2A9B4'),
      at('tower', MIDDLE + 66, 74, 'red'),
      at('plum', EAST, 290, '#F4A0B0'),
      at('plum', FAREAST, 280),
      at('tower', END, 70, 'red'),
    ],
  },
  forge: {
    sky: ['#34181C', '#74362C', '#C4663C', '#F4A86A'],
    lamp: ['#FFE8A0', '#F0702E'],
    curtain: '#7A3A2C',
    ground: '#8A4E3A',
    air: 'embers',
    marks: [
      at('wall', OUTER, 460, '#8A6A5E'),
      at('furnace', WEST, 190),
      at('wall', MIDDLE + 150, 420, '#8A6A5E'),
      at('furnace', MIDDLE, 210),
      at('furnace', EAST, 190),
      at('wall', FAREAST, 460, '#8A6A5E'),
      at('furnace', END, 200),
    ],
  },
  desert: {
    sky: ['#A87A32', '#D8A44E', '#F0CA80', '#FBE6AC'],
    lamp: ['#FFF4C0', '#F4B050'],
    curtain: '#B8802C',
    ground: '#E0B468',
    air: 'sand',
    marks: [
      at('tent', OUTER, 170, '#B8402C'),
      at('tent', WEST, 160, '#4E7FA0'),
      at('tower', MIDDLE, 84, 'gold'),
      at('tent', MIDDLE + 140, 120, '#B8402C'),
      at('tent', EAST + 40, 180, '#C8783C'),
      at('tower', FAREAST, 84, 'gold'),
      at('tent', END, 170, '#4E7FA0'),
    ],
  },
  marsh: {
    sky: ['#7A9E88', '#A6C4A6', '#D2E2C0', '#EEF4D6'],
    lamp: ['#F8FBD8', '#A8D0A0'],
    curtain: '#2F7F6C',
    ground: '#B0C89C',
    air: 'mist',
    marks: [
      at('willow', OUTER, 300),
      at('willow', WEST, 310),
      at('house', WEST + 130, 90, 'grey'),
      at('bamboo', MIDDLE + 40, 300),
      at('willow', EAST, 300),
      at('bamboo', FAREAST, 300),
      at('willow', END, 310),
    ],
  },
  street: {
    sky: ['#2A1C38', '#663850', '#BE664C', '#F4AC74'],
    lamp: ['#FFF0B8', '#F49A50'],
    curtain: '#B8321E',
    ground: '#A8664A',
    air: 'fireflies',
    marks: [
      at('inn', OUTER, 150, 'red'),
      at('lamppost', WEST - 110, 190),
      at('inn', WEST, 150, 'blue'),
      at('inn', MIDDLE, 150, 'red'),
      at('lamppost', MIDDLE + 130, 190),
      at('inn', EAST, 150, 'teal'),
      at('inn', FAREAST, 150, 'red'),
      at('lamppost', END, 180),
    ],
  },
  cliff: {
    sky: ['#8A9C9E', '#BEC0A6', '#E8DAAC', '#F8EAC8'],
    lamp: ['#FFF0C0', '#F0A060'],
    curtain: '#4A5A9A',
    ground: '#C8B88A',
    air: 'leaves',
    marks: [
      at('pine', OUTER, 270),
      at('archway', WEST, 190, 'blue'),
      at('pine', MIDDLE + 10, 270),
      at('rock', MIDDLE + 110, 90),
      at('pine', EAST, 290, 'left'),
      at('archway', FAREAST, 190, 'blue'),
      at('pine', END, 270),
    ],
  },
} as const satisfies Record<string, Home>;
export type HomeName = keyof typeof homes;

/** The last two digits of the generals who come from there; everybody else grew up in one of the schools. */
const families: readonly (readonly [HomeName, string])[] = [
  ['palace', '02 16 22 34 37 40 64'],
  ['steppe', '14 26 27 47'],
  ['harbour', '24 25 31 66'],
  ['orchard', '20 29 33 44'],
  ['forge', '01 18 19 28 46 56 57 70 71'],
  ['desert', '15 30 52 62 89'],
  ['marsh', '10 21 23 45 60 65'],
  ['street', '03 04 05 12 13 17 32 35 36 38 39 48 50 55 59 61 63 69 97'],
];
const homeById = new Map(families.flatMap(([home, ids]) => ids.split(' ').map((id) => [20_000 + Number(id), home] as const)));

export const homeOf = (general: number): HomeName => homeById.get(general) ?? 'cliff';
