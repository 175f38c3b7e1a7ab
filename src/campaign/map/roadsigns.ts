import { characterfullbody } from '../../common/characterfullbody';
import type { RowObject } from '../../data/config/rows';
import type { TravelEvent } from '../../data/datamanager';
import { call, Node, type Point, sequence } from '../../engine';
import * as proto from '../../proto';
import { loadPrefab } from '../../resources';
import { simpleani } from '../../shell/widgets/simpleani';
import type { pveqiyuctrl } from '../travel/pveqiyuctrl';
import { concern } from './concern';

/** How something met on the way is announced: the piece and its clip, and the number of its name. */
type Prelude = readonly [piece: string, clip: string, name?: number];
const named = (name: number, clip = name): Prelude => ['qiyu_01', `qiyu_0${clip}`, name];
const preludes: Readonly<Record<number, Prelude>> = {
  [proto.TRAVEL_GRID_RAND_AWARD]: ['qiyu_04', 'qiyu2_04'],
  [proto.TRAVEL_GRID_BRAVE]: named(1),
  [proto.TRAVEL_GRID_KNIFE_LIGHT]: named(1),
  [proto.TRAVEL_GRID_ACROSS_BEAUTY]: named(2),
  [proto.TRAVEL_GRID_RAND_BOX]: named(3),
  [proto.TRAVEL_GRID_BET_YOUR_LIFE]: named(4),
  [proto.TRAVEL_GRID_POISON]: named(5),
  [proto.TRAVEL_GRID_PIERCING_EYE]: named(6),
  [proto.TRAVEL_GRID_NEW_PIERCING_EYE]: named(6),
  [proto.TRAVEL_GRID_BOUNTY_HUNTER]: named(7, 1),
  [proto.TRAVEL_GRID_MYSTERY_BOX]: ['qiyu_02', 'baozang'],
  [proto.TRAVEL_GRID_NORMAL_GEN]: ['qiyu_02', 'mixin'],
  [proto.TRAVEL_GRID_BOSS]: ['qiyu_02', 'boss'],
};

/** Over the avatar's head, and who gets them. */
const marks = {
  tanhao: {
    y: 136,
    kinds: [proto.TRAVEL_GRID_RAND_BOX, proto.TRAVEL_GRID_BRAVE, proto.TRAVEL_GRID_RAND_AWARD, proto.TRAVEL_GRID_MYSTERY_BOX],
  },
  love_1: { y: 142, kinds: [proto.TRAVEL_GRID_ACROSS_BEAUTY] },
} as const;
const MARKER_SCALE = 0.5;
/** Whatever is met stands beside the avatar, nearer to the player: before a city, it leaves the board with its name free. */
const BESIDE = { x: 70, y: -88 };
const SMALL = 0.32;
/** Over the head of a beauty, in units of her figure. */
const HEART = { y: 350, scale: 2.6 };

/** What a traveller sees of an event: a board that announces it, a sign over his head, and whatever stands beside him. */
export class roadsigns extends concern {
  /** Where it takes place: right beside the avatar. */
  private point: Point = { x: 0, y: 0 };
  /** Boards, marks and fights are made once and shown again. */
  private readonly pieces = new Map<string, Node>();

  /** A board over the map, until it has gone. */
  async announce(kind: number): Promise<void> {
    const [path, clip, name] = preludes[kind] ?? [];
    const board = path && (await this.piece(path));
    if (!board || !clip) return;
    if (!board.parent) this.scene.node.addChild(board, 100);
    board.active = true;
    if (name) board.getComponent<pveqiyuctrl>('pveqiyuctrl')!.setData(name);
    const shown = board.getComponent(simpleani)!.createTimeAnimation(clip, true);
    await new Promise<void>((done) =>
      this.scene.node.runAction(
        sequence(
          shown,
          call(() => done()),
        ),
      ),
    );
  }
  /** Null when it got lost on the way: nobody waits for a decoration. */
  private async piece(name: string): Promise<Node | null> {
    if (!this.pieces.has(name)) {
      const build = await loadPrefab(`prefabs/guaji_1/${name}`, 1).catch(() => null);
      if (build && this.isValid && !this.pieces.has(name)) this.pieces.set(name, build());
    }
    return this.pieces.get(name) ?? null;
  }
  override onDestroy(): void {
    for (const piece of this.pieces.values()) piece.destroy();
    this.pieces.clear();
  }

  /** A sign over the avatar's head, and whatever he has seen beside him. */
  show({ x, y }: Point, event: TravelEvent, row: RowObject): void {
    this.point = { x, y };
    this.mark(event.iactualtype);
    this.place(event, row);
  }
  private mark(kind: number): void {
    for (const [name, { y, kinds }] of Object.entries(marks)) {
      if (!(kinds as readonly number[]).includes(kind)) continue;
      void this.piece(name).then((sign) => {
        if (!sign || this.scene.canTravelMove) return;
        if (!sign.parent) this.scene.player.node.addChild(sign);
        sign.setPosition(0, y).active = true;
      });
    }
  }
  private hideEventAni(name: keyof typeof marks): void {
    const sign = this.pieces.get(name);
    if (sign) sign.active = false;
  }
  /** Puts something on the map where the event takes place. */
  putBeside(thing: Node, order = 45): void {
    const { x, y } = this.point;
    thing.removeFromParent();
    this.scene.land.node.addChild(thing.setPosition(x + BESIDE.x, y + BESIDE.y), order);
  }
  private place(event: TravelEvent, row: RowObject): void {
    const { boxes } = this.scene;
    const { iactualtype: kind } = event;
    if (kind === proto.TRAVEL_GRID_RAND_BOX) void boxes.makeTreasureBox(event);
    else if (kind === proto.TRAVEL_GRID_MYSTERY_BOX) void boxes.makeMesteryBoxAni(event);
    else if (kind === proto.TRAVEL_GRID_BRAVE) void this.makePveFightAni();
    else if (kind === proto.TRAVEL_GRID_ACROSS_BEAUTY) this.makeTravelBeauty(Number(row.id));
  }
  private makeTraveller(): Node {
    const traveller = new Node('traveller').with(characterfullbody);
    traveller.scale = SMALL;
    this.pieces.set('traveller', traveller);
    const wear = (build: () => Node) => {
      if (!traveller.isValid) return;
      const heart = build().setPosition(0, HEART.y);
      heart.scale = HEART.scale;
      traveller.addChild(heart, 1);
    };
    loadPrefab('prefabs/guaji_1/love_1', 1).then(wear, () => {});
    return traveller;
  }
  private makeTravelBeauty(id: number): void {
    const traveller = this.pieces.get('traveller') ?? this.makeTraveller();
    this.putBeside(traveller);
    traveller.getComponent(characterfullbody)!.setCharacterID(id, traveller);
  }
  private async makePveFightAni(): Promise<void> {
    const fight = await this.piece('dajia');
    if (!fight || this.scene.canTravelMove) return;
    fight.scale = MARKER_SCALE;
    this.putBeside(fight);
  }
  /** Marks, fights and travellers leave the map. */
  clearMarks(): void {
    this.hideEventAni('tanhao');
    this.hideEventAni('love_1');
    for (const name of ['dajia', 'traveller']) this.pieces.get(name)?.removeFromParent();
  }
}
