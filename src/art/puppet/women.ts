/*
 * Keeps the women's looks in compact tables and turns their rows into one finished Woman on
 * request. womanOf asks a cache first; on a miss, compose decides whose rows to read, splits them
 * into named fields, fills gaps with defaults and has dressOf build three dresses. Position alone
 * gives a word or number its meaning, so the order within a row must match the destructuring that
 * reads it. An id in CUTS also needs a row in SILKS, LENT, HEADS, LOOKS, TRIFLES and STANCES, or
 * composing her throws; LEGS may leave her out.
 */
import type { Brows, Eyes, Lips, Mark, Nose, Outline } from './womanface';
import type { Fall, Frame, Pile } from './womanhair';
import type { Motif } from './womansilk';

/**
 * First word of a row in CUTS. The rows are plain strings, so the compiler does not notice a word
 * that is missing from this union.
 */
type Collar = 'round' | 'buttoned' | 'crossed' | 'vest' | 'band' | 'plate' | 'dancer';
/**
 * A second or third costume never ends up with 'water'; compose turns it into 'bell'.
 */
export type Sleeve = 'wide' | 'bell' | 'grand' | 'water' | 'narrow' | 'fur' | 'rolled' | 'bracer' | 'bare';
/**
 * Whatever the cut says, a woman on stilts or in trousers gets 'knee'.
 */
export type Skirt = 'robe' | 'split' | 'wind' | 'bell' | 'trail' | 'full' | 'knee' | 'narrow' | 'fish';
/**
 * 'coat' becomes 'none' on a woman who is kept to short skirts; the other values pass through
 * unchanged.
 */
export type Over = 'none' | 'apron' | 'leather' | 'pennants' | 'coat' | 'fins' | 'hips' | 'strips';
type Neck = 'none' | 'fur' | 'pearls' | 'shoulder' | 'leaves' | 'cloud';
export type Waist = 'belt' | 'cords' | 'wide' | 'sash' | 'bow' | 'coins';
/**
 * 'boots' is what a woman gets who has no row in LEGS. 'stilts' and 'trousers' also shorten her
 * skirts, 'stockings' does not.
 */
export type Legs = 'boots' | 'trousers' | 'stockings' | 'stilts';
export type Hand = 'fist' | 'hold' | 'open' | 'orchid';

/** Colours of a costume; the skirt has its own two where it differs. */
export interface Silks {
  /**
   * Its six digits also pick the thread colour, and it serves as the skirt's colour where the row
   * names none.
   */
  readonly main: string;
  readonly deep: string;
  readonly pale: string;
  readonly trim: string;
  readonly second: string;
  /**
   * Sixth colour of a row, or main if the row stops at five. The first silks of 30007 give #F6C252
   * here beside a main of #5AA6DA; those of 30001 give main again, #4A6796.
   */
  readonly skirt: string;
  /**
   * Seventh colour of a row, or deep if there is none.
   */
  readonly skirtDeep: string;
  /** What is cut into them shines in this colour. */
  readonly thread: string;
}

/**
 * One costume, joined from a cut and a set of silks that may come from different women.
 */
export interface Dress {
  readonly silks: Silks;
  readonly collar: Collar;
  readonly sleeve: Sleeve;
  readonly skirt: Skirt;
  readonly over: Over;
  readonly neck: Neck;
  readonly motif: Motif;
}

/** Degrees, forward positive: upper arm, forearm on it. */
export type Arm = readonly [upper: number, fore: number];

