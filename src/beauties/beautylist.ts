import { getNumberValue } from '../data/configdata';
import { checkIfFate, getBeautyDb, getMeiliValue, getOwnBeauty, mirror } from '../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { type ClickEvent, Component, type Toggle } from '../engine';
import type { ParamWrapper_SORP } from '../proto';
import type { listview } from '../shell/widgets/listview';
import type { BeautyListEntry } from './beautylistitem';

export type CompanionCommand = typeof ParamWrapper_SORP.CMD_SET_BEAUTY | typeof ParamWrapper_SORP.CMD_CANCEL_BEAUTY;
type Heard = (command: CompanionCommand, beauty: number) => void;
/** Beauties by their place in an errand; 0 or nothing for a free one. */
type Slots = Readonly<Record<number, number | string | null | undefined>>;

/** Who shows the list: her own house, which she leaves for another's; an errand for three; or a general's page. */
export type BeautyListHost = 'beautyhousescene' | 'fairylandappointpanel' | 'petabilitypanel';

const favour = (beauty: number) => getBeautyDb(beauty)?.shfavorlvl ?? 0;
const quality = (beauty: number) => getNumberValue('beautybase', beauty, 'quality');
const met = (beauty: number) => getBeautyDb(beauty)?.imeettime ?? 0;
const charm = (beauty: number) => getMeiliValue(beauty);
const isAway = (beauty: number) => Number(getBeautyDb(beauty)?.bdispatch ?? false);

/** The beauties who know the player, in the order that he likes, to choose one of them. */
export class beautylist extends Component {
  list!: listview;
  toggles!: Toggle[];
  /** The chosen beauty; on a general's page the general, one's own. */
  beautyid = 0;
  tabtype = 0;
  private host: BeautyListHost = 'beautyhousescene';
  private order: number[] = [];
  private putonbeautyid = 0;
  private slots: Slots | null = null;
  private entries: BeautyListEntry[] = [];
  private target: unknown = null;
  private heard: Heard | null = null;

  override onLoad(): void {
    this.node.listen(userEvent.clickbeautyhead, ({ data }: BusEvent<number>) => this.choose(data));
    registeNotificationCenter(userEvent.favorupdate, this.refresh, this);
    registeNotificationCenter(userEvent.oneKeyAppointbeauty, this.oneKeyAppointbeauty, this);
  }

  /** `key` is the beauty to mark, or the general. */
  showPanel(key: number, host: BeautyListHost = 'beautyhousescene'): void {
    this.node.active = true;
    this.beautyid = key;
    this.host = host;
    if (host === 'fairylandappointpanel') {
      mirror.appointBeautyCount = 0;
      this.entries = [];
    }
    this.buildList();
  }
  hidePanel(): void {
    this.node.active = false;
  }
  /** Hears who is called to a general and who is sent away. */
  setCallBack(target: unknown, heard: Heard): void {
    Object.assign(this, { target, heard });
  }
  /** Who stands by him now; 0 for nobody. */
  setBeautyChgId(beauty: number): void {
    this.putonbeautyid = beauty;
  }
  onBeautyChangeCallBack(beauty: number): void {
    this.setBeautyChgId(beauty);
    this.buildList();
  }
  /** The panel of errands has filled its places by itself; it hands over those that it goes on changing. */
  oneKeyAppointbeauty({ data }: BusEvent<Slots | undefined>): void {
    if (!data) return;
    this.slots = data;
    this.buildList();
  }
  private choose(beauty: number | undefined): void {
    if (!beauty || this.host === 'petabilitypanel') return;
    this.beautyid = beauty;
    this.refresh();
  }

  setBeautyScrollViewWidth(width: number): void {
    const { node, view, content } = this.list.getScrollView();
    for (const part of [node, view!, content!]) part.width = width;
  }
  /** The room for tabs and list; the upper edge stays where it is. */
  setBeautyScrollViewHeight(height: number): void {
    const { node, view } = this.list.getScrollView();
    const grown = height - this.node.height;
    this.node.height = height;
    node.y -= grown / 2;
    for (const part of [node, view!]) part.height += grown;
    this.list.getScrollView().place();
  }

  switchTab(tab: number): void {
    this.tabtype = tab;
    this.buildList();
    this.list.resetScroll();
  }
  onBtnClick({ target }: ClickEvent): void {
    const tab = this.toggles.findIndex(({ node }) => node === target);
    if (tab >= 0) this.switchTab(tab);
  }

  /** How each host begins; the other orders keep what they find among equals. */
  private readonly first: Readonly<Record<BeautyListHost, (a: number, b: number) => number>> = {
    beautyhousescene: (a, b) => quality(b) - quality(a),
    fairylandappointpanel: (a, b) => isAway(a) - isAway(b),
    petabilitypanel: (a, b) =>
      Number(this.isTaken(a)) - Number(this.isTaken(b)) ||
      Number(this.isMeant(b)) - Number(this.isMeant(a)) ||
      favour(b) - favour(a) ||
      quality(b) - quality(a),
  };
  private readonly orders: readonly ((a: number, b: number) => number)[] = [
    (a, b) => this.first[this.host](a, b),
    (a, b) => met(b) - met(a),
    (a, b) => favour(b) - favour(a),
    (a, b) => charm(b) - charm(a),
  ];
  private isMeant(beauty: number): boolean {
    return this.host === 'petabilitypanel' && checkIfFate(beauty, this.beautyid);
  }
  /** She goes with another general. */
  private isTaken(beauty: number): boolean {
    const general = getBeautyDb(beauty)?.igeneralinsid ?? 0;
    return general > 0 && general !== this.beautyid;
  }
  buildList(): void {
    const known = Object.keys(getOwnBeauty() ?? {}).map(Number);
    const kept = this.tabtype ? this.order.filter((beauty) => known.includes(beauty)) : [];
    this.order = [...new Set([...kept, ...known])].sort(this.orders[this.tabtype]);
    this.refresh();
  }
  private refresh(): void {
    const { slots } = this;
    const placed = slots
      ? Object.values(slots).map(Number)
      : this.entries.filter(({ isPlaced }) => isPlaced).map(({ beauty }) => beauty);
    this.entries = this.order.map((beauty) => ({
      beauty,
      host: this.host,
      isMeant: this.isMeant(beauty),
      isHere: beauty === this.putonbeautyid,
      isChosen: beauty === this.beautyid,
      isPlaced: placed.includes(beauty),
      onChosen: (command) => this.heard?.call(this.target, command, beauty),
    }));
    this.list.show(this.entries);
  }
}
