/*
 * Runs the page on which firecrackers are thrown at the beast and its boxes are opened. A throw
 * asks the server first; its awards wait in won while the crackers go off, the hit shows the
 * damage, and the beast shakes. The end of that animation calls tell, which refreshes the page and
 * shows the awards. A collected box reaches the same tell by way of a timer. When the page is
 * hidden or gone, waiting awards go to tellLeftover instead. What may be thrown is decided from
 * the record and configuration that refresh read last.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getmTypeKpiActiveCF, getTips } from '../../../data/configdata';
import { CommAwardType, RECEIVE_STATUS } from '../../../data/constants';
import { getGoldNum, getItemCount, getItemSpriteFrame, getKpiActiveCF, getKpiActiveDB } from '../../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../../data/notification';
import { momentText } from '../../../data/times';
import { getUserDb } from '../../../data/userdata';
import { userEvent } from '../../../data/userevent';
import {
  type ClipPlayer,
  Component,
  call,
  delay,
  type Label,
  type Layout,
  type Node,
  NodePool,
  type Sprite,
  scaleTo,
  sequence,
} from '../../../engine';
import { reqBombYearMonster, reqGetScoreAward } from '../../../net/requestprotocol';
import { showErrMsg } from '../../../net/resultcodes';
import {
  CRIT_NO,
  ITEMID_FIRECRACKER,
  ITEMID_SHELL_MONEY,
  KPI_ACTIVE_YEAR_MONSTER,
  type KpiActiveDb,
  RET_NOTENOUGHITEM,
  type TCommAward,
  type TKpiActiveCF,
} from '../../../proto';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../../shell/factories';
import { playMood } from '../../../shell/music';
import { getCanvas } from '../../../shell/navigation';
import { panelOf } from '../../../shell/openpanel';
import type { PanelOwner } from '../../../shell/panelbase';
import type { Prefab } from '../../../shell/resmanager';
import type { Taps } from '../../../shell/taps';
import { showToast } from '../../../shell/toasts';
import type { spinectrl } from '../../../shell/widgets/spinectrl';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';
import { tellLeftover, tellOver } from '../leftover';
import type { blastyearbeasttreasurebox } from './blastyearbeasttreasurebox';
import { pendingTurn, shareOf } from './turns';

const RULES = 45;
/** The server's number for the targets of an activity is the activity's own number plus this. */
const TARGETS = 10_000;
/** A box rattles for so long before it opens. */
const SUSPENSE = 0.7;
/**
 * Where collect looks for the open preview. It has to name the panel that showCommonAwardPanel
 * opens, or the preview would stay open after its box was collected.
 */
const AWARDS = 'common/commonawardpanel';

const { HAS_NOT_RECEIVED, CAN_RECEIVE, HAS_RECEIVED } = RECEIVE_STATUS;

/** The year beast is frightened with firecrackers, and leaves something each time. */
export class blastyearbeast extends Component implements ActivityModule {
  lblActivityTime!: Label;
  skeletonYearBeast!: spinectrl;
  skeletonFireCracker!: spinectrl;
  /** Over the beast, for a hit and for a great one. */
  hits!: readonly ClipPlayer[];
  nodeCriticalHit!: Layout;
  artwordCriticalHit!: Node;
  lblDamage!: Label;
  lblFireCrackersAmount!: Label;
  lblFinishTurn!: Label;
  lblJadeShellAmount!: Label;
  /** Its width shows how full the bar is. */
  prgBarMask!: Node;
  lblDamageTotal!: Label;
  /** Of the count, and of both buttons. */
  crackerIcons!: readonly Sprite[];
  iconJadeShell!: Sprite;
  nodeBoxesContainer!: Node;
  boxprefab?: Prefab;

  private owner: PanelOwner | null = null;
  private mine: KpiActiveDb | null = null;
  /**
   * Null when the player has no record or the configuration has no entry for its iactiveid; light
   * then sends nothing.
   */
  private running: TKpiActiveCF | null = null;
  /**
   * Measured once at load, because showBar overwrites the width of the mask.
   */
  private fullWidth = 0;
  private isFull = false;
  /**
   * In the order of the gifts: index 0 holds box number 1.
   */
  private boxes: blastyearbeasttreasurebox[] = [];
  private readonly pool = new NodePool();
  /**
   * The box tapped last. The preview's confirm button passes no box along, so collect finds it
   * here.
   */
  private tapped: blastyearbeasttreasurebox | null = null;
  /** Won, and not yet told: another string may fly before the first one has hit. */
  private won: TCommAward[] = [];

  readonly taps: Taps = {
    btnFire1: () => this.light(1),
    btnFire10: () => this.light(10),
    btnHelp: () => void commpanelmanager.showHelpPanel(this.owner, RULES),
    hurry: () => this.won.length > 0 && this.tell(),
  };

