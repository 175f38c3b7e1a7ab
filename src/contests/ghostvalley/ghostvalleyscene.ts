import { monsterFoes } from '../../battle/lineup/foeline';
import type { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { innerguide } from '../../common/innerguide';
import { levelpassawardfloatbox } from '../../common/levelpassawardfloatbox';
import { getCommConfInt, getDataBy1Key, getTips } from '../../data/configdata';
import { ATT_TYPE, BuyType, GHOST_VALLEY_MODE } from '../../data/constants';
import { getServerTime, isRankActivePuttingOn, isRunning, setGuideValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { getCountDownTime } from '../../data/times';
import { type Node, type RichText, stage } from '../../engine';
import { reqGetTaskListInfo } from '../../net/requestprotocol';
import {
  COMMCONF_INSTANCE_FIVE_ELEMENTS_INIT_LINEUP_NUMS,
  COMMCONF_INSTANCE_FIVE_ELEMENTS_LAYER_ALL_LINEUP,
  ITEMID_SECRET_TALLY,
} from '../../proto';
import type { backdrop } from '../../shell/backdrop';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene } from '../../shell/navigation';
import { getFiveEleAttName } from '../../shell/numbers';
import { openPanel, panelOf } from '../../shell/openpanel';
import type { Prefab } from '../../shell/resmanager';
import { resmanager } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { ghostvalleyfirstdownpanel } from './ghostvalleyfirstdownpanel';
import type { ghostvalleylevelinfopanel, Valley } from './ghostvalleylevelinfopanel';
import type { ghostvalleylevelitem, LayerEntry } from './ghostvalleylevelitem';
import { type Layer, type LayerRow, layersAround, passedLayers, towers } from './towers';
import type { valleyranking } from './valleyranking';
import type { valleytallies } from './valleytallies';

const FIRST_VISIT = 51;
/** Until the panels that a step has opened stand. */
const PAUSE = 0.6;
const INFO = 'ghostvalley/ghostvalleylevelinfopanel';
const LINE_UP = 'pve/pvelinepanel';
const FIRSTS = 'ghostvalley/ghostvalleyfirstdownpanel';
const PANELS = [FIRSTS, INFO, 'ghostvalley/ghostvalleyrankpanel'];
const BOX = 'ghostvalley/levelpassawardfloatbox';
const MOST_GENERALS = 5;

interface Visit {
  readonly atttype?: number;
  readonly indeguideid?: number;
  readonly guidetopetid?: number;
}

/** The valley that repeats every fighter who ever crossed it: a tower that is climbed layer by layer. */
export class ghostvalleyscene extends scenebase implements Valley {
  listLevel!: listview;
  tallies!: valleytallies;
  ranking!: valleyranking;
  lblActiveTips!: RichText;
  tipstitle!: Node;
  nodeLevelPassFloatBox!: Node;
  /** Of those who walk in the valley itself. */
  footsteps!: Node;
  scenery!: { readonly behind: backdrop; of(kind: number): Parameters<backdrop['setScenery']>[0] };
  prfbGVLevelItem?: Prefab;

  tower = towers[ATT_TYPE.ATT_ALL];
  private around: ReturnType<typeof layersAround> = null;
  private activityEnd = 0;
  /** When the clock was looked at last. */
  private second = 0;
  private box: levelpassawardfloatbox | null = null;
  /** The milestone that brings this general's keepsakes is shown once. */
  private guideToPet = 0;

  private get visit(): Visit {
    return (shell.SceneData.enable && (shell.SceneData.data as Visit | null)) || {};
  }

  override onLoad(): void {
    super.onLoad();
    // Whichever way has led here, no finger points to the valley any more.
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST, true);
    const { atttype = 0, guidetopetid = 0 } = this.visit;
    this.tower = towers[atttype] ?? this.tower;
    this.guideToPet = shell.SceneData.isbackscene ? 0 : guidetopetid;
    this.scenery.behind.setScenery(this.scenery.of(this.tower.kind));
    this.footsteps.active = this.tower.kind === ATT_TYPE.ATT_ALL;
    this.updateView();
  }
  override start(): void {
    super.start();
    this.buildLevel();
    // What is climbed while only the result is on show counts for nothing.
    const activity = isRankActivePuttingOn((ranking) => ranking && isRunning(ranking), this.tower.ranking);
    this.activityEnd = activity?.iendtime ?? 0;
    this.lblActiveTips.node.active = this.tipstitle.active = this.activityEnd > 0;
    this.scheduleOnce(() => resmanager.loadSceneAllPrefabs(PANELS), 0.5);
    this.reloadTask();
    // The guide points at a gate, so it waits until the tower has been built.
    const { indeguideid } = this.visit;
    if (indeguideid) this.scheduleOnce(() => this.guide.begin(indeguideid), PAUSE);
  }
  override update(): void {
    const now = getServerTime();
    if (!this.activityEnd || now === this.second) return;
    this.second = now;
    const { isend, countdown } = getCountDownTime(this.activityEnd, true);
    this.lblActiveTips.text = `<color=#00ff00>${isend ? '' : countdown}</color>${getTips('richbackfinish')}`;
  }

  // ---- the tower

  /** It stands from the lower edge of the screen to the upper one. */
  override onResize(): void {
    const { list } = this.listLevel;
    for (const node of [list!.node, list!.view!]) node.height = stage.size.height;
    this.buildLevel();
  }
  updateView(): void {
    this.around = layersAround(this.tower);
    if (this.around) this.ranking.load(this.tower.ranking);
  }
  /** The layer that is next stands in the middle, with those above it in sight. */
  buildLevel(): void {
    const { layers, at } = this.around ?? { layers: [], at: 0 };
    const open = (layer: Layer) => this.showLevelInfoPanel(layer);
    const entries: LayerEntry[] = layers.map((layer) => ({ ...layer, kind: this.tower.kind, open }));
    this.listLevel.show(entries, { at: Math.max(0, at - 1) });
    const step = this.listLevel.getItemsSpace(1);
    this.listLevel.setListOffset({ x: 0, y: Math.max(0, (at + 0.5) * step - stage.size.height / 2 - step * 0.1) });
  }

  showLevelInfoPanel(layer: Layer): void {
    const shown = openPanel<ghostvalleylevelinfopanel>(this, INFO, layer, this.tower);
    // Without a line-up, that panel comes first, and the guide goes on after it.
    void shown.then((panel) => panel?.hasLine && this.guide.goOn());
  }
  showFirstDownPanel(layer: number): void {
    void openPanel<ghostvalleyfirstdownpanel>(this, FIRSTS, layer, this.tower);
  }
  /** Towers of an element let in only their own, and not many of them at first. */
  showPveLinePanel(lineUp: number): void {
    const { kind, element } = this.tower;
    const monsters = this.around?.layers[this.around.at]?.row.monster;
    const showFoe = (panel: pvelinepanel | null) => monsters && panel?.showFoe(monsterFoes(monsters));
    if (kind === ATT_TYPE.ATT_ALL)
      return void commpanelmanager.showPveLinePanel(this, lineUp, null, element, MOST_GENERALS).then(showFoe);
    const isEarly = passedLayers(this.tower) + 1 < getCommConfInt(COMMCONF_INSTANCE_FIVE_ELEMENTS_LAYER_ALL_LINEUP);
    const most = isEarly ? getCommConfInt(COMMCONF_INSTANCE_FIVE_ELEMENTS_INIT_LINEUP_NUMS) : MOST_GENERALS;
    const hint = getTips('canonlyselectattpet', getFiveEleAttName(kind));
    const shown = commpanelmanager.showPveLinePanel(this, lineUp, null, element, most, hint);
    void shown.then((panel) => {
      showFoe(panel);
      this.guide.goOn();
    });
  }

  // ---- tallies and milestones

  updateSecretTally(): void {
    this.tallies.refresh();
  }
  showSecretTallyBuyPanel(): void {
    const onBought = () => this.updateSecretTally();
    void commpanelmanager.showCommonBuyPanel(this, BuyType.BuySecretTally, ITEMID_SECRET_TALLY, { onBought });
  }
  reloadTask(): void {
    reqGetTaskListInfo(this.tower.milestones, () => this.isValid && this.updateBox());
  }
  private updateBox(): void {
    if (!this.box) {
      const prefab = resmanager.loadPrefab(BOX, () => this.isValid && this.updateBox());
      this.box = prefab?.().getComponent(levelpassawardfloatbox) ?? null;
      if (!this.box) return;
      this.nodeLevelPassFloatBox.addChild(this.box.node);
    }
    this.box.updateData(this.tower.milestones, true);
    this.box.setGetLabelRight(false);
    this.box.setGuideToItem(this.guideToPet);
    this.guideToPet = 0;
  }

  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, this.tower.help),
    btnRank: () => commpanelmanager.showRankPanel(this, this.tower.ranking),
    detailsbtn: () => commpanelmanager.showRankPanel(this, this.tower.ranking),
    levelpassawardbtn: () => commpanelmanager.showLevelPassAwardPanel(this, this.tower.milestones),
  };

  // ---- the first visit to a tower

  /** The open gate, and then who may go in: one touch sends the strongest to their places, or those who have one into the fight. */
  readonly guide = new innerguide(
    this,
    {
      [FIRST_VISIT]: [
        {
          at: () => (this.listLevel.getListItem(this.around?.at ?? 0) as ghostvalleylevelitem | null)?.gate(),
          awaits: () => this.enterFirstLayer(),
        },
        {
          at: () => (this.lineUp ? this.lineUp.generals.list.getListItem(0)?.node : this.level?.btnChallenge.node),
          isVain: () => !(this.lineUp ? this.lineUp.generals.getGeneral(0) : this.level?.btnChallenge.node.active),
          run: () => (this.lineUp ? this.lineUp.fill() : this.level?.btnChallenge.click()),
        },
      ],
    },
    { pause: PAUSE },
  );
  private get lineUp(): pvelinepanel | null {
    return panelOf<pvelinepanel>(this, LINE_UP);
  }
  private get level(): ghostvalleylevelinfopanel | null {
    return panelOf<ghostvalleylevelinfopanel>(this, INFO);
  }
  onPanelRemoveEvent(name: string): void {
    if (name === 'levelpassawardpanel') this.reloadTask();
  }
  private enterFirstLayer(): void {
    const row: LayerRow | undefined = getDataBy1Key('pvefb', this.tower.instance)[0];
    if (row) this.showLevelInfoPanel({ row, mode: GHOST_VALLEY_MODE.CURRENT });
  }
}