export interface Woman {
  /**
   * The woman whose body and things she has (another's if her own id is unknown), and the id under which her parts are painted.
   */
  readonly id: number;
  /**
   * The id that was asked for, known or not. For 5 it stays 5, while id becomes 30006.
   */
  readonly key: number;
  readonly outline: Outline;
  readonly eyes: Eyes;
  readonly brows: Brows;
  readonly lips: Lips;
  readonly nose: Nose;
  /**
   * Comes with the face, as do iris, shade, rouge and marks; for an unknown id that may be another
   * woman than the one who lends the body.
   */
  readonly skin: string;
  readonly iris: string;
  /** Shade on her lids. */
  readonly shade: string;
  readonly rouge: string;
  /**
   * Each mark is a kind, some with a colour after a space, such as 'drop #3C8FC0' beside plain
   * 'mole'. Empty if she has none.
   */
  readonly marks: readonly Mark[];
  readonly frame: Frame;
  readonly pile: Pile;
  readonly fall: Fall;
  /**
   * Follows the body, not the face: 30014 gives teal, 30019 violet, all others black.
   */
  readonly hair: 'black' | 'teal' | 'violet';
  /** Beads at her ears and on her pins. */
  readonly beads: readonly [ear: string, pin: string];
  readonly waist: Waist;
  readonly hands: readonly [near: Hand, far: Hand];
  readonly lean: number;
  readonly head: number;
  /**
   * The forearm's angle is added to the upper arm's: 8 and 116 for 30001 turn her near forearm by
   * 124 in all.
   */
  readonly arm: Arm;
  readonly farArm: Arm;
  readonly sway: number;
  /** Turns of what she holds, in the world. */
  readonly held: readonly [near: number, far: number];
  /** Thigh, and shin on it. */
  readonly leg: Arm;
  /**
   * Like leg, it falls back to a fixed pose if her stance has only nine numbers.
   */
  readonly farLeg: Arm;
  /**
   * Decides more than the drawing of her legs, since compose also derives from it which skirts she
   * may wear.
   */
  readonly legs: Legs;
  /** How long a skirt is that shows them. */
  readonly knee: number;
  /** Her own dress, then two more. */
  readonly wardrobe: readonly [Dress, Dress, Dress];
}

/** Collar, sleeves, skirt, what lies over it, what lies round the neck, motif. */
const CUTS: Readonly<Record<number, string>> = {
  30001: 'round wide robe none none bamboo',
  30002: 'buttoned fur split none fur cloud',
  30003: 'crossed bell wind none none wave',
  30004: 'vest narrow bell none none coin',
  30005: 'crossed rolled bell apron none flame',
  30006: 'crossed wide trail none none bamboo',
  30007: 'vest bell knee none none cloud',
  30008: 'crossed bell knee pennants none crab',
  30009: 'vest bell bell none none mum',
  30010: 'band grand full none pearls peony',
  30011: 'band grand trail coat none crab',
  30012: 'plate narrow split none shoulder flame',
  30013: 'crossed wide narrow none none leaf',
  30014: 'band bell fish fins pearls scale',
  30015: 'vest bracer split leather none lotus',
  30016: 'dancer bare knee none none flame',
  30017: 'crossed rolled knee hips none lotus',
  30018: 'crossed rolled bell apron none plum',
  30019: 'crossed grand trail coat none star',
  30020: 'crossed wide trail none none rain',
  30021: 'vest narrow narrow none none plum',
  30022: 'band grand full none none peony',
  30023: 'buttoned fur split none fur snow',
  30024: 'buttoned narrow robe coat leaves leaf',
  30025: 'crossed grand trail strips cloud mum',
  30026: 'crossed bell fish fins none scale',
  30027: 'crossed bracer wind none none flame',
  30028: 'crossed water bell hips cloud peony',
};

