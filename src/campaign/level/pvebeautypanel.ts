/*
 * Lets the player fill three places with beauties and sends them into the level's fight. The slots
 * array is what everything is drawn from, with 0 for an empty place: taps on the list or on a head
 * change it, and loadInfo redraws list, heads and sums. The tab changes only which charms are
 * counted and how the list is sorted. reqFight checks the price, asks the server, and on success
 * hands the slots to the father before the panel hides.
 */
import { getNumberValue, getRowObject, getTips } from '../../data/configdata';
import { BuyType } from '../../data/constants';
import { getBeautyName, getCurrentVit, getMeiliValue, getOwnBeauty, mirror, recordPvePass } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label, Node, Point, Sprite, Toggle } from '../../engine';
import type { drawbutton } from '../../generals/draws/drawbutton';
import { ask } from '../../net/ask';
import { BEAUTY_NATURE_WITTY, ParamWrapper_SORP as cmd, ITEMID_VIT, PK_RET_WIN, PVE_NORMAL, RET_INVALIDPARAM } from '../../proto';
import { hasPrefab } from '../../resources';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { pvebeautyhead } from './pvebeautyhead';
import { type Candidate, pvebeautylistitem } from './pvebeautylistitem';

const CHARMS = 'beauty/beautymeiliinfopanel';
const MAP = 'PveMainScene';
const NATURES = [1, 2, 3, 4];
const PLACES = 3;
/** The refusal is read before the map is built anew. */
const RETRY = 1;

interface Level {
  readonly mapid: number;
  readonly levelid: number;
  readonly plotid: number;
}
/**
 * Whoever opens the panel has to take the chosen slots, empty places included.
 */
interface Contest extends PanelOwner {
  setBeautyList(slots: readonly number[]): void;
}

/** Chooses up to three beauties to answer somebody's wish, by the charms that it asks for. */
export class pvebeautypanel extends panelbase<Contest> {
  protected override readonly leavesAnimated = true;
  heads!: readonly pvebeautyhead[];
  /** The sum of the chosen ones' charms, nature by nature. */
  attlab!: readonly Label[];
  /** Signs of the two natures that count. */
  demands!: readonly Sprite[];
  specialnamelab!: Label;
  tabs!: readonly Toggle[];
  list!: scrollview;
  okbtn!: drawbutton;
  /** What the player has of what the fight costs. */
  vitnode!: Node;
  signOf?: (nature: number) => Sprite['picture'];

  private level: Level = { mapid: 0, levelid: 0, plotid: 0 };
  private slots: number[] = [];
  /** 0 for the order in which they came, else a nature. */
  private tab = 0;

  override onLoad(): void {
    super.onLoad();
    commonprefabmanager.createItemLabel(ITEMID_VIT, this.vitnode);
    // Vitality can change while the panel is open, so the pulse checks again whether the price can
    // be paid.
    registeNotificationCenter(userEvent.pulse, this.showPrice, this);
  }
  override show(father: PanelOwner | null, level: Level): void {
    super.show(father, false, true);
    this.level = level;
    // A new array for each showing, because the last one was handed to the father and may still be
    // in use there.
    this.slots = Array(PLACES).fill(0);
    this.tab = 0;
    this.tabs[0].checked = true;
    this.showPrice();
    const row = getRowObject('pvebeauty', level.plotid);
    for (const [i, sign] of this.demands.entries())
      sign.picture = row ? this.signOf!(Number([row.glamour1, row.glamour2][i])) : null;
    // A "0" in the table means that nobody is favoured; otherwise the ids are parted by "|".
    const favoured = row && row.beauty !== '0' ? row.beauty.split('|') : [];
    this.specialnamelab.text = favoured.map(getBeautyName).join(' ') || getTips('none');
    this.loadInfo(0);
  }
  // ---- who may go, and who does