  override onLoad(): void {
    for (const icon of this.crackerIcons) icon.picture = getItemSpriteFrame(ITEMID_FIRECRACKER);
    this.iconJadeShell.picture = getItemSpriteFrame(ITEMID_SHELL_MONEY);
    this.fullWidth = this.prgBarMask.width;
    this.nodeCriticalHit.node.active = false;
    for (const hit of this.hits) {
      hit.node.active = false;
      hit.onFinished = () => {
        hit.node.active = false;
      };
    }
    registeNotificationCenter(userEvent.clickBlastYearBeastBox, this.onBox, this);
    registeNotificationCenter(userEvent.pulse, this.showPurse, this);
  }
  override start(): void {
    // The test by prefix covers attack01 for one cracker and attack02 for ten; the end of an
    // animation with another kind of name must not count as a hit.
    this.skeletonFireCracker.getSpine().onComplete = (name) => name.startsWith('attack') && this.hit();
    this.skeletonYearBeast.getSpine().onComplete = (name) => name === 'beattack' && this.tell();
    this.skeletonFireCracker.idle();
    this.skeletonYearBeast.idle();
  }
  override onEnable(): void {
    playMood(this, 'fair');
    // The answer to the last blow may have come after the player had left the page.
    this.refresh();
  }
  override onDisable(): void {
    playMood(this, null);
    // Awards that weren't shown yet are shown in whatever scene follows.
    tellLeftover(this.won.splice(0));
  }
  override onDestroy(): void {
    this.pool.clear();
  }

  show(_parameters: ModuleParameters | undefined, owner: PanelOwner | null): void {
    this.owner = owner;
  }

  // ---- what is shown

  private showPurse(): void {
    this.lblFireCrackersAmount.text = String(getItemCount(ITEMID_FIRECRACKER));
    this.lblJadeShellAmount.text = String(getGoldNum());
  }
  private refresh(): void {
    this.showPurse();
    this.mine = getKpiActiveDB(KPI_ACTIVE_YEAR_MONSTER);
    const known = getmTypeKpiActiveCF(KPI_ACTIVE_YEAR_MONSTER);
    this.running = (this.mine && known?.[this.mine.iactiveid]) ?? null;
    const { mine, running } = this;
    // The configuration is there but no longer has this activity, so its time is wiped; the rest
    // of the page stays as it was last drawn.
    if (mine && known && !running) this.lblActivityTime.text = '';
    if (!mine || !running) return;
    this.showBoxes(mine, running);
    this.showBar(mine, running);
    this.lblFinishTurn.text = getTips('turntip', mine.iround, running.itotalround);
    this.lblActivityTime.text =
      getTips('activitytime') + getTips('colon') + [running.ibegintime, running.iendtime].map(momentText).join('~');
  }
  private showBar({ icurcount }: KpiActiveDb, { vgift }: TKpiActiveCF): void {
    const share = shareOf(
      icurcount,
      vgift.map(({ itotalcount }) => itotalcount),
    );
    // shareOf gives exactly 1 once no threshold lies above the damage. An activity without gifts
    // has a share of 0, so it isn't full and its total is shown as 0.
    this.isFull = vgift.length > 0 && share === 1;
    this.lblDamageTotal.text = String(vgift.length ? icurcount : 0);
    if (this.fullWidth > 0) this.prgBarMask.width = this.fullWidth * share;
  }
  private showBoxes(mine: KpiActiveDb, { vgift }: TKpiActiveCF): void {
    while (this.boxes.length < vgift.length) {
      const node = this.pool.get() ?? this.boxprefab!();
      this.nodeBoxesContainer.addChild(node);
      this.boxes.push(node.getComponent<blastyearbeasttreasurebox>('blastyearbeasttreasurebox')!);
    }
    // It doesn't matter that boxes go from the front, because the loop below numbers, fills and
    // places those that are left anew.
    while (this.boxes.length > vgift.length) this.pool.put(this.boxes.shift()!.node);
    // pendingTurn gives back iround when no earlier turn has a box waiting, and a smaller number
    // otherwise.
    const isRunning = pendingTurn(mine, vgift.length) >= mine.iround;
    for (const [i, box] of this.boxes.entries()) {
      const gift = vgift[i];
      box.number = i + 1;
      box.setKpiActiveGiftCF(gift);
      const award = mine.mscoreaward[i + 1];
      const taken = (award?.igettimes ?? 0) > 0 ? HAS_RECEIVED : (award?.ibuffpktid ?? 0) > 0 ? CAN_RECEIVE : HAS_NOT_RECEIVED;
      // While no earlier turn is pending, a box above the current count is shown as not received
      // whatever its record says: at a count of 200, a box for 300 stays shut. With an earlier
      // turn pending the count is left out, so that its waiting box can still be collected.
      box.setReceiveStatus(isRunning && mine.icurcount < gift.itotalcount ? HAS_NOT_RECEIVED : taken);
      // The last box stands at the full width: five boxes in a width of 500 are at 100, 200, 300,
      // 400 and 500. These are the ends of the equal shares that shareOf gives them.
      box.node.setPosition((this.nodeBoxesContainer.width * (i + 1)) / vgift.length, 36);
    }
  }

  // ---- firecrackers

