/*
 * Lets a player pick a zone, either from a paged board or by the button for the zone played last.
 * Opening a page empties both zone lists and fills one of them; a tapped cell reaches the board as
 * an event on the bus, and both ways end in `choose`, which moves the highlight and calls
 * `onChosen`. `buildList` reads `zonelist` when it runs, so a change made after loading shows once
 * it is called again.
 */
import { getTips } from '../data/configdata';
import type { BusEvent } from '../data/notification';
import { registeNotificationCenter } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Component, type Label } from '../engine';
import type { Taps } from '../shell/taps';
import type { scrollview } from '../shell/widgets/scrollview';
import { PAGE, type serverlistitem } from './serverlistitem';
import { nameOfZone, type zonecell } from './zonecell';

/** The zone that the player was in last. */
export const lastZone = (): number | undefined => getUserDb('lastZoneInfo')?.[0];

/** All cities on one board: pages on the left, the zones of the open one beside them, the last one played above. */
export class zonechoice extends Component {
  list!: scrollview;
  serverlist!: scrollview;
  myserverlist!: scrollview;
  curzonelab!: Label;
  lblStrLastTimeLogin!: Label;
  /** Says that the player has no role anywhere yet. */
  lblNone!: Label;
  /** The oldest first. */
  zonelist: readonly number[] = [];
  onChosen?: (zone: number) => void;

  private clickitem: zonecell | null = null;
  private clicklistitem: serverlistitem | null = null;

  override onLoad(): void {
    this.lblStrLastTimeLogin.text = getTips('lasttimelogin');
    registeNotificationCenter(userEvent.clickserver, this.onZoneClicked, this);
    this.buildList();
  }
  override onEnable(): void {
    const last = lastZone();
    this.curzonelab.text = last ? nameOfZone(last) : getTips('nohistory');
  }

  // ---- pages

  /** The player's own zones first, then the newest page; that one is open. */
  buildList(): void {
    const pages = Math.ceil(this.zonelist.length / PAGE);
    if (!pages) return this.list.show([]);
    // With three pages the rows are 0, 3, 2, 1. Row 0 stands for the player's own zones, so
    // `cells[1]` below is the newest page.
    this.list.show([0, ...Array.from({ length: pages }, (_, i) => pages - i)]);
    const cells = Array.from({ length: pages + 1 }, (_, i) => this.list.getItem<serverlistitem>(i, 'serverlistitem')!);
    for (const cell of cells) cell.setCallBack(this, this.onListClickCallBack);
    this.onListClickCallBack(cells[1]);
  }
  onListClickCallBack(page: serverlistitem): void {
    this.clicklistitem?.showClickEff(false);
    this.clicklistitem = page;
    page.showClickEff(true);
    this.buildServerList(page.getIdx());
  }
  buildServerList(page: number): void {
    this.clearServerList();
    const own = page === 0;
    this.myserverlist.node.active = own;
    this.serverlist.node.active = !own;
    const roles = getUserDb('loginHotDataList') ?? [];
    this.lblNone.node.active = own && !roles.length;
    // Page numbers count from 1: page 2 takes the places from PAGE up to 2 * PAGE - 1, and
    // `reverse` puts its newest zone on top.
    if (own) this.myserverlist.show(roles, { at: 0 });
    else this.serverlist.show(this.zonelist.slice(PAGE * (page - 1), PAGE * page).reverse(), { at: 0 });
  }
  clearServerList(): void {
    for (const list of [this.myserverlist, this.serverlist]) list.show([]);
    // The lit cell belonged to a list just emptied. The zone chosen before stays chosen for the
    // listener, which isn't called here.
    this.clickitem = null;
  }

  // ---- the choice

  private onZoneClicked({ data: cell }: BusEvent<zonecell>): void {
    this.choose(cell.getZoneId(), cell);
  }
  readonly taps: Taps = {
    lastloginbtn: () => {
      const last = lastZone();
      if (last) this.choose(last);
    },
  };
  private choose(zone: number, cell: zonecell | null = null): void {
    this.clickitem?.showClickEff(false);
    // Null after the button for the last zone, so that no cell stays lit.
    this.clickitem = cell;
    cell?.showClickEff(true);
    this.onChosen?.(zone);
  }
}
