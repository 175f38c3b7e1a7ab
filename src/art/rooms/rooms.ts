/*
 * Holds the look of 28 rooms as plain data, keyed by number, and hands out one of them on request.
 * Small builders keep the entries short: land fills in a view outside the window, far and near set
 * the height of what stands in it, and table lines up small things on a table. They run once,
 * while the module loads, so a lookup gives back a ready-made object that is shared by whoever
 * asks. Nothing is painted here; positions, sizes and colours are numbers and strings for other
 * code to draw.
 */
import type { MotifName } from '../emblem';
import type { Air } from '../limelight';
import type { Outdoors } from '../scenery/outdoors';
import type { Thing } from '../scenery/things';
import type { FurnitureName } from './furniture';

/** Things that are drawn as in halls and streets: their name in rooms, then their name there. */
export const borrowed = {
  greatdrum: 'drum',
  rack: 'rack',
  furnace: 'furnace',
  anvil: 'anvil',
  fire: 'fire',
  stardial: 'stars',
  bigkite: 'kite',
  toyboat: 'boat',
} as const satisfies Record<string, Thing[0]>;

/** One thing: to the right of its place and above the place's foot, how high it is, and its two colours. */
export type Piece = readonly [
  kind: FurnitureName | MotifName | keyof typeof borrowed,
  x: number,
  up: number,
  size: number,
  main?: string,
  other?: string,
];

/** A woman's room: her home outside the window, and things of her trade at three places inside. */
export interface Room {
  /**
   * Built with land in all 28 entries, so the horizon lies at 404 in each of them. The third value
   * of a thing out there is an absolute height that grows downward; the third value of a piece
   * inside counts upward from the foot of its place.
   */
  readonly outside: Outdoors;
  /**
   * A hex colour in every entry. The type is a bare string, so the compiler accepts a mistyped
   * colour; the name of a piece, by contrast, is checked against the known kinds.
   */
  readonly wall: string;
  /**
   * The pieces do not read this field. Where a table or a bar is to have the same timber, the
   * colour is written out a second time, as in 30025, where '#8A2E26' stands both here and on the
   * bar. Change both together, or the furniture no longer matches the room.
   */
  readonly wood: string;
  /** '' leaves the boards bare. */
  readonly rug: string;
  /** On a cord from the beam, left of her. */
  readonly hung: Piece;
  /** At the right wall. */
  readonly standing: readonly Piece[];
  /** In front of it, low. */
  readonly low: readonly Piece[];
  /** What falls or floats outside. */
  readonly air?: Air;
}

/**
 * land and far both read this, which keeps distant things tied to the horizon: far sets them 8
 * lower, at 412. near uses a fixed 500, so moving the horizon shifts the far things and leaves the
 * near ones where they are. Passing a horizon through more would move the line alone, because far
 * does not see that value.
 */
const HORIZON = 404;
/**
 * The defaults come first and more is spread last, so an entry can replace a default: hills is 0.6
 * unless it gives another value, such as 0 over sea or clouds. The replacement is whole, not
 * merged. 30023 passes 'snow' as its first argument and a full palette as air in more; the palette
 * wins, and colours left out of it would not be filled up from 'snow'. No entry sets side, so it
 * stays 1.
 */
const land = (air: Outdoors['air'], back: readonly Thing[], more: Partial<Outdoors> = {}): Outdoors => ({
  air,
  horizon: HORIZON,
  hills: 0.6,
  back,
  side: 1,
  ...more,
});
/** On the horizon. */
const far = (kind: string, x: number, size: number, tone?: string): Thing => [kind, x, HORIZON + 8, size, tone];
/** Nearer than that. */
const near = (kind: string, x: number, size: number, tone?: string): Thing => [kind, x, 500, size, tone];

/** Small things side by side on the low table. */
const table = (wood: string, ...things: readonly (readonly [kind: Piece[0], main?: string, size?: number])[]): Piece[] => [
  ['table', 0, 0, 176, wood],
  ...things.map(([kind, main, size = 64], i): Piece => [kind, (i - (things.length - 1) / 2) * 50, 54, size, main]),
];

/**
 * A missing required field or an unknown piece name fails to compile, while far and near accept
 * any string as kind. table puts its things 50 apart around the middle, 54 above the foot and 64
 * in size unless a third value is given: three things land at -50, 0 and 50, the two of 30009 at
 * -25 and 25. Further pieces can follow a spread table, as in 30003, where the cushion's negative
 * up puts it below the foot. Raw tuples, such as the kites of 30007, bypass far and near because
 * they need heights of their own.
 */
