import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Align, Component, fingerStep, Layout, type Node, ScrollView, stage } from '../engine';

/** Between the currencies and the bar, where the sign for more medals stands. */
const MARGIN = 44;
/** Medals shrink a little before some of them must be swiped in; on a small screen a finger couldn't hit them then. */
const LEAST_SCALE = 0.83;
/** Seconds until a medal that has just come up has its red point. */
const POINTS_COME = 0.3;
/** With more medals than this, those of contests stay at the edge of the screen. */
const ROOM_FOR_GUESTS = 7;

/** Activities and offers above the city: whole medals, the newest at the right; those that find no room are swiped in. */
export class topbar extends Component {
  /** What stands to the left of the bar. */
  beside!: Node;
  medals!: Node;
  /** Points to medals out of sight; a tap brings them in. */
  more!: Node;
  /** Contests that stand here while there is room. */
  guests!: Node[];
  /** The player looks at older ones, which stay in sight while others come and go. */
  private hasSwiped = false;

  private get shown(): readonly Node[] {
    return this.medals.children.filter(({ active }) => active);
  }
  takeGuests(): void {
    if (this.shown.length >= ROOM_FOR_GUESTS) return;
    for (const guest of this.guests) this.medals.addChild(guest);
  }

  override onLoad(): void {
    this.node.listen('scrolling', this.showMore);
    registeNotificationCenter(userEvent.pulse, () => this.scheduleOnce(this.bringDots, POINTS_COME), this);
  }
  override onEnable(): void {
    this.medals.listen('resize', this.onResize, this);
  }
  override onDisable(): void {
    this.medals.unlisten('resize', this.onResize, this);
  }

  private get scroller(): ScrollView {
    return this.getComponent(ScrollView)!;
  }
  override onResize(): void {
    const { beside, medals, node, scroller, shown } = this;
    if (!shown.length) return;
    // On a new size of the window the bar may still stand at its old place.
    this.getComponent(Align)?.refresh();
    const space = Math.max(0, fingerStep() - shown[0].width);
    // Names are wider than medals: the outer ones need their share of the space, too.
    medals.getComponent(Layout)?.set({ spaceX: space, left: space / 2, right: space / 2 });
    const left = beside.x + (1 - beside.anchorX) * beside.width * beside.scaleX + MARGIN;
    const room = node.x - left;
    medals.scale = Math.max(stage.isSmall ? 1 : LEAST_SCALE, Math.min(1, room / medals.width));
    const place = (shown[0].width + space) * medals.scale;
    const width = Math.min(shown.length, Math.floor(room / place)) * place;
    node.width = width;
    scroller.view!.width = width;
    if (this.hasSwiped) scroller.scrollToOffset({});
    else scroller.scrollToRight();
  }

  /** What waits for the player out of sight changes places with what doesn't wait; the others stay where a finger knows them. */
  private readonly bringDots = (): void => {
    const { medals, scroller, shown } = this;
    const waits = (medal: Node) => medal.getChild('redpoint')?.active ?? false;
    const hidden = Math.round((shown.length * scroller.getMaxScrollOffset().x) / (medals.width * medals.scale));
    const idle = shown.slice(hidden).filter((medal) => !waits(medal));
    for (const medal of shown.slice(0, hidden).filter(waits)) {
      const other = idle.shift();
      if (!other) break;
      const [from, to] = [medal, other].map((each) => medals.children.indexOf(each));
      medals.insertChild(other, from!).insertChild(medal, to!);
    }
    this.showMore();
  };

  private readonly showMore = (): void => {
    const { medals, more, node, scroller, shown } = this;
    const max = scroller.getMaxScrollOffset().x;
    const { x } = scroller.getScrollOffset();
    this.hasSwiped = max - x > 1;
    more.active = max > 1;
    more.x = -node.width - more.width / 2;
    more.angle = x > 1 ? 0 : 180;
    // What is written below a medal may be wider than its place, and would still be seen at the bar's edge.
    const place = (medals.width * medals.scale) / shown.length;
    for (const [i, medal] of shown.entries()) medal.opacity = (i + 1) * place > x + 1 && i * place < x + node.width - 1 ? 255 : 0;
  };
  turn(): void {
    const { scroller, node } = this;
    const { x } = scroller.getScrollOffset();
    if (x > 1) scroller.scrollToOffset({ x: x - node.width }, 0.3);
    else scroller.scrollToRight(0.3);
  }
}
