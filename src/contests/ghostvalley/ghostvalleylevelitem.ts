import { getMonsterCF, getTips } from '../../data/configdata';
import { GHOST_VALLEY_MODE, petType } from '../../data/constants';
import { getCurrentLv, getPetCharacter } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import type { pet } from '../../generals/pet';
import type { Prefab } from '../../shell/resmanager';
import type { Layer } from './towers';

const { CURRENT, LOCK, CLOUD } = GHOST_VALLEY_MODE;
const GUARDIAN = '1';
const ROOF = 42;

export interface LayerEntry extends Layer {
  /** One of `ATT_TYPE`. */
  readonly kind: number;
  readonly open: (layer: Layer) => void;
}

/** What an ordinary storey and one with a guardian have each of their own. */
interface StoreyParts {
  readonly node: Node;
  /** Holds the light that comes out of the gate. */
  readonly light: Node;
  readonly lock: Node;
  readonly lblUnlockLv: Label;
}

type Place = readonly [x: number, y: number];
/** Locks by kind of tower, on ordinary storeys and on those with a guardian. */
const locks: readonly (readonly [ordinary: Place, great: Place])[] = [
  [
    [-4, 8],
    [-7, 14],
  ],
  [
    [-133, 30],
    [-24, -1],
  ],
  [
    [-158, 1],
    [-49, -31],
  ],
  [
    [-124, 23],
    [-15, -8],
  ],
];
const lights: readonly (readonly [ordinary: Place, great: Place])[] = [
  [
    [0, 0],
    [0, 0],
  ],
  [
    [-123, 7],
    [-17, -7],
  ],
  [
    [-155, -3],
    [-36, -39],
  ],
  [
    [-130, 16],
    [-21, -10],
  ],
];

/** A storey of the tower: who stands before its gate, whether it is open, and its number; gates change sides from floor to floor. */
export class ghostvalleylevelitem extends Component {
  index = -1;
  nodeBg!: Node;
  sprLevelBg!: Sprite;
  /** The board with the number. */
  nodeBars!: Node;
  nodeMonster!: Node;
  nodeMaskStone!: Sprite;
  nodeMaskFog!: Node;
  nodeCloud!: Node;
  parts!: { readonly ordinary: StoreyParts; readonly great: StoreyParts };
  /** Torches beside the guardians of the valley. */
  fires!: readonly Node[];
  lblLevel!: Label;
  sprfLevelBg!: { getSpriteFrame(kind: number, isGreat: boolean, isDark: boolean): Picture };
  monsterScale = 0.5;
  /** From the side to the middle, where guardians have their board. */
  numNodeBarsOffset = 187;
  cloudPrefab?: Prefab;

  private figure: pet | null = null;
  entry: LayerEntry | null = null;

  updateItem(_index: number, entry: LayerEntry): void {
    this.entry = entry;
    const { row, kind } = entry;
    const layer = Number(row.lvl);
    const isGreat = row.lvl_flag === GUARDIAN;
    const side = layer % 2 ? -1 : 1;
    this.nodeBg.scaleX = side;
    for (const node of [this.nodeBars, this.lblLevel.node]) node.scaleX = -side;
    this.nodeBars.x = isGreat ? -side * this.numNodeBarsOffset : 0;
    // On great floors the bars hang from the roof, above the gate.
    this.nodeBars.y = isGreat ? ROOF : 0;
    this.sprLevelBg.picture = this.sprfLevelBg.getSpriteFrame(kind, isGreat, false);
    this.nodeMaskStone.picture = this.sprfLevelBg.getSpriteFrame(kind, isGreat, true);

    const { ordinary, great } = this.parts;
    ordinary.node.active = !isGreat;
    great.node.active = isGreat;
    const { lock, light, lblUnlockLv } = isGreat ? great : ordinary;
    lock.setPosition(...locks[kind][Number(isGreat)]);
    light.setPosition(...lights[kind][Number(isGreat)]);
    for (const fire of this.fires) fire.active = isGreat && kind === 0;
    // The needed level is shown only to players who haven't reached it.
    lblUnlockLv.node.active = Number(row.open_lv) > getCurrentLv();
    lblUnlockLv.text = row.open_lv + getTips('levelunlock');
    // What is written isn't mirrored with its storey.
    lblUnlockLv.node.scaleX = light.scaleX = side;
    this.lblLevel.text = getTips('floorx', layer);
    this.setMode(entry.mode);
  }

  /** Where it says that one may enter. */
  gate(): Node {
    const { ordinary, great } = this.parts;
    return (great.node.active ? great : ordinary).light;
  }
  setMode(mode: number): void {
    const isAhead = mode === LOCK || mode === CLOUD;
    this.nodeMaskStone.node.active = this.nodeMaskFog.active = isAhead;
    // The current floor stays locked while the player's level is too low for it.
    const isTooEarly = Number(this.entry?.row.open_lv) > getCurrentLv();
    for (const { lock, light } of [this.parts.ordinary, this.parts.great]) {
      lock.active = isAhead || (mode === CURRENT && isTooEarly);
      light.active = mode === CURRENT && !isTooEarly;
    }
    this.nodeCloud.active = mode === CLOUD;
    if (this.nodeCloud.active && !this.nodeCloud.children.length) this.nodeCloud.addChild(this.cloudPrefab!());
    this.nodeMonster.active = mode === CURRENT || mode === LOCK;
    if (this.nodeMonster.active) this.buildMonsterAvater();
  }
  /** The last and strongest of the layer's people looks out for whoever comes. */
  private buildMonsterAvater(): void {
    const general = Number(getMonsterCF(Number(this.entry?.row.monster?.split('|').at(-1)))?.general_id);
    if (!this.figure && general) {
      this.figure = getPetCharacter(general, petType.petBody)?.getComponent<pet>('pet') ?? null;
      if (this.figure) this.nodeMonster.addChild(this.figure.node);
    }
    if (!this.figure) return;
    this.figure.node.active = Boolean(general);
    if (!general) return;
    this.figure.initHero(general);
    this.figure.node.scaleX = -this.monsterScale;
    this.figure.node.scaleY = this.monsterScale;
  }

  onBtnClick(): void {
    if (this.entry?.mode === CURRENT) this.entry.open(this.entry);
  }
}
