/*
 * Shows the held kite's deck page by page and leads a tap on a free seat to boarding. `heldKite()`
 * is read anew at each step rather than kept, so a change to that record has to be followed by
 * `refreshKite`, which fills the desks and restarts the countdown. Turning a page slides in a new
 * set of desks while the old set leaves and is destroyed. Boarding goes from `whenDeskClicked`
 * through the manner panel to `showTravelMannerConfirmDialog`; `refreshScene` afterwards shows the
 * gains, and closing them leads away when the kite is full.
 */
import { deckScenery } from '../../art/kites/scenery';
import { getCommConfInt, getTips } from '../../data/configdata';
import { Direction } from '../../data/constants';
import { getServerTime } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getCountDownTime } from '../../data/times';
import { userEvent } from '../../data/userevent';
import {
  type ClickEvent,
  call,
  type Label,
  moveTo,
  Node,
  type RichText,
  sequence,
  type Toggle,
  type TouchEvent,
} from '../../engine';
import { otherwise } from '../../net/ask';
import { reqFlyingKiteGetInfo, reqFlyingKiteIspublic } from '../../net/requestprotocol';
import type { TCommAward } from '../../proto';
import {
  COMMCONF_FLYING_KITE_JOURNEY_NUMS,
  FLYING_KITE_NO_PUBLIC,
  FLYING_KITE_PUBLIC,
  ITEMID_FLYKITE_GAME_GRADE,
  SHARE_CHANNEL_CROSS,
  SHARE_CHANNEL_LEAGUE,
} from '../../proto';
import type { backdrop } from '../../shell/backdrop';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { makeCommAward } from '../../shell/factories';
import { backScene, showScene } from '../../shell/navigation';
import { getDirection, pointMinus } from '../../shell/nodes';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { Prefab } from '../../shell/widgets/cells';
import { deckdesk } from './deckdesk';
import type { DeckVisit } from './flygledeplatformscene';
import { type flygledeplatformscenecommon, shareKite } from './flygledeplatformscenecommon';
import { heldKite, isNormal, isOwn, lookOf, onDark, overScenery, seatCount, travels, treasureNote, typeName } from './kites';
import type { platformtravelmannerpanel } from './platformtravelmannerpanel';
import { type Boarding, confirmTravel, type Revenge, type TravelOwner } from './travelmanner';

const BOARDING = 'flygledeplatform/platformtravelmannerpanel';
/** Desks of a page: the back row, and the front row a little to the right of it. */
const PLACES = [
  ...[-471, -252, -34, 193, 423].map((x) => [x, 221] as const),
  ...[-383, -161, 62, 289, 519].map((x) => [x, 114] as const),
];
const PAGE = PLACES.length;
const AWAY = 1280;
const SLIDE = 1;
/** The curtain is up. */
const SOON = 0.5;
const SWIPE = 10;

/** The deck of a kite, ten seats at a time: who is aboard, and where the player's people may sit. */
export class deckscene extends scenebase implements TravelOwner {
  override readonly mood = 'road';
  common!: flygledeplatformscenecommon;
  behind!: backdrop;
  deck!: Node;
  deskPrefab!: Prefab;
  jiantouLeft!: Node;
  jiantouRight!: Node;
  lblType!: Label;
  lblCoins!: Label;
  lblScore!: Label;
  lblDistance!: Label;
  lblSeats!: RichText;
  lblTime!: RichText;
  /** On the player's own kite, a small one: whether everybody may board. */
  tglPublic!: Toggle;
  shareTypes!: Node;

  /** The seat that the player has tapped. */
  currentDeskIdx = 0;
  private page = 0;
  /**
   * Only the page in front: a set that slides away is no longer in here, so refreshes pass it by.
   */
  private desks: deckdesk[] = [];
  private desksNode: Node | null = null;
  private lastTime = 0;
  private endTime = 0;
  /** The player has just taken the last seat. */
  private wasFilled = false;

  /**
   * Falls back to one page when no kite is held or its type has no count, so `pages` doesn't
   * become 0.
   */
  private get seats(): number {
    return seatCount(heldKite()?.itype ?? 0) || PAGE;
  }
  /**
   * 25 seats make 3 pages, the last with desks 21 to 25 showing and five hidden.
   */
  private get pages(): number {
    return Math.ceil(this.seats / PAGE);
  }