/** Main, deep, pale, trim, second, and the skirt's two; each woman's own silks, then those of her other costumes. */
const SILKS: Readonly<Record<number, readonly string[]>> = {
  30001: ['4A6796 1E3054 EEF0E6 C8382A E9DFC4', 'B4483A 5A1A1C F8E6C8 E0A83C 3E5A7A', 'DCE4EC 5A7490 FFFDF6 3E5A8C A8BCD0'],
  30002: ['F3EBD8 2C7884 F6EEDC C8382A 3F9EA6', '8CB4D4 2A4C78 F4F8FA E8EEF2 C8382A', 'E8A63A 8A3A1A FFF0CC B8322A 7A4A26'],
  30003: ['3F86B0 123E62 F2F4E6 F3C4A4 2A5A86', '3A4E9E 141E54 C8D4F0 8FD0E0 4A7AB8', 'F4EEE0 8AA4A8 FFFFF6 F0A890 BFDCD8'],
  30004: ['8C3440 5A1E26 F4E2C2 C98A2E 4E4636', 'D23A30 7A1418 FFE6C0 EBB440 8A2A1C', '4E6A5A 20382E E8EAD0 C98A2E 8C5A3A'],
  30005: ['EC8E3C 9A4018 FCE9C4 1F7A78 2F918A', 'DC4A34 8A1C1C FFE9C0 1F7A78 F2B93A', '7A5CC0 3C2A78 F0E4FA F0A040 E8843A'],
  30006: ['86B094 285846 F5F2DE 587C9E D4E0C0', '5E9A5E 1E4A30 F2F4D4 C8A24A A8CC8A', 'B8CCDC 4A6C8C FBFCF8 6A88A4 DCE6EC'],
  30007: [
    '5AA6DA 1C5288 FFF6E0 E8502C F4B93E F6C252 B4561E',
    'E0503A 8C1C22 FFF0D4 2F9A8E F4B93E F0A0B4 B03C60',
    'A8CCD8 3A6C84 FFFDF4 E6A63A F2F4EC 7FB8A8 286058',
  ],
  30008: [
    'E4452E 8C161C FFE9BE 2F9A66 F6B03C 3BA274 125440',
    'C8283A 701028 FFE0C8 F0B43C 3BA274 E4603E 8C2018',
    'F4A83C A8541C FFF4D4 D8402E 6AB07A F08AA0 B03C58',
  ],
  30009: [
    '1F8C86 0E4850 F9DDAA E6A63A B84E2C D46A3A 7A2A18',
    'C87A34 6E3414 FBE6BE 2F8A96 8C2E26 B04A2E 5E1C16',
    '8A5AA8 44245E F6E4F4 F0BC5A 3C8FA0 4E6EB0 203468',
  ],
  30010: ['1C7EB0 0C3A66 EAF2EE F2B93A 6E2A6E', 'E0A634 8A4A16 FFF4D8 1C7EB0 B83A2E', 'B8C4CE 54687E FBFCFA 2E9AC4 8CA4B8'],
  30011: ['F2889E B2345A FFF0E4 D8382E F9C4BE', 'D8404A 841A30 FFE6DC F2B63C F2889E', 'F0D0C0 B07A78 FFFBF4 8FB08A F6E6DA'],
  30012: ['DC382A 76121A F8E6C4 EBB440 9A1E24', '5A7098 1E2C4A E4ECF4 A8B8CC 3E5070', 'F0783A A63818 FFEFCC D8402E F2B93A'],
  30013: [
    'B4C474 56702E FAF5DE 8C5A32 E9D6A6 D8B87C 76522A',
    '7EB06A 2E5A34 F4F6DC D8A84A C8DCA0 A8C48A 4A6E3A',
    'E6E2D4 8A8474 FFFEF8 7E9A6A D0C8B4 B8B0A0 645E54',
  ],
  30014: ['5FC2BE 2A5A9C F0EAFB C79CE2 8FD8E6', '8C9CE4 3A3E90 F4F0FF F0B8D8 B8D4F6', 'F0B4A0 A85A6A FFF8F0 5FB8B4 F8DCCC'],
  30015: ['B8442A 4A1A16 D9B88A E08A2E 6E4630', 'E8622A 8A1E14 FFDFA8 F6C24A 9A2A1E', '7E8CA0 363E50 DCE0E4 C8823A 6E5A48'],
  30016: ['E9A42C A83E1C FBE3D2 1F8C98 D84C6C', 'D84C3C 84182A FFE8C8 F2C050 E9A42C', '5A6CC0 26306E E4E8FA E4C070 A8B8EE'],
  30017: [
    '4FAE7E 17604A FFF1EC EE6E8C A6DDB4 F79CB2 B43C66',
    '8CC45A 3E7028 FBFAE0 E8843A CCE6A0 6ABAB0 1E645E',
    '6A7CC8 2C3678 F0F0FC F4A8B8 B8C4F0 8A68B8 44306E',
  ],
  30018: [
    '9CC45E 43742E FFF8E2 EE8440 FFF9EC F6C47C B4622A',
    '6EAE8A 1E5C46 F6FAEC E8B03C F4F8E0 A8D08A 4A7C3A',
    'E0583E 8C1E1C FFF2DC F2B63C FFF4E0 F0A05A A84A1E',
  ],
  30019: ['3B4396 12143C A7A8E2 EBD58A 222A68', '5A3A90 221244 CDB8F0 F0C868 3A1E66', 'F0B490 9A5468 FFF4E4 8E86D8 F6D8C4'],
  30020: ['7FA9BC 315A76 F4F5E8 4A7E7A C2D6D4', '5E9A8A 1E5248 F0F6E8 D8A87A A8D0C0', 'F0D48A A0743A FFFCEE 6A94B8 F6E8C0'],
  30021: [
    'F5F0DC 8E8A62 FFFEF6 4A8A56 B9D292 EBBB48 8E6418',
    'F6C85A A06A1C FFFBEA F4F0E0 8CB46A E4E8D8 7E8E6A',
    '9CB0B4 465E66 F4F8F6 E8A04A C4D0CC 7E98A4 344A58',
  ],
  30022: ['A05CB4 4C2068 FDE2EA F0B24E E4688E', 'DC5070 86183C FFE6E4 F0B24E 2F8A8E', '6E90B4 28446C F0F4F8 C8382A 9CB8D0'],
  30023: ['566884 1C2638 DDE4EA A4C2D8 6E4A3A', 'E4EAF0 5A7088 FFFFFF 7AA4C4 8CA0B4', 'A8543A 4A1C18 F0DCC0 E0A03C 6E4A3A'],
  30024: ['C07A2C 562A12 F4DEAC 7E2A22 94481C', '6E9060 2A4428 EEF0D0 D8A83A 4A6A40', '7A5A8C 36204A EADCF0 D8B04A 54386E'],
  30025: ['EDC652 A65E1A FFF7DE B82E2E C8402E', 'C83A32 6E1420 FFEBCB EDC652 D8942E', '4E7EA8 1A3C64 EAF2F4 F0B84A B83A3A'],
  30026: ['F6622C B22818 FFFAF0 F4B63A FFF4E4', 'E03038 8A1024 FFF6F0 F4C65A FFE0DC', 'F4B83A B4641A FFFCEC E8502C FFF4D0'],
  30027: ['35303F 14111A 5A5064 C4262C 4E2A3A', '8A1E2C 2E0A14 B85A50 E8A84A 5A1420', 'B89A88 5E4440 F2E6DA 8A2A34 D8C4B4'],
  30028: ['C7AFE6 64489C FFFAF6 EC7A9C 86CED0', 'F08CA4 AE3C66 FFF8F4 6ABCC4 F8CC70', 'E6E4DC 8A8C94 FFFFFC 9C8CC0 C4CCD0'],
};

