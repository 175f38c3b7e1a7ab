import { getCommConfInt, getTips } from '../../data/configdata';
import { getServerTime, getUin, getZoneID, getZoneID_Uin } from '../../data/datamanager';
import { Reminder } from '../../data/reminder';
import { getCountDownTime } from '../../data/times';
import { getUserDb, setUserDb } from '../../data/userdata';
import type { Button, ClickEvent, Label, Node, RichText } from '../../engine';
import { ask } from '../../net/ask';
import { reqFlyingKiteGetInfo, reqGetScoreRank, reqGetSortList, reqLookRedDot } from '../../net/requestprotocol';
import {
  COMMCONF_FLYING_KITE_JOURNEY_NUMS,
  ParamWrapper_SORP as cmd,
  FLYING_KITE_OPEN,
  FLYING_KITE_POP_AWARD_UI,
  ITEMID_FLY_SHOP,
  RED_DOT_TYPE_FLY,
  SCORE_RANK_FLYING_KITE,
  SHOP_PRICETYPE_FLYING_KITE,
  SORT_LIST_FLYING_KITE_TYPE_ASC,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { getPersistRootComponent } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import type { flygledeplatformActionslistpanel } from './flygledeplatformActionslistpanel';
import type { flygledeplatformlistpanel } from './flygledeplatformlistpanel';
import type { flygledeplatformscenecommon } from './flygledeplatformscenecommon';
import { flygledeship } from './flygledeship';
import { heldKite, isOwn, onDark, overScenery, travels } from './kites';
import type { launchkite } from './launchkite';
import type { sharetipbox } from './sharetipbox';
import { type Boarding, confirmTravel, type Revenge, type TravelOwner } from './travelmanner';
import type { travelplayinfopanel } from './travelplayinfopanel';

const AWARDS = 'flygledeplatform/travelplayawardpanel';
const RECORDS = 'flygledeplatform/travelplayinfopanel';
const HELP = 3;
const PAGE = 10;
const FIRST_LOOK = 1;
const DEPARTURE = 2;

/** The deck greets the player when his own kite has just left the ground. */
export interface DeckVisit {
  readonly launched: boolean;
}

/** The kite meadow: the player's own kite, those of others in the sky, and the way to everything about them. */
export class flygledeplatformscene extends scenebase implements TravelOwner {
  override readonly mood = 'road';
  common!: flygledeplatformscenecommon;
  ships!: readonly flygledeship[];
  kite!: launchkite;
  /** Sky, meadow and kites. */
  background!: Node;
  /** The player's own kite is in the air. */
  openMarker!: Node;
  btnRefresh!: Button;
  btnStartFlyGlede!: Button;
  lblTravelTimes!: Label;
  lblCountDown!: RichText;
  exclamationMark!: Node;
  purse!: Node;
  sharetips!: sharetipbox;

  /** The second shown last and the end of the own kite's flight, while it is in the air. */
  private lastTime = 0;
  private endTime = 0;
  private readonly landing = new Reminder(() => this.reqOwnKite());
  /** Kites with free seats are offered when two things are over: the player's first look around, and news of his own kite. */
  private awaited = 2;
  private hasLanded = false;

  protected override readonly eachMorning = (): void => this.reqOwnKite();

  override onLoad(): void {
    super.onLoad();
    this.refreshFlyingKiteDB();
    setUserDb('flyingKiteInfo', undefined);
    this.reqOwnKite(() => this.greet());
  }
  /** The city's music goes on. */
  override start(): void {
    getPersistRootComponent()?.requireCountOnlineTime();
    commonprefabmanager.createItemLabel(ITEMID_FLY_SHOP, this.purse)?.setBtnAddVisible(false);
    this.sharetips.onAccept = ({ izoneid, suin }) => this.reqFlyingKiteGetInfo(izoneid, suin);
    this.scheduleOnce(() => this.greet(), FIRST_LOOK);
  }
  private greet(): void {
    this.awaited--;
    // After a flight the list opens when its awards are closed, and not now.
    if (!this.awaited && !this.hasLanded) this.reqGetSortList();
  }

  // ---- what it shows

  refreshFlyingKiteDB(popsUp = false): void {
    const record = travels();
    if (!record) return;
    for (const [i, ship] of this.ships.entries()) {
      const entry = record.vflylist[i];
      ship.node.active = entry !== undefined;
      if (entry) ship.setEntry(entry);
    }
    setButtonString(this.btnRefresh, getTips('refreshXnum', record.irefreshnums));
    this.lblTravelTimes.text = getTips('traveltimes', record.ijourneynums, getCommConfInt(COMMCONF_FLYING_KITE_JOURNEY_NUMS));
    const isOpen = record.iifopen === FLYING_KITE_OPEN;
    this.openMarker.active = isOpen;
    setButtonString(this.btnStartFlyGlede, getTips(isOpen ? 'enter' : 'openstart'));
    if (popsUp && record.ipopawardui === FLYING_KITE_POP_AWARD_UI) this.showTravelPlayAwardPanel();
    const kite = heldKite();
    if (!kite) return;
    if (isOwn(kite)) this.kite.setType(kite.itype);
    this.lastTime = 0;
    // An end that was over before anybody waited for it is no news.
    const isAwaited = kite.iovertime > getServerTime() || kite.iovertime === this.endTime;
    this.endTime = isOpen && isAwaited ? kite.iovertime : 0;
  }

  override update(): void {
    const now = getServerTime();
    this.lblCountDown.node.active = now < this.endTime;
    if (now === this.lastTime || !this.endTime) return;
    this.lastTime = now;
    const { isend, countdown } = getCountDownTime(this.endTime);
    this.lblCountDown.text = overScenery(getTips('timeafterend', onDark(countdown)));
    this.exclamationMark.active = isend;
    this.landing.look(this.endTime);
  }

  private showTravelPlayAwardPanel(): void {
    this.hasLanded = true;
    void openPanel(this, AWARDS);
    reqLookRedDot(RED_DOT_TYPE_FLY, [getZoneID_Uin()]);
  }
  onPanelRemoveEvent(name: string): void {
    if (name === 'travelplayawardpanel') this.reqGetSortList();
    if (name === 'flygledeplatformActionslistpanel') this.sharetips.offer(travels()?.vflylist ?? []);
  }

  // ---- other kites

  private reqOwnKite(onDone?: () => void): void {
    reqFlyingKiteGetInfo(getZoneID(), getUin(), () => this.refreshFlyingKiteDB(true), { onDone });
  }
  /** Looks at a kite; whoever asks for another's flies there. */
  reqFlyingKiteGetInfo(zone: number, uin: string, toDeck = false): void {
    reqFlyingKiteGetInfo(zone, uin, () => {
      const own = isOwn({ izoneid: zone, suin: uin });
      if (own) this.refreshFlyingKiteDB();
      if (!own || toDeck) this.depart();
    });
  }
  /** One of the list, which may have the player's own. */
  enterShipClick({ zoneId, uid }: { readonly zoneId: number; readonly uid: string }): void {
    this.reqFlyingKiteGetInfo(zoneId, uid, true);
  }
  /** One of the kites in the sky. */
  onShipClick({ entry }: flygledeship): void {
    if (entry) this.reqFlyingKiteGetInfo(entry.izoneid, entry.suin);
  }
  private depart(launched = false): void {
    // The take-off is shown above all panels and buttons.
    this.background.zIndex = 1;
    this.beginBlock();
    this.kite.depart(heldKite()?.itype ?? 0);
    this.scheduleOnce(() => showScene('DeckScene', { data: { launched } satisfies DeckVisit }), DEPARTURE);
  }

  reqFlyingKiteOpen(itype: number, ipublictype: number): void {
    ask(cmd.CMD_FLYING_KITE_OPEN, { itype, ipublictype }, () => this.depart(true));
  }
  private reqFlyingKiteRefresh(): void {
    ask(cmd.CMD_FLYING_KITE_REFRESH, {}, () => this.refreshFlyingKiteDB());
  }
  /** Kites with free seats; `always` opens the list also when there are none. */
  reqGetSortList(always = false): void {
    reqGetSortList(SORT_LIST_FLYING_KITE_TYPE_ASC, 1, PAGE, () => {
      if (always || getUserDb('leaguehotData')?.length)
        void openPanel<flygledeplatformActionslistpanel>(this, 'flygledeplatform/flygledeplatformActionslistpanel');
    });
  }

  // ---- revenge

  showTravelMannerConfirmDialog(manner: Boarding | Revenge): void {
    confirmTravel(this, manner);
  }
  whenRevengeOK(): void {
    panelOf<travelplayinfopanel>(this, RECORDS)?.reqFlyingKiteEnemyInfo();
  }

  // ---- buttons

  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this, HELP),
    btnMap: () => this.common.openCastle(),
    btnRankList: () =>
      reqGetScoreRank(0, 1, 100, SCORE_RANK_FLYING_KITE, (ranking) =>
        openPanel<flygledeplatformlistpanel>(this, 'flygledeplatform/flygledeplatformlistpanel', ranking),
      ),
    btnAccountQuery: () => void openPanel(this, 'flygledeplatform/platformaccountquerypanel'),
    btnScoreExchange: () => showScene('ShopScene', { fromscene: 'FlyGledePlatformScene', type: SHOP_PRICETYPE_FLYING_KITE }),
    btnActionRank: () => this.reqGetSortList(true),
    btnMessage: () => void openPanel(this, RECORDS),
    btnRefresh: () => this.reqFlyingKiteRefresh(),
    btnStartFlyGlede: () => {
      if (travels()?.iifopen === FLYING_KITE_OPEN) this.reqFlyingKiteGetInfo(getZoneID(), getUin(), true);
      else void openPanel(this, 'flygledeplatform/platformstartuppanel');
    },
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const ship = event.target.getComponent(flygledeship);
    if (ship) this.onShipClick(ship);
  }
}