  override onLoad(): void {
    super.onLoad();
    const kite = heldKite();
    if (kite) {
      this.behind.setScenery(deckScenery(lookOf(kite.itype)));
      this.tglPublic.node.active = isOwn(kite) && isNormal(kite.itype);
      this.tglPublic.checked = kite.ipublictype === FLYING_KITE_PUBLIC;
      this.lblType.text = typeName(kite.itype);
    }
    // The desks must exist before `refreshKite`, which walks through them.
    this.makeDesks(0);
    this.refreshKite();
    this.updateArrows();
    if (sceneData<DeckVisit>()?.launched)
      void commpanelmanager
        .showOkCancelPanel(this, getTips('flygledeplatformhasstartupsuccessfully'), null, { title: getTips('startupsuccess') })
        .then((panel) => {
          panel?.setBtnOkVisible(false);
          panel?.setBtnCancelVisible(false);
        });
  }
  override start(): void {
    super.start();
    // Without a kite to show, the player goes to the meadow, where he can find one.
    if (!heldKite()) this.scheduleOnce(() => showScene('FlyGledePlatformScene', null, true), SOON);
    // A touch can also end as cancelled; both endings are read as a possible swipe.
    for (const end of ['touchend', 'touchcancel'] as const) this.node.listen(end, (event: TouchEvent) => this.swipe(event));
  }

  // ---- the kite

  private refreshKite(): void {
    const kite = heldKite();
    // Nobody boards his own kite: its free seats are for others.
    const invites = kite !== null && !isOwn(kite);
    // Passengers are keyed by seat number, counted from 1. A missing one must become null, since
    // the desk compares with null to decide whether a guest is shown; undefined would show a guest
    // without a player.
    for (const desk of this.desks) desk.setPlayerData(kite?.mplayer[desk.idx] ?? null, invites);
    if (!kite) return;
    this.lblCoins.text = getTips('actionrewardcoins', kite.igamescore);
    this.lblScore.text = getTips('actionrewardscore', kite.igamegrade);
    this.lblDistance.text = treasureNote(kite);
    const seats = `${Object.keys(kite.mplayer).length}/${this.seats}`;
    this.lblSeats.text = overScenery(`${getTips('heronum')} ${onDark(seats)}`);
    this.lastTime = getServerTime() - 1;
    this.endTime = kite.iovertime;
    this.countDown();
  }
  override update(): void {
    // Runs each frame, but the text is written only when the server's time has moved on. With an
    // end of 0 nothing is counted.
    if (this.endTime && getServerTime() !== this.lastTime) this.countDown();
  }
  private countDown(): void {
    this.lastTime = getServerTime();
    const { isend, countdown } = getCountDownTime(this.endTime);
    this.lblTime.text = overScenery(isend ? onDark(getTips('hasend')) : `${getTips('countdown')}：${onDark(countdown)}`);
  }

  // ---- pages

  private makeDesks(x: number): void {
    const node = new Node('desksNode').setPosition(x, 0);
    this.desks = PLACES.map(([left, up], i) => {
      const desk = this.deskPrefab().getComponent(deckdesk)!;
      // On the second page `page` is 1, so the desks get 11 to 20, the same numbers that key the
      // passengers.
      desk.idx = this.page * PAGE + i + 1;
      desk.node.setPosition(left, up);
      desk.node.active = desk.idx <= this.seats;
      node.addChild(desk.node);
      return desk;
    });
    this.deck.addChild(node);
    this.desksNode = node;
  }
  private turn(by: 1 | -1): void {
    const old = this.desksNode;
    // The set in front rests at x 0 only when no slide is running, so further turns are ignored
    // until the new page has arrived; that keeps two slides from overlapping.
    if (old?.x !== 0 || this.page + by < 0 || this.page + by >= this.pages) return;
    old.runAction(
      sequence(
        moveTo(SLIDE, -by * AWAY, 0, 'sineInOut'),
        call(() => old.destroy()),
      ),
    );
    // The page must change before the desks are made, as they take their numbers from it. For the
    // next page, `by` 1, the old set goes to -1280 and the new one starts at 1280; the fresh desks
    // know no passengers until `refreshKite` fills them.
    this.page += by;
    this.makeDesks(by * AWAY);
    this.refreshKite();
    this.desksNode!.runAction(moveTo(SLIDE, 0, 0, 'sineInOut'));
    this.updateArrows();
  }
  private updateArrows(): void {
    this.jiantouLeft.active = this.page > 0;
    this.jiantouRight.active = this.page < this.pages - 1;
  }
  private swipe({ begin, point, isTap }: TouchEvent): void {
    if (isTap) return;
    // Measured from where the touch began to where it ended; a swipe to the left pulls in the next
    // page, one to the right the page before.
    const way = getDirection(pointMinus(point, begin), SWIPE);
    if (way === Direction.Left) this.turn(1);
    if (way === Direction.Right) this.turn(-1);
  }