const rooms: Readonly<Record<number, Room>> = {
  30001: {
    outside: land('snow', [far('palace', -60, 130), far('house', 190, 120, 'blue'), near('pine', 330, 200)]),
    air: 'snow',
    wall: '#C9B48A',
    wood: '#6A3A2A',
    rug: '#8A2E26',
    hung: ['wallscroll', 0, 0, 186],
    standing: [['slipshelf', 0, 0, 262]],
    low: table('#6A3A2A', ['brushpen', '#3E5A7A'], ['scroll', '#8A2E26', 70], ['book', '#2F6FA0']),
  },
  30002: {
    outside: land('snow', [far('yurt', -110, 150), far('yurt', 130, 190), near('flag', 300, 150, '#B8402C')]),
    air: 'snow',
    wall: '#D8CBB0',
    wood: '#A8402C',
    rug: '#B8402C',
    hung: ['lasso', 0, 0, 140],
    standing: [['horse', 0, 40, 210]],
    low: [['saddle', 0, 0, 150]],
  },
  30003: {
    outside: land('dusk', [near('boat', -30, 130)], { water: 'sea', hills: 0 }),
    air: 'spray',
    wall: '#7FA6B4',
    wood: '#8A5A3A',
    rug: '#2A5A86',
    hung: ['stormlamp', 0, 0, 170, '#8A5A3A'],
    standing: [['wheel', 0, 90, 196]],
    low: [
      ...table('#8A5A3A', ['shell', '#F3C4A4'], ['shell', '#E88FA0', 50], ['shell', '#BFDCD8', 58]),
      ['cushion', -150, -8, 110, '#2A5A86'],
    ],
  },
  30004: {
    outside: land('dusk', [far('inn', -140, 120, 'red'), far('stage', 60, 200), far('inn', 260, 110, 'plum')], {
      lanterns: true,
    }),
    air: 'fireflies',
    wall: '#B8926A',
    wood: '#5A2A22',
    rug: '#4E4636',
    hung: ['bills', 0, 0, 170],
    standing: [['bookshelf', 0, 0, 262]],
    low: table('#5A2A22', ['coins', '#E0AA3E'], ['abacus', '#8A4A26', 72], ['letter', '#C8382A', 58]),
  },
  30005: {
    outside: land('night', [
      far('inn', -190, 120, 'teal'),
      far('house', 20, 110, 'red'),
      near('lamppost', 190, 190),
      far('inn', 300, 130, 'blue'),
    ]),
    air: 'lanterns',
    wall: '#8E6A5A',
    wood: '#8A4426',
    rug: '#2F7A78',
    hung: ['puppet', 0, 0, 176, '#D8402A'],
    standing: [['playsheet', 0, 0, 236, '#D8402A']],
    low: table('#8A4426', ['lamp', '#8A4426'], ['thread', '#D8402A', 54], ['bottle', '#C8683A', 54]),
  },
  30006: {
    outside: land('dusk', [near('bamboo', -170, 280), near('boat', 60, 130), near('bamboo', 200, 260)], { water: 'river' }),
    air: 'fireflies',
    wall: '#A9B89A',
    wood: '#4A5A3E',
    rug: '#3E6A5A',
    hung: ['lantern', 0, 0, 124, '#D8743A'],
    standing: [['flutes', 0, 96, 210]],
    low: [
      ['cushions', 10, 0, 150, '#3E6A5A', '#587C9E'],
      ['cushion', -150, -8, 110, '#86B094'],
    ],
  },
  30007: {
    outside: land(
      'day',
      [
        ['kite', -110, 210, 40],
        ['kite', 90, 160, 30, '#E0AA3E'],
        ['kite', 190, 260, 34, '#3E8FA0'],
      ],
      {
        water: 'clouds',
        hills: 0,
      },
    ),
    wall: '#A8C0C4',
    wood: '#B84A2C',
    rug: '',
    hung: ['fan', 0, 0, 140, '#F4B93E'],
    standing: [['bigkite', 0, 200, 78, '#D8402A']],
    low: [['drum', 0, 0, 130, '#B84A2C']],
  },
  30008: {
    outside: land('amber', [far('inn', -150, 130, 'red'), far('inn', 60, 140, 'green'), far('inn', 260, 130, 'plum')], {
      lanterns: true,
    }),
    wall: '#E8C08A',
    wood: '#B03A28',
    rug: '#2F8A60',
    hung: ['firecracker', 0, 0, 156, '#D8402A'],
    standing: [['greatlantern', 0, 120, 180, '#D8402A']],
    low: [
      ['greatdrum', 0, 0, 118],
      ['peony', -104, -6, 110, '#E4657E'],
    ],
  },
  30009: {
    outside: land('sand', [far('tent', -120, 140, '#B8402C'), far('tent', 80, 180, '#2F8A96'), far('tower', 250, 44, 'gold')], {
      hills: 0.4,
    }),
    air: 'sand',
    wall: '#D09A5A',
    wood: '#7A3A22',
    rug: '#8A3A2A',
    hung: ['beads', 0, 0, 180, '#7A3A22', '#1F8C86'],
    standing: [['jarshelf', 0, 0, 262, '#B84E2C', '#1F8C86']],
    low: table('#7A3A22', ['scales', '#E0AA3E', 84], ['coins', '#E0AA3E']),
  },
  30010: {
    outside: land('ember', [far('house', -130, 140, 'grey'), far('furnace', 40, 110), far('house', 210, 150, 'blue')]),
    air: 'embers',
    wall: '#E2C8A8',
    wood: '#6E3A5A',
    rug: '#6A3A6A',
    hung: ['feather', 0, 0, 150, '#1C7EB0'],
    standing: [['standmirror', 0, 0, 244, '#6E3A5A', '#1C7EB0']],
    low: table('#6E3A5A', ['hairpin', '#1C7EB0'], ['comb', '#6A3A6A', 58], ['candle', '#D8402A']),
  },
  30011: {
    outside: land('dawn', [near('plum', -140, 300, '#F4A0B0'), near('plum', 200, 270, '#F2A9B4')]),
    air: 'petals',
    wall: '#F0D0BC',
    wood: '#A85A5A',
    rug: '#C86A7A',
    hung: ['roundfan', 0, 0, 150, '#F2889E'],
    standing: [['couch', 6, 0, 200, '#C86A7A', '#FFF0E4']],
    low: [['letters', 20, -6, 136, '#D8402A']],
  },
  30012: {
    outside: land('amber', [far('archway', 0, 190, 'red'), far('flag', -170, 150, '#DC382A'), far('flag', 180, 150, '#5A7098')]),
    air: 'leaves',
    wall: '#C8A880',
    wood: '#8A2A20',
    rug: '',
    hung: ['shield', 0, 0, 150, '#9A1E24'],
    standing: [['rack', 0, 0, 150]],
    low: [
      ['drum', -20, 0, 120, '#9A1E24'],
      ['whetstone', 74, -4, 84],
    ],
  },
  30013: {
    outside: land('fog', [near('willow', -190, 240), far('house', 60, 90, 'green'), near('bamboo', 220, 250)], { hills: 1.1 }),
    air: 'mist',
    wall: '#C9C594',
    wood: '#7A5A34',
    rug: '#7E9A4A',
    hung: ['strawhat', 0, 0, 150],
    standing: [['jarshelf', 0, 0, 262, '#56702E', '#B4C474']],
    low: table('#7A5A34', ['cup', '#B4C474', 56], ['stove', '', 82], ['cup', '#E9D6A6', 56]),
  },
  30014: {
    outside: land(
      'dawn',
      [
        ['isle', -90, 250, 190],
        ['isle', 150, 310, 130, 'bare'],
      ],
      { water: 'clouds', hills: 0 },
    ),
    air: 'mist',
    wall: '#3E6E96',
    wood: '#8AA8D8',
    rug: '#8A7AC0',
    hung: ['crystal', 0, 0, 130, '#C79CE2', '#5FC2BE'],
    standing: [['loom', 0, 0, 210, '#DCEAF4']],
    low: [['pearlshell', 0, 0, 150, '#C79CE2', '#5FC2BE']],
  },
  30015: {
    outside: land('ember', [far('furnace', -130, 150), far('furnace', 50, 120), far('furnace', 210, 160)]),
    air: 'embers',
    wall: '#7A5648',
    wood: '#4A3A3A',
    rug: '',
    hung: ['lotus', 0, 0, 130, '#6E7478', '#4A5054'],
    standing: [['furnace', 0, 0, 200]],
    low: [
      ['anvil', -10, 0, 100],
      ['ingot', 80, -4, 60, '#8E9490'],
    ],
  },
  30016: {
    outside: land('night', [far('tent', -100, 170, '#B8402C'), near('moonpool', 100, 230)], { hills: 0.3 }),
    air: 'fireflies',
    wall: '#B87A5A',
    wood: '#A85A22',
    rug: '#1F7A84',
    hung: ['moon', 0, 0, 140, '#F4D07A'],
    standing: [['beads', 0, 150, 190, '#A85A22', '#D84C6C']],
    low: [
      ['drum', 10, 0, 124, '#1F7A84'],
      ['bell', -86, -4, 50, '#E0AA3E'],
      ['bell', -124, -8, 50, '#E0AA3E'],
    ],
  },
  30017: {
    outside: land('day', [near('boat', -60, 150), near('lotus', 130, 34), near('lotus', -170, 30), near('willow', 250, 260)], {
      water: 'lake',
    }),
    wall: '#A8C8B0',
    wood: '#4A7A5A',
    rug: '',
    hung: ['letter', 0, 0, 150, '#4FAE7E'],
    standing: [
      ['parasol', 0, 60, 220, '#EE6E8C', '#4FAE7E'],
      ['toyboat', -6, 0, 84],
    ],
    low: [['lotusjar', 0, 0, 170, '#EE6E8C']],
  },
  30018: {
    outside: land('dawn', [far('inn', -150, 130, 'green'), far('house', 60, 130, 'red'), near('willow', 230, 270)]),
    air: 'petals',
    wall: '#F0DCA8',
    wood: '#8A6A3A',
    rug: '#EE8440',
    hung: ['lantern', 0, 0, 130, '#EE8440'],
    standing: [['bunshelf', 0, 0, 262]],
    low: [
      ['steamers', 0, 0, 156],
      ['cakes', -104, -6, 80, '#9CC45E'],
    ],
  },
  30019: {
    outside: land('night', [far('tower', -120, 60, 'blue'), near('pine', 230, 230)], {
      bright: [
        ['star', -130, 130, 26],
        ['star', 60, 170, 20],
        ['star', 170, 120, 28],
      ],
    }),
    air: 'fireflies',
    wall: '#5A5A8A',
    wood: '#3A3A6A',
    rug: '#2A2A5A',
    hung: ['moon', 0, 0, 140, '#EBD58A'],
    standing: [['stardial', 0, 0, 160]],
    low: [
      ['waterclock', 10, 0, 160, '#C8A24A'],
      ['hourglass', -96, -6, 84, '#EBD58A'],
    ],
  },
  30020: {
    outside: land('fog', [far('house', -130, 150, 'grey'), near('willow', 130, 290), far('house', 240, 130, 'grey')]),
    air: 'rain',
    wall: '#B8C8C4',
    wood: '#4A6A70',
    rug: '#4A7A7A',
    hung: ['umbrella', 0, 0, 140, '#E8C890'],
    standing: [['parasol', 0, 20, 236, '#7FA9BC', '#315A76']],
    low: [
      ['table', 0, 0, 190, '#4A6A70'],
      ['zither', -6, 48, 150, '#6A3A26', '#C8382A'],
      ['lamp', 62, 62, 56, '#4A6A70'],
    ],
  },
  30021: {
    outside: land('fog', [near('willow', -170, 250), far('house', 80, 80, 'teal'), near('reeds', 160, 90, '#5F7A5A')], {
      water: 'lake',
    }),
    air: 'mist',
    wall: '#DCE0C0',
    wood: '#6A7A4A',
    rug: '#4A8A56',
    hung: ['herb', 0, 0, 150, '#4A8A56'],
    standing: [['cabinet', 0, 0, 262, '#8A6A3A']],
    low: table('#6A7A4A', ['bottle', '#F5F0DC'], ['herb', '#4A8A56'], ['gourd', '#EBBB48']),
  },
  30022: {
    outside: land('amber', [far('inn', -130, 130, 'plum'), near('lamppost', 60, 190), far('inn', 230, 140, 'red')], {
      lanterns: true,
    }),
    air: 'lanterns',
    wall: '#EAD8C8',
    wood: '#7A4A7A',
    rug: '#7A4A8A',
    hung: ['portrait', 0, 0, 176, '#A05CB4', '#E4688E'],
    standing: [
      ['portrait', -36, 60, 170, '#3C8FA8', '#7A4A7A'],
      ['portrait', 52, 0, 190, '#D8743A', '#F0B24E'],
    ],
    low: table('#7A4A7A', ['brushpen', '#A05CB4'], ['pill', '#E4688E', 58], ['mirror', '#7A4A7A']),
  },
  30023: {
    outside: land('snow', [near('pine', -150, 280), near('pine', 60, 230), near('pine', 220, 300)], {
      air: {
        sky: ['#8FA8B8', '#C0CCD0', '#DCE0DC'],
        heaven: ['#10182C', '#26344E', '#5A6C86'],
        disc: [120, 130, 34, '#F2F6F8', '#C8D4DC'],
        far: ['#8AA0B4', '#B4C4CC', '#D8E0E0'],
        near: ['#4A6478', '#8AA0AC', '#D8E0E0'],
        ground: ['#E8ECE8', '#C8D2D6', '#8EA0AC'],
        streak: '#6E8698',
        night: true,
        snow: true,
      },
    }),
    air: 'snow',
    wall: '#8A98A8',
    wood: '#4A4450',
    rug: '#6E4A3A',
    hung: ['bow', 0, 0, 160, '#6E4A3A'],
    standing: [
      ['bar', -10, 0, 236, '#4A4450'],
      ['cloak', -10, 46, 184, '#566884', '#DDE4EA'],
    ],
    low: [
      ['fire', -30, 0, 74],
      ['quiver', 74, -4, 116, '#6E4A3A'],
    ],
  },
  30024: {
    outside: land('amber', [near('plum', -150, 290, '#D8502E'), far('tower', 60, 56, 'grey'), near('plum', 220, 270, '#E0842E')]),
    air: 'leaves',
    wall: '#B8A078',
    wood: '#5A2E1E',
    rug: '#7E2A22',
    hung: ['key', 0, 0, 190, '#C07A2C'],
    standing: [['keys', 0, 120, 200, '#7E2A22']],
    low: [
      ['openchest', 0, 0, 130, '#7E2A22'],
      ['chain', -104, -10, 80, '#8E9490'],
    ],
  },
  30025: {
    outside: land('dusk', [far('palace', 0, 140), far('wall', -190, 200, '#A8503C'), far('wall', 200, 200, '#A8503C')], {
      lanterns: true,
    }),
    air: 'lanterns',
    wall: '#E8C890',
    wood: '#8A2E26',
    rug: '#A82E26',
    hung: ['lantern', 0, 0, 140, '#EDC652'],
    standing: [
      ['bar', -10, 0, 236, '#8A2E26'],
      ['robe', -10, 46, 184, '#EDC652', '#B82E2E'],
    ],
    low: [['hoop', 0, 0, 180, '#B82E2E']],
  },
  30026: {
    outside: land(
      'day',
      [near('lotus', -120, 40), near('lotus', 60, 46, '#F6622C'), near('willow', 230, 260), near('bridge', -30, 90)],
      {
        water: 'lake',
      },
    ),
    wall: '#F6D8B0',
    wood: '#C84A28',
    rug: '#F08A3A',
    hung: ['wheel', 0, 0, 146, '#F6622C'],
    standing: [['carp', -6, 40, 214, '#F6622C', '#F4B63A']],
    low: table('#C84A28', ['cards', '#F6622C'], ['dice', '', 54], ['coins', '#E0AA3E']),
  },
  30027: {
    outside: land('night', [far('tower', 20, 70, 'grey'), far('house', -190, 110, 'grey'), far('house', 230, 110, 'grey')]),
    air: 'mist',
    wall: '#5A4A5A',
    wood: '#33283A',
    rug: '#5A1E2A',
    hung: ['lantern', 0, 0, 130, '#C4262C'],
    standing: [['scissors', 0, 40, 236, '#C4262C']],
    low: [['candles', 0, 0, 150, '#C4262C']],
  },
  30028: {
    outside: land('amber', [far('stage', 20, 330, '#8A4A86')], { lanterns: true }),
    air: 'petals',
    wall: '#C8B0C8',
    wood: '#7A3A6A',
    rug: '#6A4A9A',
    hung: ['mask', 0, 0, 130, '#FFFAF6', '#D8402A'],
    standing: [
      ['bar', -10, 0, 236, '#7A3A6A'],
      ['robe', -10, 46, 184, '#C7AFE6', '#EC7A9C'],
    ],
    low: table('#7A3A6A', ['comb', '#EC7A9C', 58], ['mirror', '#7A3A6A'], ['cup', '#86CED0', 56]),
  },
};

/** Somebody without a room of her own receives in that of the troupe's mender of shadows. */
const ANYONE = 30005;
/**
 * A number without an entry falls back to the room of 30005: roomOf(30029) gives the very object
 * that roomOf(30005) gives, not a copy. The entry for 30005 therefore has to stay. The index type
 * claims a Room for whatever number is asked, so the compiler would not notice if both lookups
 * came back undefined.
 */
export const roomOf = (beauty: number): Room => rooms[beauty] ?? rooms[ANYONE];
/**
 * Object keys come back as strings, so Number turns them into the numbers that roomOf expects.
 * Keys that are whole numbers like these are listed in ascending order wherever they stand in the
 * source: the list runs from 30001 to 30028, and a new entry takes its place by number, not by
 * position. It is worked out once, at load. Numbers that merely fall back to 30005 do not appear.
 * The array is shared and not frozen, so sorting or editing it in place would change it for its
 * other users too.
 */
export const roomOwners = Object.keys(rooms).map(Number);
