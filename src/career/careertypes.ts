import { emblem } from '../art/emblem';
import { getCommConfInt, getTips } from '../data/configdata';
import { getItemSpriteFrame } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { type ClickEvent, Component, type Node } from '../engine';
import { COMMCONF_DAILY_QUEST_OPEN_LV, ITEMID_CAREER_VALUE, TASK_TYPE_DAILY, TASK_TYPE_WEEK } from '../proto';
import { showToast } from '../shell/toasts';
import type { scrollview } from '../shell/widgets/scrollview';
import {
  type AchievementKind,
  achievementKinds,
  achievementsOf,
  areTasksOpen,
  checkTaskRedPoint,
  isDone,
  isDue,
  isGreatKind,
  isOfKind,
} from './achievements';
import { type CareerType, careertypeitem, type TypeLayout } from './careertypeitem';
import { checkClassLvRedPoint } from './classes';

/** What the right side of the career scene shows. */
export const Piece = { classes: 0, daily: 1, honours: 3, weekly: 4 } as const;
/** The two sides of the registry. */
export const View = { tasks: 0, career: 1 } as const;

const KIND_ICONS = ['flag', 'mask', 'lotus', 'drum', 'hall'];
const FIRST_KIND = 101;
/** From this great kind on, its small ones need room that has to be made. */
const LOW = 4;

/** The drawers at the left: tasks by day and week, or the classes and all kinds of achievements. */
export class careertypes extends Component {
  list!: scrollview;
  /** Whoever keeps the registry stands below the two drawers of the tasks. */
  keeper!: Node;
  onPiece!: (piece: number) => void;

  view: number = View.tasks;
  /** The kind whose achievements are shown. */
  small = FIRST_KIND;
  /** The piece of the chosen head, or none. */
  private head: number | null = null;
  /** The great kind that is chosen, and the one whose small kinds lie open. */
  private great = 0;
  private open = 0;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
  }

  /** Shows one side with that piece's drawer chosen; only achievements have one open. */
  build(view: number, head: number): void {
    const great = head === Piece.honours ? Math.floor(this.small / 100) : 0;
    Object.assign(this, { view, head, great, open: great });
    this.keeper.active = view === View.tasks;
    this.list.show(this.entries(), { at: 0 });
  }
  refresh(): void {
    this.list.show(this.entries());
  }

  private entries(): CareerType[] {
    if (this.view === View.tasks) return [this.taskHead(Piece.daily), this.taskHead(Piece.weekly)];
    const kinds = achievementKinds();
    const greats = kinds.filter(({ id }) => isGreatKind(id));
    const smalls = (great: number) => kinds.filter(({ id }) => isOfKind(id, great)).map((kind) => this.kind(kind, 'small'));
    return [
      this.classHead(),
      ...greats.flatMap((kind) => [this.kind(kind, 'great'), ...(kind.id === this.open ? smalls(kind.id) : [])]),
    ];
  }
  private taskHead(piece: number): CareerType {
    const isDaily = piece === Piece.daily;
    const locked = !areTasksOpen();
    return {
      layout: 'head',
      id: piece,
      name: getTips(isDaily ? 'dailytask' : 'weeklytask'),
      num: locked ? lockedText() : '',
      icon: locked ? null : emblem(isDaily ? 'slips_0' : 'book_5'),
      locked,
      chosen: this.head === piece,
      due: !locked && checkTaskRedPoint(isDaily ? TASK_TYPE_DAILY : TASK_TYPE_WEEK),
    };
  }
  private classHead(): CareerType {
    return {
      layout: 'head',
      id: Piece.classes,
      name: getTips('classlv1'),
      icon: getItemSpriteFrame(ITEMID_CAREER_VALUE),
      chosen: this.head === Piece.classes,
      due: checkClassLvRedPoint(),
    };
  }
  private kind({ id, name }: AchievementKind, layout: TypeLayout): CareerType {
    const all = achievementsOf(id);
    const isGreat = layout === 'great';
    return {
      layout,
      id,
      name,
      num: `${all.filter(isDone).length}/${all.length}`,
      icon: isGreat ? emblem(`${KIND_ICONS[id - 1] ?? KIND_ICONS[0]}_0`) : null,
      chosen: isGreat ? this.great === id : this.small === id,
      due: all.some(isDue),
    };
  }

  onBtnClick({ target }: ClickEvent): void {
    const { layout, id, locked } = target.getComponent(careertypeitem)!.entry;
    if (locked) return showToast(lockedText());
    const piece = layout === 'head' ? id : Piece.honours;
    if (layout === 'head') Object.assign(this, { head: id, great: 0, open: 0 });
    if (layout === 'great') this.openKind(id);
    if (layout === 'small') this.small = id;
    // A group that opens at the foot of the list is scrolled into sight.
    const at = layout === 'great' && this.open >= LOW ? id : undefined;
    this.list.show(this.entries(), { at });
    this.onPiece(piece);
  }
  /** A second tap folds it up again; the achievements stay. */
  private openKind(id: number): void {
    const opens = this.open !== id;
    Object.assign(this, { head: null, great: id, open: opens ? id : 0 });
    if (opens) this.small = 100 * id + 1;
  }
}

const lockedText = () => getTips('limitlvopen', getCommConfInt(COMMCONF_DAILY_QUEST_OPEN_LV));
