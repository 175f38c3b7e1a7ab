/*
 * Ties the list, the card and the panels of the bag together and sends what the player decides to
 * the server. A choice in the list reaches the card through `onChosen`; taps on buttons come back
 * through `taps` and act on `list.chosen`. The panels for composing, selling and sorting are
 * opened with this scene as their owner and call its public methods when the player has decided.
 * After a reply the list is reloaded, which chooses an entry again and so redraws the card.
 */
import { getAuraBase, getTips } from '../../data/configdata';
import { CommAwardType, EQUIP_TRANS_TYPE } from '../../data/constants';
import { campHasRoomFor } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, Node, Point } from '../../engine';
import { ask } from '../../net/ask';
import { reqUseItem } from '../../net/requestprotocol';
import type { ReplyOf } from '../../proto';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_ENERGY,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  ITEMSUBTYPE_COMBRAND,
  ITEMSUBTYPE_COMBRAND_SHOW,
  ITEMSUBTYPE_DIRECT,
  ITEMSUBTYPE_MULITSELECT_ONE,
  ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW,
  ITEMTYPE_AURABOOK,
  ITEMTYPE_BEAUTY_SKIN_CHIP,
  ITEMTYPE_EQUIPCHIP,
  ITEMTYPE_GENERALCHIP,
  ITEMTYPE_NORMAL,
  ITEMTYPE_PACKET,
  type TEquipmentDb,
  type TItemCF,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { Comparator } from '../sortfunction';
import { bagguide } from './bagguide';
import type { baglist } from './baglist';
import { pieceOf } from './contents';
import type { itemcard } from './itemcard';
import type { itemcomposepanel } from './itemcomposepanel';
import type { itemsellpanel } from './itemsellpanel';
import type { itemsortmenu } from './itemsortmenu';

/**
 * The key that opens the compose panel also finds it again in `composing`, so both must use the
 * same one.
 */
const COMPOSE = 'bag/itemcomposepanel';
const SELL = 'bag/itemsellpanel';
const SORT = 'bag/itemsortmenu';
const RANDOM = 'common/commawardrandompanel';

/** Packets that show what is in them before they are opened. */
const openly: readonly number[] = [
  ITEMSUBTYPE_COMBRAND_SHOW,
  ITEMSUBTYPE_DIRECT,
  ITEMSUBTYPE_MULITSELECT_ONE,
  ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW,
];
/** Skins of beauties are unveiled by a show of their own. */
const isBeautySkin = (id: number): boolean => id > 3_000_000 && id < 3_100_000;
const GAIN = 1;

/** The bag: everything the player carries, to look at, use, open, compose and sell. */
export class bagscene extends scenebase {
  list!: baglist;
  card!: itemcard;
  readonly guide = new bagguide(this);
  /** Where coins and jade stand. */
  purse!: Node;
  btnSort!: Button;

  /**
   * The listener must be in place before `start()` opens the list, because opening already chooses
   * an entry and reports it.
   */
  override onLoad(): void {
    super.onLoad();
    this.list.onChosen = (entry) => this.card.show(entry);
    const money = commonprefabmanager.createItemLabel(ITEMID_MONEY, this.purse, { goldFingerOwner: this });
    // Placed by the width of the first label, so that one has to be made before: 100 wide gives x
    // = -120, no label gives -20.
    commonprefabmanager.createItemLabel(ITEMID_SHELL_MONEY, this.purse, { x: -20 - (money?.node.width ?? 0) });
  }
  override start(): void {
    super.start();
    this.list.open(sceneData<{ itemid?: number }>()?.itemid);
    this.guide.welcome();
  }

  protected override readonly taps: Taps = {
    closebtn: () => this.leave(),
    btnSort: () => void openPanel<itemsortmenu>(this, SORT, this.list.tab.menu),
    btnUse: () => {
      this.guide.forgetFinger();
      this.useChosen();
    },
    btnSell: () => this.sell(),
    btnStrengthen: () => this.train(EQUIP_TRANS_TYPE.LEVEL),
    btnRaiseClass: () => this.train(EQUIP_TRANS_TYPE.CLASS),
    btnRaiseStar: () => this.train(EQUIP_TRANS_TYPE.STAR),
  };
  leave(): void {
    backScene();
  }
  /** Where equipment is trained, with this piece on the anvil. */
  private train(traintype: number): void {
    // Null for an empty bag and for things that are not equipment; then nothing happens.
    const piece = this.list.chosen && pieceOf(this.list.chosen);
    if (!piece) return;
    const data = { petid: piece.igeneralinsid, equipMode: 1, equipuid: piece.iuniqid, traintype };
    showScene('EquipScene', { data });
  }

  // ---- using

