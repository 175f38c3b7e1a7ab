/*
 * Leads the player through the constellations, one page each, in the order of the galaxy table.
 * Loading reads the tables and the free stars, then show takes the player's records and builds the
 * pages. A tapped star is marked and the paper beside the sky follows it; if the picker was asked
 * for, the chosen beauty goes to the server, and the reply redraws the page and shows the gains. A
 * page counts as reachable once the one before it is full, and scrolling further turns back by
 * itself.
 */
import { getTips } from '../../data/configdata';
import { getUserDb } from '../../data/userdata';
import { fadeIn, type Label, type Node } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, ITEMID_BEAUTY_STARS_REBUILD, type TBeautyStarsInfo } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { backScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { resmanager } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import { showPowerUpTipsMulti, showToast } from '../../shell/toasts';
import type { Prefab } from '../../shell/widgets/cells';
import type { devicemotion } from '../../shell/widgets/devicemotion';
import type { pageview } from '../../shell/widgets/pageview';
import type { beautygalaxyattrpanel } from './beautygalaxyattrpanel';
import type { beautygalaxyselectone } from './beautygalaxyselectone';
import type { beautygalaxystars, StarPage } from './beautygalaxystars';
import { getBeautyGalaxyUnequipSoltList } from './freestars';
import {
  type Constellation,
  type ExtraAttr,
  type GridConf,
  getStarsIdByIndex,
  initGalaxyCfg,
  initGalaxyExattrCfg,
  initGalaxyGridCfg,
  isStarsGirdIsFull,
  type StarsMap,
} from './galaxy';
import type { starwash } from './starwash';

const PICKER = 'beauty/beautygalaxyselectone';
const ATTRIBUTES = 'beauty/beautygalaxyattrpanel';
const SKY = 'effect/scene/star05';
const PAGES = 3;
/**
 * In seconds: the delay before preloading, before turning back from a page just reached, and
 * before the sky is loaded, and also the length of its fade.
 */
const PAUSE = 0.5;
const TILT = 50;

/** The beauties' sky: constellation after constellation, each star lit by one of them, and beside it the paper that polishes their light. */
export class beautygalaxyscene extends scenebase {
  override readonly mood = 'wonder';
  pages!: pageview;
  wash!: starwash;
  lblTitle!: Label;
  btnAttr!: Node;
  /** Where the purse and the flickering stars go. */
  nodePurse!: Node;
  nodeSky!: Node;
  tilting!: devicemotion;
  page: Prefab | null = null;

  curPageIndex = 0;
  /**
   * Where the last scroll came from; compared with the new index it tells forward from backward.
   */
  prePageIndex = 0;
  /** The star for which somebody is being chosen. */
  private pick = { page: 0, position: 0 };
  /**
   * The place in this list is the page index used throughout; the server wants the constellation's
   * own id instead.
   */
  galaxy: Constellation[] = [];
  private grids = new Map<number, GridConf>();
  private extras = new Map<number, ExtraAttr>();
  /** The player's own records, not a copy: replies show at once. */
  private starsMap: StarsMap = {};
  private pageDatas: StarPage[] = [];
  private emptySlots: readonly (readonly number[])[] = [];

  override onLoad(): void {
    super.onLoad();
    this.galaxy = initGalaxyCfg();
    this.grids = initGalaxyGridCfg();
    this.extras = initGalaxyExattrCfg();
    this.tilting.setDeviceMotionOpen({ x: -TILT, y: -TILT }, { x: TILT, y: TILT });
    // Tables and free stars must be there before show, since building the pages reads both.
    this.emptySlots = getBeautyGalaxyUnequipSoltList() || [];
    this.show();
  }
  override start(): void {
    super.start();
    this.initEffectAnimation();
    // Also true when there are no records at all, as `every` holds for an empty map; a newcomer
    // gets the hint, too.
    const isDark = Object.values(this.starsMap).every(({ mbeautystarsgridinfo }) => !Object.keys(mbeautystarsgridinfo).length);
    if (isDark) showToast('点一颗空星，请一位美人来照亮');
  }

  show(): void {
    this.starsMap = getUserDb('loginDataOut')?.mbeautystarsinfo ?? {};
    this.pages.initPageView(PAGES, this.page!);
    // Title and attribute button are set nowhere but in this callback, so it is in place before
    // the pages are built.
    this.pages.setScrollEndCallback((index) => this.onScrollPage(index));
    for (const label of [
      commonprefabmanager.createJadeMoneyLabel(this, this.nodePurse, { x: -400 }),
      commonprefabmanager.createCopperMoneyLabel(this.nodePurse, { x: -200 }),
      commonprefabmanager.createItemLabel(ITEMID_BEAUTY_STARS_REBUILD, this.nodePurse),
    ])
      label?.setBtnAddVisible(false);
    this.buildPage();
    this.scheduleOnce(() => resmanager.loadSceneAllPrefabs([PICKER, ATTRIBUTES]), PAUSE);
  }

  // ---- pages

  private recordOf(page: number): TBeautyStarsInfo | undefined {
    // Undefined for a constellation without a record, which callers have to allow for.
    return this.starsMap[getStarsIdByIndex(page)];
  }
  private isFull(page: number): boolean {
    return isStarsGirdIsFull(this.galaxy[page], this.recordOf(page));
  }
  /**
   * The first page is open from the start; page 2, say, has to wait until page 1 is full.
   */
  private isTooEarly(page: number): boolean {
    return page > 0 && !this.isFull(page - 1);
  }
  /** Free stars are marked on the one page that is to be filled now. */
  isCurPageLastAvailableFill(page: number): boolean {
    // With page 0 full, page 1 half lit and page 2 empty, this holds for page 1 alone: page 0
    // needs nobody and page 2 must wait.
    return this.galaxy[page].layout > 0 && !this.isFull(page) && !this.isTooEarly(page);
  }
  getGridIdByIndex(page: number, position: number): number | undefined {
    return this.galaxy[page]?.grids[position]?.id;
  }

  /**
   * Layout 0 stands for a closed constellation and yields no star data. Other layouts count from 1
   * and templates from 0, so layout 3 takes template 2. The mark is carried over from the page's
   * former data, or starts at star 0.
   */
  private dataOf(page: number): StarPage {
    const { layout } = this.galaxy[page];
    if (!layout) return { open: false };
    return {
      open: true,
      gridMap: this.recordOf(page)?.mbeautystarsgridinfo,
      firstGridId: this.getGridIdByIndex(page, 0),
      template: layout - 1,
      emptySlots: this.emptySlots[page] ?? [],
      marked: this.pageDatas[page]?.marked ?? 0,
      onClickStar: (index, position, openPicker) => this.onClickStar(index, position, openPicker),
      isFillPage: (index) => this.isCurPageLastAvailableFill(index),
    };
  }
  /** Up to the first constellation that is still closed. */
  buildPage(): void {
    // The closed page itself is included: layouts 4, 2, 0, 0 give 3 pages. If none is closed,
    // findIndex returns -1 and the whole galaxy is shown.
    const closed = this.galaxy.findIndex(({ layout }) => !layout);
    const count = closed < 0 ? this.galaxy.length : closed + 1;
    // The old array is replaced only after the new one is complete, so dataOf can still read the
    // old marks.
    this.pageDatas = Array.from({ length: count }, (_, i) => this.dataOf(i));
    this.pages.clearPageview();
    // Whoever can light a star finds it at once.
    const due = this.pageDatas.findIndex(({ emptySlots }, i) => emptySlots?.length && this.isCurPageLastAvailableFill(i));
    // `due` is -1 when no free star can be lit now, and goes to the page view like that.
    this.pages.buildPageview(due, this.pageDatas, 'beautygalaxystars');
  }

  onScrollPage(index: number): void {
    const { name, layout } = this.galaxy[index];
    // A constellation without a name leaves the former title standing.
    if (name) this.lblTitle.text = name;
    this.prePageIndex = this.curPageIndex;
    // Has to be set before showWash, which takes its page from here, and before goBack compares
    // it.
    this.curPageIndex = index;
    this.pages.refreshPage(this.pageDatas, index);
    this.showWash();
    this.btnAttr.active = layout > 0;
    const [isTooEarly, isForward] = [this.isTooEarly(index), index > this.prePageIndex];
    if (layout && isTooEarly && isForward) showToast(getTips('beautygalaxyneedfill'));
    // Quick taps may have gone on by several pages: the way back doesn't pause at those between.
    const goBack = () => this.curPageIndex === index && this.pages.scrollToPrevious();
    // Reached from the left, the page stays for half a second; passed on the way back, it turns at
    // once. From page 1 to a page 2 that is too early, the player sees the toast, a pause, then
    // page 1 again. Each turn back ends in this method again, until a page is reached that may
    // stay.
    if (!layout || isTooEarly) this.scheduleOnce(goBack, isForward ? PAUSE : 0);
  }

  // ---- stars

  /** The star that is marked on this page; the paper beside the sky is about it. */
  get curGridIndex(): number {
    // A closed page has no mark, so 0 stands in for it.
    return this.pageDatas[this.curPageIndex].marked ?? 0;
  }
  onClickStar(page: number, position: number, openPicker = false): void {
    // A page whose turn hasn't come is about to turn back.
    if (this.isTooEarly(page)) return;
    // Stored before showWash, which finds the star through this mark. The data object is replaced
    // rather than altered, as its fields are readonly to the pages.
    this.pageDatas[page] = { ...this.pageDatas[page], marked: position };
    if (openPicker) {
      // Kept apart from the mark, which may move on: the answer of the picker belongs to the star
      // it was opened for.
      this.pick = { page, position };
      this.showBeautySelectPanel();
    }
    this.showWash();
  }
  /** The paper keeps what it shows while the page isn't open. */
  private showWash(): void {
    const page = this.curPageIndex;
    const igridid = this.getGridIdByIndex(page, this.curGridIndex);
    const conf = igridid === undefined ? undefined : this.grids.get(igridid);
    // A function, not a value, so the paper reads the record as it is at that moment and sees what
    // a reply has changed since.
    const record = () => this.recordOf(page)?.mbeautystarsgridinfo[igridid!];
    this.wash.show(conf && igridid ? { istarsid: this.galaxy[page].id, igridid, conf, record } : null);
  }

  private showBeautySelectPanel(): void {
    const { page, position } = this.pick;
    const place = this.galaxy[page].grids[position];
    // Null tells the picker that nobody stands on this star yet.
    const placed = this.recordOf(page)?.mbeautystarsgridinfo[place.id]?.ibeautyid ?? null;
    const onSelected = (index: number, beauty: number) => this.onSelectBeautyToGrid(index, beauty);
    void openPanel<beautygalaxyselectone>(this, PICKER, place.beauties, placed, onSelected);
  }
  onSelectBeautyToGrid(_index: number, ibeautyid: number): void {
    panelOf<beautygalaxyselectone>(this, PICKER)?.hide();
    this.reqSetBeautyStarsGird(ibeautyid);
  }

  reqSetBeautyStarsGird(ibeautyid: number): void {
    const { page, position } = this.pick;
    const igridid = this.getGridIdByIndex(page, position);
    if (!igridid) return;
    // The numbers are copied before the request, because the reply changes the player's records in
    // place; read afterwards, old and new would be equal and no gain would show.
    const before = new Map(this.recordOf(page)?.vexpkattr.map(({ itype, ivalue }) => [itype, ivalue]));
    // Page and position are held from the time of the request, so the reply finds its star even if
    // the player has scrolled on or picked another.
    ask(cmd.CMD_SET_BEAUTY_STARS_GRID, { istarsid: this.galaxy[page].id, igridid, ibeautyid }, () => {
      this.refreshPage(page, position);
      this.showSetBeautyAttrUpgrade(page, before);
    });
  }
  /** Only her face changes; the page itself is built anew when the player comes back to it. */
  private refreshPage(page: number, position: number): void {
    // Fetched again before dataOf runs below, which would otherwise still offer the star just
    // filled as free.
    this.emptySlots = getBeautyGalaxyUnequipSoltList() || [];
    const beauty = this.recordOf(page)?.mbeautystarsgridinfo[this.getGridIdByIndex(page, position)!]?.ibeautyid;
    // The page may not be built at the moment; then its new data is enough.
    if (beauty) (this.pages.getPageviewItem(page) as beautygalaxystars | null)?.updateStarFace(beauty, position);
    this.pageDatas[page] = this.dataOf(page);
    this.pages.refreshPage(this.pageDatas, page, true);
  }
  private showSetBeautyAttrUpgrade(page: number, before: ReadonlyMap<number, number>): void {
    // With 100 of type 5 before and 130 after, plus a new 40 of type 7, it reports 30 and 40: a
    // type not seen before counts from 0. Losses from a change of beauty are left out.
    const gains = (this.recordOf(page)?.vexpkattr ?? [])
      .map(({ itype, ivalue }) => ({ attrNum: ivalue - (before.get(itype) ?? 0), attrKey: itype }))
      .filter(({ attrNum }) => attrNum > 0);
    if (gains.length) showPowerUpTipsMulti(gains);
  }

  // ---- the rest

  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnAttr: () => this.showAttrPanel(),
  };
  showAttrPanel(): void {
    const { exAttrs, attrList } = this.galaxy[this.curPageIndex];
    // Read at the time of the tap, so the panel shows the latest totals; null stands for a
    // constellation without a record.
    const record = this.recordOf(this.curPageIndex) ?? null;
    void openPanel<beautygalaxyattrpanel>(this, ATTRIBUTES, exAttrs, attrList, this.extras, record);
  }

  initEffectAnimation(): void {
    this.scheduleOnce(() => {
      resmanager.loadPrefabAsyn(SKY, (prefab) => {
        // The prefab may arrive after the player has left, when there is no sky left to hang it
        // in.
        if (!this.isValid) return;
        const sky = prefab();
        // Made invisible before it is added, so it doesn't flash up ahead of the fade.
        sky.opacity = 0;
        this.nodeSky.addChild(sky);
        sky.runAction(fadeIn(PAUSE));
      });
    }, PAUSE);
    this.wash.initEffectAnimation();
  }
}
