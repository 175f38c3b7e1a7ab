import { characterfullbody } from '../../common/characterfullbody';
import { getCommConfInt, getRowObject } from '../../data/configdata';
import { getProfileDb, getServerTime, type TravelEvent } from '../../data/datamanager';
import { Button, Node, NodePool } from '../../engine';
import { COMMCONF_TRAVEL_GRID_RAND_BOX_TIME, TRAVEL_GRID_EVENT_DISPOSE } from '../../proto';
import { loadPrefab } from '../../resources';
import type { BoxKeeper, mapbox } from '../travel/mapbox';
import type { pvetraveleventmesteryboxani } from '../travel/pvetraveleventmesteryboxani';
import type { pvetraveleventtreasurebox } from '../travel/pvetraveleventtreasurebox';
import type { bossitem } from './bossitem';
import { concern } from './concern';
import { CityClick } from './places';

const BOX_SCALE = 0.5;
const ORDER = 44;
/** The place of the travel boss, where he stands beside its name, and how large he is there. */
const BOSS = { place: 1002, x: 90, y: -105, scale: 0.42, width: 120, height: 210 };

/** What journeys leave on the map: boxes with their countdowns, and the travel boss. */
export class boxes extends concern implements BoxKeeper {
  /** In the order in which they were placed. */
  private allTreasureBoxes: pvetraveleventtreasurebox[] = [];
  private allMesteryBox: pvetraveleventmesteryboxani[] = [];
  private readonly pools = new Map<string, NodePool>();
  private bossItem: bossitem | null = null;
  private travelBoss: Node | null = null;

  /** Whether a box still waits to be opened. */
  get waiting(): boolean {
    return this.allTreasureBoxes.length + this.allMesteryBox.length > 0;
  }
  override onDestroy(): void {
    for (const pool of this.pools.values()) pool.clear();
    if (!this.bossItem?.node.parent) this.bossItem?.node.destroy();
  }

  // ---- boxes

  async makeTreasureBox({ idx }: TravelEvent): Promise<void> {
    const box = await this.place<pvetraveleventtreasurebox>('baoxiang', 'pvetraveleventtreasurebox');
    const now = getServerTime();
    box?.setData(this, idx, now, now + getCommConfInt(COMMCONF_TRAVEL_GRID_RAND_BOX_TIME));
    if (box) this.allTreasureBoxes.push(box);
  }
  async makeMesteryBoxAni(event: TravelEvent): Promise<void> {
    const box = await this.place<pvetraveleventmesteryboxani>('baozang', 'pvetraveleventmesteryboxani');
    box?.setData(this, event, getServerTime());
    if (box) this.allMesteryBox.push(box);
  }
  /** Puts a box where the event takes place: one that has been there before, or a new one. */
  private async place<B extends mapbox>(prefab: string, pool: string): Promise<B | null> {
    const build = await loadPrefab(`prefabs/guaji_1/${prefab}`);
    if (!this.isValid) return null;
    const node = this.pool(pool).get() ?? build();
    node.scale = BOX_SCALE;
    this.scene.encounters.signs.putBeside(node);
    return node.getComponent<B>(pool);
  }
  private pool(name: string): NodePool {
    const known = this.pools.get(name) ?? new NodePool();
    this.pools.set(name, known);
    return known;
  }

  /** A box leaves the map: tapped, or out of time. */
  clickEventBoxCallBack(pool: string, box: mapbox, eventidx: number, settles: boolean): void {
    const { scene } = this;
    const { encounters, controls } = scene;
    controls.resetNoOperationTimer();
    this.pool(pool).put(box.node);
    if (settles) encounters.reqTravelGridEvent(eventidx, TRAVEL_GRID_EVENT_DISPOSE);
    else encounters.refreshBtnRemainEvent();
    const isOther = ({ uniqueid }: mapbox) => uniqueid !== box.uniqueid;
    if (this.allMesteryBox.includes(box as pvetraveleventmesteryboxani)) {
      encounters.showPuzzle(encounters.grideventdb, encounters.travelgridcf);
      this.allMesteryBox = this.allMesteryBox.filter(isOther);
    } else this.allTreasureBoxes = this.allTreasureBoxes.filter(isOther);
  }

  /** Whoever travels on opens the first puzzle, or leaves the first box to the tide. */
  leaveBehind(): void {
    const box = this.allMesteryBox[0] ?? this.allTreasureBoxes[0];
    if (box) this.clickEventBoxCallBack(box.pool, box, box.eventidx, false);
  }

  /** Once each second of the server's time: one box at most runs out of it. */
  tickCallback(): void {
    const late = this.allTreasureBoxes.find((box) => box.refreshCountDown());
    if (late) this.clickEventBoxCallBack(late.pool, late, late.eventidx, false);
    if (!this.bossItem?.node.parent || !this.bossItem.refreshCountDown()) return;
    this.bossItem.node.removeFromParent();
    this.removeBoss();
  }

  // ---- the travel boss

  refreshBossEvent(): void {
    this.removeBoss();
    const boss = getProfileDb()?.sttravelbossdb?.stbossinfo;
    if (!boss?.ibossid || !boss.icurhp || boss.ibosslifetime <= getServerTime()) return;
    // A newer server's boss has no row here.
    const row = getRowObject('monsterConfig', boss.ibossid);
    const general = Number(row?.general_id);
    this.scene.land.showName(BOSS.place);
    void this.showHead(general, boss.ibosslifetime, boss.ibosslv, Number(row?.quality_lvl), Number(row?.attr_category));
    this.showFigure(general);
  }
  private async showHead(...looks: Parameters<bossitem['setItem']>): Promise<void> {
    const build = await loadPrefab('prefabs/pve/bossitem');
    if (!this.isValid) return;
    this.bossItem ??= build().getComponent<bossitem>('bossitem')!;
    const { node } = this.bossItem;
    if (!node.parent) this.scene.node.find('bossitemnode')?.addChild(node);
    this.bossItem.setCallBack(this, this.clickBossItem);
    this.bossItem.setItem(...looks);
  }
  readonly clickBossItem = (): void => this.scene.controls.goTo(CityClick.Boss);

  private showFigure(general: number): void {
    const { land } = this.scene;
    const at = land.placeOf(BOSS.place);
    const figure = new Node('figure').with(characterfullbody).setPosition(0, -BOSS.height / 2);
    const boss = new Node('travelBoss').setSize(BOSS.width, BOSS.height);
    boss.addChild(figure);
    figure.scale = BOSS.scale;
    figure.getComponent(characterfullbody)!.setCharacterID(general, figure);
    boss.addComponent(Button).onClick(this.clickBossItem);
    land.node.addChild(boss.setPosition(at.x + BOSS.x, at.y + BOSS.y + BOSS.height / 2), ORDER);
    this.travelBoss = boss;
  }
  private removeBoss(): void {
    this.scene.land.hideName(BOSS.place);
    this.travelBoss?.destroy();
    this.travelBoss = null;
  }
}