  useChosen(): void {
    if (this.list.chosen) this.use(this.list.chosen.itemCF);
  }
  /**
   * Things without `icomposeid` are consumed, the others composed. Chips of equipment and of
   * beauty skins skip the panel and are composed one at a time. General chips end in the compose
   * panel by either branch, whether universal or not.
   */
  private use(item: TItemCF): void {
    const { shitemtype: type, shsubitemtype, icomposeid } = item;
    const isUniversal = type === ITEMTYPE_GENERALCHIP && shsubitemtype === 1;
    if (!icomposeid || isUniversal) {
      if (type === ITEMTYPE_GENERALCHIP) this.openCompose(item);
      else this.consume(item);
    } else if (type === ITEMTYPE_EQUIPCHIP || type === ITEMTYPE_BEAUTY_SKIN_CHIP) this.reqCompose(item, 1);
    else this.openCompose(item);
  }
  openCompose(item: TItemCF): void {
    void openPanel<itemcomposepanel>(this, COMPOSE, item);
  }
  get composing(): itemcomposepanel | null {
    return panelOf<itemcomposepanel>(this, COMPOSE);
  }
  /**
   * Uses up one normal item or aura book at once, and announces the gain after the reply. Packets
   * go to a panel chosen by their subtype, and the list is reloaded when that panel reports that
   * it is done.
   */
  private consume(item: TItemCF): void {
    const { iitemid: id, shitemtype: type, shsubitemtype: kind } = item;
    if (type === ITEMTYPE_NORMAL || type === ITEMTYPE_AURABOOK) {
      reqUseItem(id, 1, () => {
        this.onOpenSuccess();
        // For a book the subtype is the key of what it teaches; for a normal item this is false
        // and the message is skipped.
        const formation = type === ITEMTYPE_AURABOOK && getAuraBase(kind);
        if (formation) showToast(getTips('successlearn') + formation.name);
        if (id === ITEMID_ENERGY) showToast(`${getTips('attrenergy')}+${item.iaddvalue}`);
      });
    }
    if (type !== ITEMTYPE_PACKET) return;
    const onDone = () => this.onOpenSuccess();
    if (kind === ITEMSUBTYPE_COMBRAND) void openPanel(this, RANDOM, item, onDone);
    if (openly.includes(kind)) commpanelmanager.showCommonAwardPanel(this, CommAwardType.Open, id, { onDone });
  }
  onOpenSuccess(): void {
    // Without `onlyComposable` the same thing stays chosen while any is left, so the player can
    // use several in a row.
    this.list.reload();
  }

  // ---- selling

  private sell(): void {
    const { chosen } = this.list;
    if (!chosen) return;
    // A piece of equipment is sold whole after a question; of other things the player first
    // chooses how many.
    const piece = pieceOf(chosen);
    if (piece) this.sellPiece(piece);
    else void openPanel<itemsellpanel>(this, SELL, chosen);
  }
  /** Asked by the panel in which the player has chosen how many. */
  showPanel_SellEquipmentAsk(itemId: number, count: number): void {
    this.askToSell(() => this.reqSellItem(itemId, count));
  }
  private askToSell(onOk: () => void): void {
    commpanelmanager.showOkCancelPanel(this, getTips('reallytosell'), onOk, { title: getTips('sellequipment') });
  }
  reqSellItem(itemId: number, count: number): void {
    // Read before the request: the reload in the reply may choose another entry once this one is
    // sold out, and the message would then count with a wrong price. `itemId` must therefore be
    // the chosen item. Selling 3 at 200 reports 600.
    const price = this.list.chosen?.itemCF.isellunitprice ?? 0;
    ask(cmd.CMD_SELL_ITEM, { isellid: itemId, isellnum: count }, () => {
      this.list.reload();
      showToast(getTips('selloutandgetyuanbao', count, count * price));
    });
  }
  private sellPiece({ iuniqid }: TEquipmentDb): void {
    // `collect()` adds `pos` to its copy of the configuration, as a string key, which is why the
    // type needs a cast and the value a conversion. It is taken before the question is asked, so
    // it belongs to the same piece as `iuniqid`.
    const ipos = Number((this.list.chosen?.itemCF as { pos?: string } | undefined)?.pos);
    this.askToSell(() =>
      ask(cmd.CMD_SELL_EQUIPMENT, { ipos, iuniqid }, () => {
        this.list.reload();
        showToast(getTips('equipmentsold'));
      }),
    );
  }

  // ---- composing

  reqCompose(item: TItemCF, count: number): void {
    // General chips need room in the camp for all `count` results; without it no request is sent
    // and the player is told instead.
    if (item.shitemtype === ITEMTYPE_GENERALCHIP && !campHasRoomFor(count)) {
      return commpanelmanager.showCampIsFull(this, 'BagScene');
    }
    ask(cmd.CMD_COMPOSE_ITEM, { isrcid: item.iitemid, igoalnum: count }, (reply) => this.onComposed(reply));
  }
  private onComposed({ vawardlist, vitemchangelist }: ReplyOf<typeof cmd.CMD_COMPOSE_ITEM>): void {
    // Here the chosen thing is kept only if enough is left to compose another; otherwise the first
    // entry is chosen.
    this.list.reload(true);
    for (const { shoptype, iitemid, iitemnum } of vitemchangelist)
      if (shoptype === GAIN) postEvent(userEvent.showIDnumAward, { id: iitemid, num: iitemnum });
    // Both bounds are excluded: 3,000,001 is left out of this panel, 3,100,000 still appears in
    // it.
    const awards = vawardlist.filter(({ iawardid }) => !isBeautySkin(iawardid));
    commpanelmanager.showDialAwardPanel(this, awards, { title: getTips('congratulationsacquire') });
    // There is no panel to hide when a chip was composed straight from its button.
    this.composing?.hide();
    this.guide.goOn();
  }

  // ---- what its panels want of it

  /** The upper right corner of the sort button, on the screen. */
  sortPlace(): Point {
    // Counted from the middle of the button: one of 80 by 60 gives the point (40, 30), which is
    // then turned into screen coordinates. The sort menu converts it back into those of the scene.
    const { node } = this.btnSort;
    return node.toWorld({ x: node.width / 2, y: node.height / 2 });
  }
  executeSort(order: Comparator): void {
    this.list.sort(order);
  }
}