/** For her second and third costume: the woman whose cut it takes, which may be she herself. */
const LENT: Readonly<Record<number, readonly [number, number]>> = {
  30001: [30024, 30023],
  30002: [30023, 30012],
  30003: [30020, 30013],
  30004: [30022, 30009],
  30005: [30025, 30028],
  30006: [30011, 30020],
  30007: [30008, 30017],
  30008: [30017, 30007],
  30009: [30004, 30010],
  30010: [30025, 30013],
  30011: [30022, 30006],
  30012: [30012, 30017],
  30013: [30018, 30021],
  30014: [30026, 30003],
  30015: [30012, 30027],
  30016: [30008, 30007],
  30017: [30008, 30016],
  30018: [30005, 30004],
  30019: [30010, 30006],
  30020: [30019, 30003],
  30021: [30013, 30001],
  30022: [30025, 30005],
  30023: [30002, 30015],
  30024: [30001, 30019],
  30025: [30010, 30022],
  30026: [30014, 30028],
  30027: [30015, 30004],
  30028: [30011, 30013],
};

/** Outline, eyes, brows, lips, nose; frame, pile and fall of the hair. */
const HEADS: Readonly<Record<number, string>> = {
  30001: 'long willow level thin high swept topknot none',
  30002: 'strong hawk wing smile high centre none braids',
  30003: 'egg soft far petal fine side none loose',
  30004: 'heart fox level sly fine wings crest none',
  30005: 'heart bright wing smile small wisps tuft tied',
  30006: 'long sleepy far petal fine centre ribbon long',
  30007: 'seed bright sword smile fine swept ribbon pony',
  30008: 'round bright arch smile small fringe buns braids',
  30009: 'seed fox arch sly high side none braid',
  30010: 'moon peach arch full fine centre crest none',
  30011: 'round sleepy moth cherry small side fallen loose',
  30012: 'seed hawk sword firm high swept none pony',
  30013: 'egg soft willow petal fine centre none none',
  30014: 'seed peach willow petal fine wisps none loose',
  30015: 'strong almond sword firm fine swept topknot pony',
  30016: 'heart peach wing full high centre ring braid',
  30017: 'heart almond willow smile small wisps none braids',
  30018: 'moon soft arch smile small fringe buns none',
  30019: 'long willow far thin fine hime none long',
  30020: 'egg almond worry petal fine side ribbon tied',
  30021: 'egg soft worry cherry fine centre none tied',
  30022: 'moon phoenix arch cherry fine wings cloud none',
  30023: 'seed hawk level thin fine wisps none short',
  30024: 'long willow level firm fine hime none long',
  30025: 'long phoenix far petal high wings crest long',
  30026: 'round bright arch smile small fringe loops none',
  30027: 'seed fox sword thin fine side none pony',
  30028: 'egg phoenix wing cherry fine opera crest long',
};