  /** Those with equal charms stay as they were. */
  private candidates(): Candidate[] {
    const { tab, slots, onHold } = this;
    // With wished natures worth 30 and 50 a beauty shows 80 on tab 0, but only 30 on the first
    // nature's own tab. If the level has no row, tab 0 adds up all four natures.
    const counted = tab ? [tab] : this.wanted;
    const charmOf = (id: number) => counted.reduce((sum, nature) => sum + getMeiliValue(id, nature), 0);
    const all = Object.keys(getOwnBeauty() ?? {}).map((key) => {
      const id = Number(key);
      return { id, charm: charmOf(id), chosen: slots.includes(id), onHold };
    });
    return tab ? all.sort((a, b) => b.charm - a.charm) : all;
  }
  private get wanted(): number[] {
    const row = getRowObject('pvebeauty', this.level.plotid);
    return row ? [row.glamour1, row.glamour2].map(Number) : NATURES;
  }
  private loadInfo(at?: number): void {
    const { slots, heads, attlab } = this;
    this.list.show(this.candidates(), { at });
    // Place i of the slots belongs to head i, and a 0 shows that head as empty.
    for (const [i, head] of heads.entries()) head.setData(slots[i]);
    const chosen = slots.filter((id) => id > 0);
    // Label i stands for the nature BEAUTY_NATURE_WITTY + i, so the labels must be in the order of
    // the natures.
    for (const [i, label] of attlab.entries())
      label.text = String(chosen.reduce((sum, id) => sum + getMeiliValue(id, BEAUTY_NATURE_WITTY + i), 0));
  }
  private choose(beauty: number): void {
    // Takes the first empty place: with [5, 0, 9], beauty 7 makes it [5, 7, 9]. A full stage, or a
    // beauty who is on it already, changes nothing.
    const free = this.slots.indexOf(0);
    if (free < 0 || this.slots.includes(beauty)) return;
    this.slots[free] = beauty;
    this.loadInfo();
  }
  /** The guide's choice, counted from 1. */
  newGuideClickItem(place: number): void {
    // Counts along the order now shown, so the same place can mean another beauty on another tab;
    // a place beyond the list does nothing.
    const candidate = this.candidates()[place - 1];
    if (candidate) this.choose(candidate.id);
  }

  /** What she is loved for, beside the finger that rests on her. */
  private readonly onHold = (beauty: number, point: Point | null): void => {
    if (!point) return panelOf<panelbase>(this, CHARMS)?.hide();
    if (!hasPrefab(CHARMS)) return;
    void openPanel<panelbase>(this, CHARMS, beauty).then((panel) => {
      if (!panel) return;
      // The finger's point is brought into this node's coordinates, then the panel is moved by
      // half its size towards the middle: with a width of 300, x 200 becomes 50 and x -200 becomes
      // -50.
      const { x, y } = this.node.toNode(point);
      const { width, height } = panel.node;
      panel.node.setPosition(x + (x >= 0 ? -width / 2 : width / 2), y + (y >= 0 ? -height / 2 : height / 2));
    });
  };

  // ---- on stage

  private get price(): number {
    // The cost belongs to the map, so all levels of one map share it.
    return getNumberValue('pvemap', this.level.mapid, 'cost_vit');
  }
  private showPrice(): void {
    this.okbtn.price({ itemID: ITEMID_VIT, amount: this.price, isLack: getCurrentVit() < this.price });
  }

  reqFight(): void {
    const { level, slots } = this;
    const { mapid, levelid } = level;
    // Too little vitality opens the buying panel and sends nothing; the chosen slots stay as they
    // are.
    if (getCurrentVit() < this.price) return void commpanelmanager.showCommonBuyPanel(this.father, BuyType.BuyVit);
    const onOk = () => {
      this.father!.setBeautyList(slots);
      this.hide();
      // Whether the fight was won is read from the stored report, not from the answer passed to
      // this callback.
      if (getUserDb('pkReport')?.shpkret === PK_RET_WIN) recordPvePass(mapid, levelid);
    };
    mirror.pvetype = PVE_NORMAL;
    // The server gets only the ids, so [5, 0, 9] goes out as [5, 9].
    const vbeauty = slots.filter((id) => id > 0);
    ask(cmd.CMD_PK_PVE_LVL, { imaptype: PVE_NORMAL, imapid: mapid, ilvl: levelid, vbeauty }, onOk, {
      // An invalid parameter reloads the map scene; after any other refusal nothing is done here,
      // and the choice stays.
      onFail: ({ shresultid }) => shresultid === RET_INVALIDPARAM && this.scheduleOnce(() => showScene(MAP, null, true), RETRY),
    });
  }
  private leave(): void {
    // With enable set, the way out leads to fromscene, or to the map if none is named, and carries
    // type and result along. Otherwise just the panel closes.
    const { enable, fromscene, type, result } = shell.SceneData;
    if (enable) showScene(fromscene || MAP, { type, result }, true);
    else this.hide();
  }

  // ---- taps

  protected override readonly taps: Taps = {
    btnclose: () => this.leave(),
    okbtn: () => this.reqFight(),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (this.bExit) return;
    const { target } = event;
    const tab = this.tabs.findIndex(({ node }) => node === target);
    const place = this.heads.findIndex(({ node }) => node === target);
    const cell = target.getComponent(pvebeautylistitem);
    // A long press that has shown her details must not choose her as well; isHeld stays true until
    // the next touch begins.
    if (cell?.candidate && !cell.isHeld) this.choose(cell.candidate.id);
    else if (place >= 0) {
      // The others keep their places, and the gap is the next to be filled if it is the first one.
      this.slots[place] = 0;
      this.loadInfo();
    } else if (tab >= 0 && tab !== this.tab) {
      // A toggle's index is the nature itself, with 0 for the unsorted list. The new order is
      // shown from the top.
      this.tab = tab;
      this.loadInfo(0);
    }
  }
}
