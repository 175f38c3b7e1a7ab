/*
 * Runs a sliding puzzle and the choice among the chests behind it. show resets everything and lays
 * the pieces out shifted by one place; swipes then move them until each lies in its own cell.
 * Solving it lights the stage and brings the chests, of which one can be opened at a time. What
 * the event holds for that chest decides whether it is filled again, sold or passed on to an
 * appraiser. Requests go through the father, and the panel itself keeps only the event it was
 * opened with.
 */
import { type PuzzleSize, SHAPES } from '../../art/games/puzzle';
import { setPanelTitle } from '../../common/panelframe';
import { getMysteryboxRightPos, getTips, getTravelRandGrid } from '../../data/configdata';
import { Direction } from '../../data/constants';
import { getTravelGridEvent, type TravelEvent } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import {
  type ClipPlayer,
  call,
  fadeIn,
  fadeOut,
  moveTo,
  type Node,
  type Particles,
  type Sprite,
  scaleTo,
  sequence,
  type TouchEvent,
} from '../../engine';
import {
  TRAVEL_GRID_EVENT_MYSTERY_BOX_NULL_SALE_DISPOSE,
  TRAVEL_GRID_EVENT_MYSTERY_BOX_RAND_AGAIN_DISPOSE,
  TRAVEL_GRID_EVENT_NO_DISPOSE,
  TRAVEL_GRID_MYSTERY_BOX_EMPTY,
  TRAVEL_GRID_MYSTERY_BOX_NULL,
  TRAVEL_GRID_MYSTERY_BOX_REFEREE,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { postEffect } from '../../shell/music';
import { getDirection, pSub } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';

/** Middles of the cells, from the left and from below. */
export const CELLS: Readonly<Record<PuzzleSize, { readonly x: readonly number[]; readonly y: readonly number[] }>> = {
  2: { x: [-67, 61], y: [-78, 62] },
  3: { x: [-101, -2, 90], y: [-89, -1, 87] },
  4: { x: [-105, -35, 35, 105], y: [-97.5, -32.5, 32.5, 97.5] },
};
const ways: Readonly<Record<number, readonly [x: number, y: number]>> = {
  [Direction.Up]: [0, 1],
  [Direction.Down]: [0, -1],
  [Direction.Left]: [-1, 0],
  [Direction.Right]: [1, 0],
};
const SWIPE = 10;
const SLIDE = 0.25;
const LIGHT = 0.3;
/** A chest opens before one sees what is in it. */
const OPENING = 0.5;
/** A refusal brings no word here: after a while the chests can be tried again. */
const PATIENCE = 2;

/**
 * Column and row from 0 to size - 1, counted from the left and from below.
 */
interface Cell {
  readonly x: number;
  readonly y: number;
}
/**
 * now changes when a slide begins and not when it ends, so it tells where a piece is going.
 */
interface Piece {
  readonly sprite: Sprite;
  right: Cell;
  now: Cell;
}
/**
 * With a father who lacks this method nothing is sent, and done is never called.
 */
interface Keeper extends PanelOwner {
  reqTravelGridEvent?(index: number, type: number, done?: () => void): void;
}
const isSame = (a: Cell, b: Cell): boolean => a.x === b.x && a.y === b.y;

/** A picture in pieces, which are pushed back to their places; behind it wait four chests, of which one may be opened. */
export class minigame_mysterybox extends panelbase<Keeper> {
  /** Pieces along a side. */
  size: PuzzleSize = 2;
  allPieces!: Sprite[];
  /** The solved picture in small, and the beds of its pieces in the tray. */
  preview!: Sprite[];
  beds!: Node[];
  nodeBoxSelect!: Node;
  nodeBoxs!: ClipPlayer[];
  nodeLight!: Node;
  sparks!: Particles;

  /**
   * A lock more than a state: it also holds before the chests have come and while an opened one is
   * being dealt with.
   */
  chestIsOpen = true;
  needShowAppraiser = false;
  private event: TravelEvent | null = null;
  private pieces: Piece[] = [];
  /**
   * How many pieces are on their way; two during an exchange. Moves are refused until it is back
   * at 0.
   */
  private sliding = 0;
  private isSolved = false;

  override onLoad(): void {
    super.onLoad();
    for (const [i, { node }] of this.allPieces.entries()) {
      const lift = () => this.lift(node, true);
      const drop = (event: TouchEvent) => {
        event.stopPropagation();
        this.lift(node, false);
        // The piece is looked up when the finger lifts, because layOut makes new ones each time
        // the panel is shown.
        if (!event.isTap) this.push(this.pieces[i], getDirection(pSub(event.point, event.begin), SWIPE));
      };
      node.listen('touchstart', lift);
      node.listen('touchend', drop);
      node.listen('touchcancel', drop);
    }
    // Touches beside the chests must not reach the panel behind them.
    this.nodeBoxSelect.listen('touchend', (event: TouchEvent) => event.stopPropagation());
    for (const [i, { node }] of this.nodeBoxs.entries()) {
      node.name = String(i);
      node.listen('touchend', (event: TouchEvent) => {
        event.stopPropagation();
        this.openChest(i);
      });
    }
  }
  override show(father: PanelOwner | null, event: TravelEvent | null = null): void {
    super.show(father);
    this.event = event;
    this.needShowAppraiser = false;
    this.isSolved = false;
    this.sliding = 0;
    this.nodeBoxSelect.active = false;
    this.nodeLight.opacity = 0;
    this.nodeLight.stopAllActions();
    const row = event && getTravelRandGrid(event.irandtype, event.irandidx);
    if (row?.title) setPanelTitle(this.node, row.title);
    this.layOut(Number(row?.part) || 1);
  }
  /** Asked when one of the puzzles has closed; each answer is given once. */
  isNeedShowAppraiserSelect(): boolean {
    const needs = this.needShowAppraiser;
    this.needShowAppraiser = false;
    return needs;
  }

  // ---- the picture

  private shapeOf(set: number): string {
    const rows = getMysteryboxRightPos(this.size);
    // At size 2 the set makes no difference to the shape and the last row serves. A set without a
    // row falls back to the first shape of that size.
    const row = this.size === 2 ? rows.at(-1) : rows.find(({ id }) => Number(id) === set);
    return row?.rightpos || SHAPES[`${this.size}_1`];
  }
  private layOut(set: number): void {
    const { size } = this;
    // Marks run from the upper left, row by row, while cells count from below. At size 3 mark 5
    // gives x = 2 and y = 3 - 1 - 1 = 1, the right end of the middle row. A 0 is a hole without a
    // piece, so there must be at least as many other marks as pieces.
    const cells = [...this.shapeOf(set)].flatMap((mark, i): Cell[] =>
      mark === '0' ? [] : [{ x: i % size, y: size - 1 - Math.floor(i / size) }],
    );
    this.pieces = this.allPieces.map((sprite, i) => ({ sprite, right: cells[i], now: cells[i] }));
    for (const [i, { right }] of this.pieces.entries()) {
      this.place(this.preview[i].node, right);
      this.place(this.beds[i], right);
    }
    resmanager.getAtlasCacheAsyn('mysteryboxpiece', 0, (atlas) => {
      // The atlas may arrive after the panel has been destroyed.
      if (!this.isValid) return;
      for (const [i, sprite] of this.allPieces.entries())
        sprite.picture = this.preview[i].picture = atlas.getSpriteFrame(`type${size}_${set}_${i + 1}`);
    });
    // At first each piece lies where the next one belongs.
    for (const [i, piece] of this.pieces.entries()) {
      // The last piece takes the cell of the first. As all cells differ, no two pieces share one
      // and none starts at home.
      piece.now = this.pieces[(i + 1) % this.pieces.length].right;
      // A slide stopped here never reports its arrival, which fits the count that show has just
      // set to 0.
      piece.sprite.node.stopAllActions();
      piece.sprite.node.scale = 1;
      this.place(piece.sprite.node, piece.now);
    }
  }
  private place(node: Node, { x, y }: Cell): void {
    const cells = CELLS[this.size];
    node.setPosition(cells.x[x], cells.y[y]);
  }

  private lift(node: Node, held: boolean): void {
    if (!this.sliding && !this.isSolved) node.runAction(scaleTo(0.08, held ? 1.06 : 1));
  }
  private push(piece: Piece, direction: number): void {
    const [x, y] = ways[direction] ?? [0, 0];
    if (this.isSolved || this.sliding || (!x && !y)) return;
    const target = { x: piece.now.x + x, y: piece.now.y + y };
    const isInside = Math.min(target.x, target.y) >= 0 && Math.max(target.x, target.y) < this.size;
    const neighbour = this.pieces.find(({ now }) => isSame(now, target));
    // Only where no cell is empty do two pieces change places.
    if (!isInside || (neighbour && this.size !== 2)) return postEffect(GXMusic.ERR_MSG);
    // The neighbour goes first, while piece.now is still the cell being left. After the other
    // slide it would be the target, and the neighbour would stay where it is.
    if (neighbour) this.slide(neighbour, piece.now);
    this.slide(piece, target);
    postEffect(GXMusic.CLICK_WINDOWS);
  }
  private slide(piece: Piece, target: Cell): void {
    piece.now = target;
    this.sliding++;
    const cells = CELLS[this.size];
    const arrived = call(() => {
      this.sliding--;
      // Runs for each arrival, so twice in an exchange. Both cells are already set at the first,
      // and isSolved turns the second away.
      this.test();
    });
    piece.sprite.node.runAction(sequence(moveTo(SLIDE, cells.x[target.x], cells.y[target.y], 'quadOut'), arrived));
  }
  private test(): void {
    if (this.isSolved || !this.pieces.every(({ now, right }) => isSame(now, right))) return;
    this.isSolved = true;
    this.sparks.play();
    postEffect(GXMusic.Achieve);
    this.scheduleOnce(() => this.reveal(), SLIDE);
  }

  // ---- the chests

  /** Out of a great light come four chests. */
  private reveal(): void {
    // An unlock still waiting from the last question would free the chests before the light has
    // brought them.
    this.unschedule(this.unlock);
    const { nodeLight: light } = this;
    light.stopAllActions();
    this.nodeBoxSelect.active = false;
    this.chestIsOpen = true;
    light.opacity = 0;
    // The chests appear while the light is at its brightest, which hides the change.
    const arrive = call(() => {
      this.nodeBoxSelect.active = true;
      this.unlock();
    });
    light.runAction(sequence(fadeIn(LIGHT), arrive, fadeOut(LIGHT)));
  }
  /**
   * Kept as one function in a field, since unschedule has to be given the same one that was
   * scheduled.
   */
  private readonly unlock = (): void => {
    this.chestIsOpen = false;
    for (const chest of this.nodeBoxs) chest.play('waiting');
  };
  private openChest(index: number): void {
    if (this.chestIsOpen) return;
    this.chestIsOpen = true;
    this.needShowAppraiser = false;
    this.nodeBoxs[index].play('opening');
    postEffect(GXMusic.Addhp);
    // The event as it is now: it may have been filled again, and others may have been met since.
    this.scheduleOnce(() => this.find(getTravelGridEvent(this.event?.idx ?? -1)?.vmysterybox[index]), OPENING);
  }
  /**
   * Content is undefined when the event is gone or has no such chest; that ends in the last
   * branch, like any unknown value.
   */
  private find(content: number | undefined): void {
    if (content === TRAVEL_GRID_MYSTERY_BOX_EMPTY)
      this.askAbout('chestemptytryagen', TRAVEL_GRID_EVENT_MYSTERY_BOX_RAND_AGAIN_DISPOSE, () => this.reveal());
    else if (content === TRAVEL_GRID_MYSTERY_BOX_NULL)
      this.askAbout('chestemptysaleit', TRAVEL_GRID_EVENT_MYSTERY_BOX_NULL_SALE_DISPOSE, () => this.hide(true));
    else if (content === TRAVEL_GRID_MYSTERY_BOX_REFEREE) {
      // Set before hiding, since it is asked for once the panel has closed.
      this.needShowAppraiser = true;
      this.hide(true);
    } else {
      this.giveUp();
      showToast('错误，宝箱数据不存在');
    }
  }
  /** An empty chest can be put to some use, or left; without an answer the others still wait. */
  private askAbout(tip: string, type: number, done: () => void): void {
    // Tells a question closed after its ok from one closed without an answer. Only the latter
    // frees the chests at once; after an ok they wait for the answer or for PATIENCE to run out.
    let isTaken = false;
    const onOk = () => {
      isTaken = true;
      this.settle(type, done);
      this.scheduleOnce(this.unlock, PATIENCE);
    };
    void commpanelmanager.showOkCancelPanel(this.father, getTips(tip), onOk, {
      cancelText: getTips('letitgo'),
      onClose: (declined) => {
        if (declined) this.giveUp();
        else if (!isTaken) this.unlock();
      },
    });
  }

  // ---- the end

  private settle(type: number, done?: () => void): void {
    if (this.event) this.father?.reqTravelGridEvent?.(this.event.idx, type, done);
  }
  /**
   * Doesn't wait for an answer: the request goes out and the panel closes straight away.
   */
  private giveUp(): void {
    this.settle(TRAVEL_GRID_EVENT_NO_DISPOSE);
    this.hide(true);
  }
  protected override readonly taps: Taps = {
    // Sends nothing, so the event goes on waiting. The other button gives it up, and therefore
    // asks first.
    backbtn: () => this.hide(true),
    button_Drop: () => void commpanelmanager.showOkCancelPanel(this.father, getTips('pveeventexittip'), () => this.giveUp()),
  };
}