/**
 * What may differ from the usual colouring. A field left out takes the default that compose gives
 * it.
 */
interface Looks {
  readonly skin?: string;
  readonly iris?: string;
  readonly shade?: string;
  readonly rouge?: string;
  readonly marks?: readonly Mark[];
}
/**
 * Even a woman with nothing special needs a row, if only an empty one, because compose takes the
 * fields straight out of it.
 */
const LOOKS: Readonly<Record<number, Looks>> = {
  30001: { iris: '#3E3A4A' },
  30002: { skin: '#F4D2A6', iris: '#6A4418' },
  30003: { skin: '#FBE7CC', iris: '#2E5A7A', marks: ['drop #3C8FC0'] },
  30004: { marks: ['dot #D22E2A', 'mole'] },
  30005: { iris: '#7A4218', marks: ['freckles'] },
  30006: { iris: '#4A5A3A' },
  30007: { skin: '#FBE3C2', iris: '#5A3A1A', marks: ['flame #D8402A'] },
  30008: { skin: '#FDE9CE', rouge: '#C42A26' },
  30009: { skin: '#EFC794', iris: '#3E6A3A', marks: ['dot #1F8C86'] },
  30010: { shade: '#D84A6E', rouge: '#A91B2E', marks: ['lotus #1C8EC0', 'mole'] },
  30011: { shade: '#F0708A', marks: ['crab #D8382E'] },
  30012: { skin: '#FCE6C8', marks: ['flame #D8402A'] },
  30013: { iris: '#5A4A1A', shade: '#EE8A6A' },
  30014: { skin: '#F6EFE6', iris: '#1E8A8A', shade: '#A88AE0', rouge: '#C4405C', marks: ['drop #3CB0B0', 'scales'] },
  30015: { skin: '#EDBE8C', iris: '#8A4A18', marks: ['soot'] },
  30016: { skin: '#EDC090', iris: '#4A6A2A', shade: '#3E8A9A', marks: ['moon #F2A82A'] },
  30017: { skin: '#FDE8CE', iris: '#3E5A2A', marks: ['lotus #EE6E8C'] },
  30018: { skin: '#FDEBD2', shade: '#F2907A', marks: ['flour'] },
  30019: { skin: '#F5EBEA', iris: '#6A5AC0', shade: '#8A7AD8', rouge: '#9C2D4E', marks: ['moon #7A6AD0'] },
  30020: { iris: '#3A4A5A', shade: '#EC8478', marks: ['drop #4A8AB0', 'tear'] },
  30021: { iris: '#4A3A1A', marks: ['dot #E9A82E'] },
  30022: { shade: '#E8507A', rouge: '#B31B33', marks: ['peony #E4688E'] },
  30023: { skin: '#F8ECE0', iris: '#6A8AA8', shade: '#C87A7A', rouge: '#9C3233' },
  30024: { iris: '#A8682A', shade: '#C8623A', rouge: '#90251F', marks: ['mole'] },
  30025: { marks: ['mum #C8402E'] },
  30026: { shade: '#F2703A', marks: ['coin #C98A2E'] },
  30027: { skin: '#F8EADA', iris: '#A8342A', shade: '#B8343A', rouge: '#901B26', marks: ['tear'] },
  30028: { skin: '#FFF6EC', shade: '#F0486A', rouge: '#BD1B2D' },
};