  private light(count: number): void {
    if (getItemCount(ITEMID_FIRECRACKER) < count) return void showErrMsg(RET_NOTENOUGHITEM);
    const { mine, running } = this;
    if (!mine || !running) return;
    if (!getKpiActiveCF(TIME_LIMIT_ACTIVITY_TYPE.BLAST_YEAR_BEAST)) return tellOver(() => this.isValid && this.refresh());
    if (pendingTurn(mine, running.vgift.length) < mine.iround) return showToast(getTips('receiveawardactivatenextactivity'));
    // Turns count from 0, so with an itotalround of 3 throws are possible while iround is 0, 1 or
    // 2.
    if (mine.iround >= running.itotalround) return showToast(getTips('reachmaxtimes'));
    if (this.isFull) return showToast(getTips('receiveawardactivatenextactivity'));
    reqBombYearMonster(count, ({ vawardlist }) => {
      this.won.push(...vawardlist);
      // The answer may come after onDisable has already emptied the list. No animation would then
      // end and call tell, so the awards are passed on from here.
      if (!this.isValid || !this.node.activeInHierarchy) return tellLeftover(this.won.splice(0));
      this.skeletonFireCracker.playSeriesAni(count > 1 ? 'attack02' : 'attack01');
    });
  }
  private hit(): void {
    // The answer to the throw left both values in user data. A missing critType counts as no great
    // hit, and a damage that is missing or no number is shown as 0.
    const isGreat = (getUserDb('critType') ?? CRIT_NO) !== CRIT_NO;
    this.showDamage(Number(getUserDb('totalHurt')) || 0, isGreat);
    // Index 0 is the plain hit and index 1 the great one, as Number(true) is 1.
    const hit = this.hits[Number(isGreat)];
    hit.node.active = true;
    hit.play('hit');
    this.skeletonYearBeast.playSeriesAni('beattack');
  }
  private showDamage(damage: number, isGreat: boolean): void {
    const { node } = this.nodeCriticalHit;
    this.lblDamage.text = String(damage);
    this.artwordCriticalHit.active = isGreat;
    this.nodeCriticalHit.refresh();
    // A number from the hit before may still be on show; its pending hide would otherwise put out
    // the new one too early.
    node.stopAllActions();
    Object.assign(node, { active: true, scale: 0 });
    const hide = call(() => {
      node.active = false;
    });
    // The number grows past its size, settles and stays: it is gone after 0.4 + 0.2 + 1 = 1.6
    // seconds.
    node.runAction(sequence(scaleTo(0.4, 1.2), scaleTo(0.2, 1), delay(1), hide));
  }
  /** The beast has shaken it off, or the player can't wait. */
  private tell(): void {
    // Reached from the end of the beast's animation, from hurry and from the timer of a box.
    // Whichever comes first takes all that has been won so far, and the next one starts from an
    // empty list.
    this.skeletonFireCracker.idle();
    this.refresh();
    void showCommAwardPanel(this.won.splice(0));
  }

  // ---- boxes

  private onBox({ data: box }: BusEvent<blastyearbeasttreasurebox>): void {
    if (!this.boxes.includes(box)) return;
    this.tapped = box;
    const status = box.getReceiveStatus();
    // A box that is ready is collected at once. For the others a preview opens, whose confirm
    // button also leads to collect; there the state is looked at again, and the preview merely
    // closes if the box still isn't ready.
    if (status === CAN_RECEIVE) return this.collect();
    void commpanelmanager
      .showCommonAwardPanel(getCanvas(), CommAwardType.Preview, box.gift?.igiftid, { onConfirm: () => this.collect() })
      .then((panel) => {
        panel?.setTitle(getTips('boxdetails'));
        panel?.setTip(null);
        panel?.setBtnLabString(status === HAS_RECEIVED ? 'alreadyreceive' : 'anotherconfirm');
      });
  }
  private collect(): void {
    const preview = panelOf<NonNullable<Awaited<ReturnType<typeof commpanelmanager.showCommonAwardPanel>>>>(getCanvas(), AWARDS);
    const close = () => preview?.isValid && preview.isShowing() && preview.hide();
    // Held in a constant, so that the answer opens the box that was asked for even if another has
    // been tapped meanwhile.
    const box = this.tapped;
    if (box?.getReceiveStatus() !== CAN_RECEIVE) return void close();
    reqGetScoreAward(box.number, KPI_ACTIVE_YEAR_MONSTER + TARGETS, ({ vawardlist }) => {
      close();
      this.won.push(...vawardlist);
      if (!this.isValid || !this.node.activeInHierarchy) return tellLeftover(this.won.splice(0));
      box.open();
      // A second box collected within the 0.7 seconds starts the wait again, and the awards of
      // both are told together.
      this.unschedule(this.tellBox);
      this.scheduleOnce(this.tellBox, SUSPENSE);
    });
  }
  /**
   * Kept as one function for the life of the page, because unschedule has to be given the same
   * function that was scheduled.
   */
  private readonly tellBox = (): void => this.tell();
}