  // ---- boarding

  whenDeskClicked(seat: number): void {
    // The checks use the record held here and ask no server; the first that fails tells why and
    // ends the matter.
    const kite = heldKite();
    if (!kite) return;
    if (isOwn(kite)) return showToast(getTips('cannotfly'));
    if (kite.mplayer[seat]) return showToast(getTips('seattaken'));
    // Counts the player's own people among all passengers, on other pages too: at most 3 on a
    // normal kite, 6 on others.
    const aboard = Object.values(kite.mplayer).filter(isOwn).length;
    if (aboard >= (isNormal(kite.itype) ? 3 : 6)) return showToast(getTips('maximumnumberassassinsavailable'));
    if ((travels()?.ijourneynums ?? 0) >= getCommConfInt(COMMCONF_FLYING_KITE_JOURNEY_NUMS))
      return showToast(getTips('countnotenough'));
    // The seat has to be noted before the panel opens: the confirmation and `lookAgain` both read
    // it later.
    this.currentDeskIdx = seat;
    void openPanel<platformtravelmannerpanel>(this, BOARDING);
  }
  showTravelMannerConfirmDialog(manner: Boarding | Revenge): void {
    confirmTravel(this, manner, this.currentDeskIdx);
  }
  /** Who has come aboard meanwhile; for a seat that is taken nobody needs to be chosen any more. */
  lookAgain(): void {
    const kite = heldKite();
    if (!kite || kite.iovertime <= getServerTime()) return;
    reqFlyingKiteGetInfo(kite.izoneid, kite.suin, () => {
      this.refreshKite();
      if (heldKite()?.mplayer[this.currentDeskIdx]) panelOf<platformtravelmannerpanel>(this, BOARDING)?.hide(true);
    });
  }
  /** Somebody of the player's has sat down; `before` is the travel score until then. */
  refreshScene(before: number, awards: readonly TCommAward[]): void {
    // Works only when the travel record already holds the new score: from 120 before to 150 now
    // gives 30. Without a record the gain is 0.
    const gained = (travels()?.igamegrade ?? before) - before;
    // Kept until the trophy panel closes, where `onPanelRemoveEvent` asks for it.
    this.wasFilled = Object.keys(heldKite()?.mplayer ?? {}).length === this.seats;
    this.refreshKite();
    const panel = panelOf<platformtravelmannerpanel>(this, BOARDING);
    panel?.refreshJadeShell();
    panel?.hide(true);
    void commpanelmanager.showPveTrophyPanel(this, [...awards, makeCommAward(ITEMID_FLYKITE_GAME_GRADE, gained)], {
      title: getTips('awardtitle'),
    });
  }
  /** After the awards: with the last seat taken there is nothing more to do here. */
  onPanelRemoveEvent(name: string): void {
    if (name !== 'pvetrophypanel' || !this.wasFilled) return;
    // Cleared first, so that a later trophy panel doesn't bring the farewell again.
    this.wasFilled = false;
    const question = { title: getTips('endoftheaction'), okOnly: true, onClose: () => backScene() };
    void commpanelmanager.showOkCancelPanel(this, getTips('backtolastscene'), null, question);
  }

  // ---- buttons

  private setPublic(isPublic: boolean): void {
    // The toggle already shows the new state when this runs; `turnBack` sets it to the opposite,
    // the state before the tap.
    const turnBack = otherwise(() => void (this.tglPublic.checked = !isPublic));
    reqFlyingKiteIspublic(isPublic ? FLYING_KITE_PUBLIC : FLYING_KITE_NO_PUBLIC, undefined, turnBack);
  }
  private readonly hideTypes = (): void => void (this.shareTypes.active = false);
  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnTouristsInfo: () => void openPanel(this, 'flygledeplatform/touristinfopanel'),
    btnFlyGledeMesteryCastle: () => this.common.openCastle(),
    btnShare: () => void (this.shareTypes.active = !this.shareTypes.active),
    btnWorld: () => shareKite(SHARE_CHANNEL_CROSS, this.hideTypes),
    btnLeague: () => shareKite(SHARE_CHANNEL_LEAGUE, this.hideTypes),
    btnFriend: () => postEvent(userEvent.shareToFriends),
    jiantouLeft: () => this.turn(-1),
    jiantouRight: () => this.turn(1),
    tglPublic: () => this.setPublic(this.tglPublic.checked),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // The tapped node may be a button inside the desk or the desk's own node, so its parent is
    // tried first and then itself.
    const desk = event.target.parent?.getComponent(deckdesk) ?? event.target.getComponent(deckdesk);
    if (desk) this.whenDeskClicked(desk.idx);
  }
}