/** Waist; beads at ear and pin; near and far hand. */
const TRIFLES: Readonly<Record<number, string>> = {
  30001: 'belt D8402A CFE6DA hold fist',
  30002: 'belt 3F9EA6 C8382A fist open',
  30003: 'cords FFFBEF F3C4A4 fist fist',
  30004: 'cords D8402A CFE6DA fist fist',
  30005: 'wide 1F9A90 FFE08A hold open',
  30006: 'sash CFE6DA 587C9E hold hold',
  30007: 'wide D8402A CFE6DA fist fist',
  30008: 'wide F6B03C 2F9A66 fist fist',
  30009: 'coins FFD45A B84E2C fist orchid',
  30010: 'bow 1E9ACB D8402A hold orchid',
  30011: 'bow FF9AB0 D8382E orchid fist',
  30012: 'belt EBB440 D8402A fist open',
  30013: 'cords 8FB05A CFE6DA open orchid',
  30014: 'coins FFFDF6 C79CE2 orchid open',
  30015: 'belt E08A2E 7E8288 fist fist',
  30016: 'coins FFD45A 1F8C98 orchid orchid',
  30017: 'bow EE6E8C 5EAE6E fist fist',
  30018: 'bow 9CC45E EE8E48 open open',
  30019: 'wide EBD58A 8E86D8 open open',
  30020: 'sash BFE0CC 4A8AB0 fist open',
  30021: 'cords E9B83A 5E9A58 fist hold',
  30022: 'bow F0B24E E4688E hold fist',
  30023: 'belt A4C2D8 D8402A fist open',
  30024: 'belt E0AA3E C8501E fist fist',
  30025: 'wide FFE08A D8402A hold fist',
  30026: 'bow FFFDF6 F6622C fist open',
  30027: 'wide C4262C C9D2D8 fist fist',
  30028: 'wide FFFDF6 EC7A9C orchid orchid',
};

/** Lean, head; near arm; far arm; skirt; what she holds, near and far; then near and far leg, where they show. */
const STANCES: Readonly<Record<number, readonly number[]>> = {
  30001: [-2, 4, 8, 116, 44, 52, -2, 24, 0],
  30002: [-4, 3, -46, 106, 58, 50, 2, 0, 0, -10, 0, 14, -4],
  30003: [-3, -9, -112, 232, 26, 28, -2, 0, 0],
  30004: [-5, 8, 14, 112, 12, 62, -4, 24, 0],
  30005: [-4, 6, 18, 102, 56, 60, -3, 6, 0],
  30006: [-5, 6, 62, 114, 56, 118, -4, 0, 0],
  30007: [-3, -4, -64, -22, 88, 24, 0, -60, 70, -8, 4, 20, -14],
  30008: [-5, -6, -38, 150, 104, 40, 0, -34, 26, -12, 0, 18, -8],
  30009: [-4, 8, 14, 78, 50, 88, -3, 0, 0],
  30010: [-5, 9, 12, 130, 16, 34, -4, 16, 0],
  30011: [-7, 13, 16, 134, 44, 30, -6, 0, 0],
  30012: [-3, -2, 30, 62, -14, 30, 2, 5, 0, -14, 0, 16, -6],
  30013: [3, 7, 24, 76, 40, 72, 1, 0, 0],
  30014: [-5, 6, 50, 74, 70, -10, -5, 0, 0],
  30015: [-4, -2, -44, 104, 60, 58, 0, 0, 24, -12, 0, 14, -2],
  30016: [-7, 10, -60, -58, 128, 34, 3, 0, 0, -4, 0, 58, -96],
  30017: [-5, -6, 14, 122, 34, 66, 3, -10, 16, -4, 0, 16, -22],
  30018: [-4, 7, 22, 76, 10, 78, -2, 1, 0],
  30019: [-4, 5, 28, 76, 32, 76, -4, 0, 0],
  30020: [-4, 6, 10, 128, 44, 46, -3, -13, 0],
  30021: [-3, 9, 10, 72, 44, 84, -3, 0, 8],
  30022: [-5, 8, 12, 118, 54, 40, -4, 26, 8],
  30023: [1, 1, 36, 50, 8, 24, 0, 6, 0, -8, 0, 12, -4],
  30024: [-3, 4, 22, 66, 34, 34, -3, 4, 0],
  30025: [1, 10, 10, 114, 42, 58, -2, 30, 0],
  30026: [-5, -8, 28, 84, 62, 62, -4, 14, 0],
  30027: [6, -4, -26, 70, 78, 60, -4, 62, 0, -20, -4, 24, -12],
  30028: [-6, 8, -18, 56, 118, 10, -3, 0, 0],
};

/** What shows under a short skirt, and how short it is. */
const LEGS: Readonly<Record<number, readonly [Legs, number]>> = {
  30007: ['stilts', 112],
  30016: ['trousers', 80],
  30017: ['stockings', 130],
};

/**
 * Whole-number keys come out in ascending order, so index 0 is 30001 and index 27 is 30028.
 * Unknown ids pick their lenders by index and by the length of this list, so a new row in CUTS
 * also changes the looks of women who have no row of their own.
 */
export const WOMEN = Object.keys(CUTS).map(Number);

/**
 * Splits a row at single spaces and merely asserts the type. Nothing is checked at run time: a
 * doubled space yields an empty word and shifts the rest by one place, and a misspelt word goes on
 * as it is.
 */
const words = <T extends readonly unknown[]>(text: string) => text.split(' ') as unknown as T;

/** On dark silk the lamp shines through in a colour of its own. */
const THREADS: Readonly<Record<string, string>> = { '35303F': '#FFB45A', '3B4396': '#FFF2B8' };

/**
 * Joins the cut of one woman with a row of silks, which the caller chooses separately. The cut
 * must be an id found in CUTS.
 */
function dressOf(cut: number, silks: string): Dress {
  const [collar, sleeve, skirt, over, neck, motif] = words<[Collar, Sleeve, Skirt, Over, Neck, Motif]>(CUTS[cut]);
  // Looked up by the bare digits before any # is added, and in capitals as the tables write them.
  // '35303F' finds #FFB45A; a main colour without an entry gets the common thread.
  const thread = THREADS[silks.slice(0, 6)] ?? '#FFF4D6';
  // Five colours leave the last two names undefined, so the skirt takes main and deep. A row that
  // gives the skirt its own colours must give both, or deep would be paired with a main it was not
  // listed with.
  const [main, deep, pale, trim, second, own = main, ownDeep = deep] = silks.split(' ').map((colour) => `#${colour}`);
  return {
    silks: { main, deep, pale, trim, second, skirt: own, skirtDeep: ownDeep, thread },
    collar,
    sleeve,
    skirt,
    over,
    neck,
    motif,
  };
}

/**
 * Finished women by the id asked for. Nothing is ever removed, and later callers get the very same
 * object, so it must not be changed.
 */
const known = new Map<number, Woman>();

/** All that makes up a woman's looks. If no table knows her id, three other women lend face, body and dress. */
export function womanOf(id: number): Woman {
  // An unknown id is kept under itself, not under its lender, so two ids that borrow the same body
  // still have separate entries.
  const woman = known.get(id) ?? compose(id);
  known.set(id, woman);
  return woman;
}

/**
 * Expects a whole number. A fraction without a row of its own would give an index that WOMEN does
 * not have, and reading the tables would then throw.
 */
function compose(id: number): Woman {
  // A known woman lends to herself at every step. For others the id times the step, wrapped round
  // the list, picks the lender; Math.abs keeps negative ids from giving a negative index.
  const lender = (step: number) => (CUTS[id] ? id : WOMEN[Math.abs(id * step) % WOMEN.length]);
  // Different steps spread the three choices: id 5 gives indexes 5, 25 and 55 % 28 = 27, so body
  // 30006, face 30026 and dress 30028. They may still coincide, as for id 0, where 30001 lends
  // everything. Neither 5 nor 11 shares a factor with 28, so each woman can be reached as a lender
  // of face and of dress.
  const [body, face, dress] = [lender(1), lender(5), lender(11)];
  // Takes the first five words of the row and ignores the three about hair.
  const [outline, eyes, brows, lips, nose] = words<[Outline, Eyes, Brows, Lips, Nose]>(HEADS[face]);
  // Hair goes with the body, so its three words are cut from the body's row. Id 5 has the face of
  // 30026 under the hair of 30006, 'centre ribbon long'.
  const [frame, pile, fall] = words<[Frame, Pile, Fall]>(HEADS[body].split(' ').slice(5).join(' '));
  const [waist, ear, pin, near, far] = words<[Waist, string, string, Hand, Hand]>(TRIFLES[body]);
  // These defaults apply field by field, so a row that names only an iris keeps the usual skin,
  // shade and rouge.
  const { skin = '#FDF0DC', iris = '#5A2C1A', shade = '#E8604E', rouge = '#B52226', marks = [] } = LOOKS[face];
  // A stance has nine numbers, or thirteen if it sets the legs too. Defaults replace only what is
  // absent, so a written 0 stays 0: 30002 has a thigh of 0, not -5.
  const [lean, head, upper, fore, farUpper, farFore, sway, held, farHeld, thigh = -5, shin = 0, farThigh = 10, farShin = -4] =
    STANCES[body];
  // The number is the skirt length that goes with these legs; 124 serves those without a row.
  const [legs, knee] = LEGS[body] ?? ['boots', 124];
  // Who stands on stilts or on one leg keeps to short skirts.
  const agile = legs === 'stilts' || legs === 'trousers';
  // Builds one of the three costumes: 0 is the dress lender's own cut, 1 and 2 are the cuts LENT
  // names for her. Two adjustments follow, one for the sleeve and one for the skirt.
  const wear = (i: 0 | 1 | 2): Dress => {
    // Only the cut is borrowed; the silks stay in the dress lender's own row. The second costume
    // of 30001 has the cut of 30024 in the second silks of 30001. Where LENT names the woman
    // herself, as for 30012, her own cut returns in other colours.
    const lent = dressOf([dress, ...LENT[dress]][i], SILKS[dress][i]);
    // Only the actress wears long water sleeves. Others who borrow her cut get bell sleeves.
    const worn: Dress = i > 0 && lent.sleeve === 'water' ? { ...lent, sleeve: 'bell' } : lent;
    // Depends on the body's legs, not on who lends the dress. Id 6 has the body of 30007, on
    // stilts, and the dress of 30011, so that trailing skirt becomes 'knee' and its coat is
    // dropped. Other things worn over the skirt stay.
    return agile ? { ...worn, skirt: 'knee', over: worn.over === 'coat' ? 'none' : worn.over } : worn;
  };
  // All three costumes are built here at once, so a cached woman needs no table again.
  return {
    id: body,
    key: id,
    outline,
    eyes,
    brows,
    lips,
    nose,
    skin,
    iris,
    shade,
    rouge,
    marks,
    frame,
    pile,
    fall,
    hair: body === 30014 ? 'teal' : body === 30019 ? 'violet' : 'black',
    beads: [`#${ear}`, `#${pin}`],
    waist,
    hands: [near, far],
    lean,
    head,
    arm: [upper, fore],
    farArm: [farUpper, farFore],
    sway,
    held: [held, farHeld],
    leg: [thigh, shin],
    farLeg: [farThigh, farShin],
    legs,
    knee,
    wardrobe: [wear(0), wear(1), wear(2)],
  };
}
