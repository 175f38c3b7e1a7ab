import { getServerTime, isPveLvLimitActiveOpen, mirror } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { ClipPlayer, fadeIn, type Node, type Point, stage } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_PVE_ROBOT_OPEN_MAP,
  ParamWrapper_SORP as cmd,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  PVE_PK_PLAYER,
  type THotDataInfo,
} from '../../proto';
import { loadPrefab } from '../../resources';
import { isSceneCovered } from '../../shell/blacklayer';
import { effectPrefab } from '../../shell/effectprefab';
import { zoneIDuin } from '../../shell/gamerules';
import { openPanel } from '../../shell/openpanel';
import { showAwardAction } from '../../shell/toasts';
import { simpleani } from '../../shell/widgets/simpleani';
import { flyAwards } from '../idle/awardflight';
import { concern } from './concern';
import type { player } from './player';
import type { pvemonster } from './pvemonster';
import type { pveopponentinfopanel } from './pveopponentinfopanel';

const MOST = 5;
/** How many of them walk near the player. */
const NEAR = 3;
/** Lamps between one and the next when they set out. */
const STRETCH = 3;
/** A courier, a mule driver, a kite flyer, somebody with an umbrella and one who hangs up lanterns. */
const TRAVELLERS = [20_064, 20_052, 20_043, 20_048, 20_050];
/** Seconds from the decision to the request, and to the avatar's next stroll; and between two strolls. */
const PAUSE = { request: 1, stroll: 2, between: 8 };
const STROLL = { spots: 3, ways: 6 };
/** How near and how far from the city's name the avatar passes his time, beside the way to the next level. */
const AROUND = { nearest: 50, more: 70, x: -75, y: -20 };
/** While somebody leads the avatar he hardly leaves his place beside the boss. */
const LED = { nearest: 5, more: 7, x: -125, y: -58 };
/** The bandit waits on the far side of the spot. */
const BANDIT = { x: 50, y: 23 };
const BLOWS = 4.5;
/** How often the dust hides it all. */
const BRAWLS = 0.3;
const CLOUD = { y: 62, scale: 0.8, clips: ['smoke_1', 'smoke_1', 'smoke_1', 'smoke_1', 'smoke_2'] } as const;

/** Who else walks the map: other players, and the bandit with whom the avatar passes his time. */
export class rivals extends concern {
  /** Blows are being exchanged in a cloud of dust. */
  playerPkSmokePlaying = false;
  private fakePlayers: player[] = [];
  private monster: pvemonster | null = null;
  private playerPKSmokeEffect: Node | null = null;
  /** On which side of the avatar the bandit stands. */
  private minimanPkDir = 1;
  private minimanAutoMove = false;
  private lastNormalMoveTime = 0;

  // ---- other players

  reqPveRandPlayer(): void {
    const request = () => ask(cmd.CMD_PVE_RAND_PLAYER, {}, () => void this.createFakePlayers(), { waiting: false });
    this.scheduleOnce(request, PAUSE.request);
  }
  private async createFakePlayers(): Promise<void> {
    if (!isPveLvLimitActiveOpen(COMMCONF_PVE_ROBOT_OPEN_MAP)) return;
    const build = await loadPrefab('prefabs/pve/playerother');
    if (!this.isValid) return;
    for (const { node } of this.fakePlayers) node.destroy();
    this.fakePlayers = [];
    const rivals = Object.values(getUserDb('pveRandPlayerDB')?.mpverandplayer ?? {}).slice(0, MOST);
    const cards = rivals.flatMap(({ sthotdatainfo }) => sthotdatainfo ?? []);
    const before = cards.map(({ izoneid, suin }) => this.placeBefore(zoneIDuin(izoneid, suin)));
    // With somebody new among them all begin anew, or two might share a place.
    const areKnown = before.every(Boolean);
    for (const [i, card] of cards.entries()) this.createOneFakePlayer(build(), card, i, areKnown ? before[i] : undefined);
  }
  /** Where somebody stood when the player left for a fight. */
  private placeBefore(key: string | undefined): Point | undefined {
    return this.scene.isFromeFight ? getUserDb('fakeplayerPos')?.find(({ uin }) => uin === key)?.pos : undefined;
  }
  /** Each has a stretch of road of his own: in the player's land, or in the one before. */
  protected roadOf(place: number, _before?: Point): readonly Point[] {
    const { land, curPassChapter } = this.scene;
    return land.strollOf(place < NEAR ? curPassChapter : curPassChapter - 1);
  }
  private createOneFakePlayer(node: Node, card: THotDataInfo, place: number, before?: Point): void {
    const { izoneid, suin, mhotdata: texts } = card;
    const { land } = this.scene;
    const key = zoneIDuin(izoneid, suin) ?? '';
    const road = this.roadOf(place, before);
    const figure = node.getComponent<player>('player')!;
    land.node.addChild(node, 40);
    this.fakePlayers.push(figure);
    figure.setBackGround(land.node);
    figure.setMapSize(land.node);
    if (before) node.setPosition(before.x, before.y);
    else figure.setCurChapterPosition(road[(STRETCH * place + Math.floor(Math.random() * STRETCH)) % road.length]);
    figure.showNickName(texts[HOT_DATA_NICK] ?? '', key);
    figure.showLevel(Number(texts[HOT_DATA_LVL]) || 1);
    figure.setLook(TRAVELLERS[Number(suin) % TRAVELLERS.length] ?? TRAVELLERS[0]);
    figure.setClickCallback(this.fakePlayerClick, this);
    figure.startFakePlayerAutoMove(road);
    node.opacity = 0;
    node.runAction(fadeIn(0.5));
  }
  private readonly fakePlayerClick = (key: string): void => {
    const rivals = getUserDb('pveRandPlayerDB');
    const rival = Object.values(rivals?.mpverandplayer ?? {}).find(
      ({ sthotdatainfo: card }) => card && zoneIDuin(card.izoneid, card.suin) === key,
    );
    if (!rival?.sthotdatainfo) return;
    const { sthotdatainfo: card, staward } = rival;
    const left = rivals?.ipknums ?? 0;
    void openPanel<pveopponentinfopanel>(this.scene, 'pve/pveopponentinfopanel', card, staward, PVE_PK_PLAYER, left);
  };

  /** The places of everybody, kept over a battle. */
  recordPlayerPosPreFight(): void {
    const placeOf = ({ x, y }: Node): Point => ({ x, y });
    setUserDb('playerpos', placeOf(this.scene.player.node));
    setUserDb(
      'fakeplayerPos',
      this.fakePlayers.map(({ playerUin, node }) => ({ uin: playerUin, pos: placeOf(node) })),
    );
  }
  stopAllPlayersMove(): void {
    this.minimanAutoMove = false;
    for (const figure of [this.scene.player, ...this.fakePlayers]) figure.stopMove();
  }

  // ---- those who have beaten the player

  /** The entrance shows by itself when there is somebody to pay back. */
  manageRevengeOpen(): void {
    if (isPveLvLimitActiveOpen(COMMCONF_PVE_ROBOT_OPEN_MAP)) ask(cmd.CMD_PVE_GET_REVENGE_LIST, {}, undefined, { waiting: false });
  }
  showPveRevengePanel(): void {
    void openPanel(this.scene, 'pve/pverevengepanel');
  }

  // ---- the avatar passes his time

  minimanStartAutoMove(): void {
    this.minimanAutoMove = true;
    this.makePlayerNormalMove();
  }
  pausePlayerNormalMove(): void {
    this.minimanAutoMove = false;
  }
  resumePlayerNormalMove(): void {
    this.minimanAutoMove = true;
    this.makePlayerNormalMove();
  }
  /** Whether nobody else has a say in what the avatar does. */
  private get isFree(): boolean {
    const { aftermath, canTravelMove, controls, panelIsPoped } = this.scene;
    const isBound = controls.isMoveingToDest || controls.mapautomove || aftermath.isEnteringLand;
    return canTravelMove && !panelIsPoped && !isBound && controls.noOperationTimeOutOfTime;
  }
  protected spot(): Point {
    const { land, curPassChapter, guide } = this.scene;
    const { nearest, more } = guide.forceguide ? LED : AROUND;
    const offset = () => {
      const share = Math.random() * 2 - 1;
      return share > 0 ? nearest + more * share : more * share - nearest;
    };
    const { x, y } = land.placeOf(curPassChapter);
    if (guide.forceguide) return { x: x + LED.x + offset(), y: y + LED.y + offset() };
    // Places above the city would lie in the sky, so the offset goes down only.
    return { x: x + AROUND.x - Math.abs(offset()), y: y + AROUND.y - Math.abs(offset()) };
  }
  makePlayerNormalMove(): void {
    if (!this.minimanAutoMove) return;
    this.unschedule(this.stroll);
    this.scheduleOnce(this.stroll, PAUSE.stroll);
  }
  private readonly stroll = (): void => {
    const { player } = this.scene;
    const now = getServerTime();
    if (!this.isFree || this.playerPkSmokePlaying || now - this.lastNormalMoveTime <= PAUSE.between) return;
    player.resetSpeedToNormal();
    const spots = Array.from({ length: STROLL.spots }, () => this.spot());
    player.startAutoMoveBetweenPoints(STROLL.ways, spots);
    this.lastNormalMoveTime = now;
  };

  // ---- the idle skirmish

  /** Time has passed in the camp: the avatar has earned something, one way or the other. */
  createNormalPKAction_2(): void {
    if (!this.isFree || this.playerPkSmokePlaying || this.scene.isBlocking()) return;
    void (Math.random() < BRAWLS ? this.createNormalPKAction() : this.startSkirmish());
  }
  protected async startSkirmish(): Promise<void> {
    const build = await loadPrefab('prefabs/pve/pvemonster');
    // The player may have sent the avatar elsewhere meanwhile.
    if (!this.isValid || !this.isFree) return;
    this.pausePlayerNormalMove();
    const { player, land } = this.scene;
    if (!this.monster) {
      this.monster = build().getComponent<pvemonster>('pvemonster')!;
      land.node.addChild(this.monster.node, 49);
    }
    const { monster } = this;
    const { node } = monster;
    const spot = this.spot();
    this.minimanPkDir = spot.x > player.node.x ? 1 : -1;
    node.setPosition(spot.x + BANDIT.x * this.minimanPkDir, spot.y + BANDIT.y);
    this.createSmoke();
    node.active = false;
    monster.setRandomMonsterData(() => {
      // While the bandit was painted, the player may have sent the avatar to a city.
      if (!this.isFree) return this.resumePlayerNormalMove();
      this.playerPkSmokePlaying = true;
      node.active = true;
      node.scaleX = -this.minimanPkDir * Math.abs(node.scaleX);
      monster.runIdle();
      player.setCallBack(this, this.createMiniManPK);
      player.setNeedCallBack(true);
      player.moveToDest([spot], false);
    });
  }
  private readonly createMiniManPK = (): void => {
    this.monster?.doAttackList(this.minimanPkDir);
    this.scene.player.doAttackList(this.minimanPkDir);
    this.scheduleOnce(this.finishSkirmish, BLOWS);
  };
  private readonly finishSkirmish = (): void => {
    this.popFakeIdleAward();
    this.createSmoke();
    this.endSkirmish();
    this.resumePlayerNormalMove();
  };
  /** What an interval brings flies from the bandit to the cart, where it has been counted already. */
  private popFakeIdleAward(): void {
    const { idle, node } = this.scene;
    const { monster } = this;
    if (!monster || !idle.cart.node.active || isSceneCovered()) return;
    const at = node.toNode(monster.node.toWorld({ x: 0, y: monster.node.height / 2 }));
    const gains = idle.cart.getOnceAcqurieItems().map(({ id }) => ({ iawardid: id }));
    flyAwards(
      node,
      gains,
      () => idle.cart.node,
      () => at,
    );
  }
  /** A brawl that nobody can see, for the dust; its gains are told afterwards. */
  protected async createNormalPKAction(): Promise<void> {
    const build = await loadPrefab('prefabs/guaji_1/smoke_1');
    if (!this.isValid || !this.isFree) return;
    const { player, idle } = this.scene;
    if (!this.playerPKSmokeEffect) {
      this.playerPKSmokeEffect = build();
      player.node.addChild(this.playerPKSmokeEffect.setPosition(0, CLOUD.y));
    }
    const cloud = this.playerPKSmokeEffect;
    const dust = cloud.getComponent(ClipPlayer)!;
    const clips = [...CLOUD.clips];
    const gains = idle.cart.getOnceAcqurieItems();
    Object.assign(cloud, { active: true, scale: CLOUD.scale, opacity: 255 });
    player.stopMove();
    this.playerPkSmokePlaying = true;
    dust.onFinished = () => {
      const next = clips.shift();
      if (next) return void dust.play(next);
      // Without a panel open, the awards fly up; otherwise they would cover it.
      if (!stage.veils.length) {
        mirror.bPveNormalPKAction = true;
        showAwardAction(gains, 'toastaward');
      }
      this.endSkirmish();
    };
    dust.play(clips.shift()!);
  }
  /** The avatar sets off somewhere: whatever blows are exchanged, that ends. */
  endSkirmish(): void {
    this.unschedule(this.finishSkirmish);
    this.playerPkSmokePlaying = false;
    if (this.playerPKSmokeEffect) this.playerPKSmokeEffect.active = false;
    if (this.monster) this.monster.node.active = false;
  }
  /** The bandit comes and goes in a puff of smoke. */
  private createSmoke(): void {
    const { monster } = this;
    if (!monster) return;
    const smoke = effectPrefab('effect/scene/smoke_2');
    monster.node.parent?.addChild(smoke.setPosition(monster.node.x, monster.node.y - BANDIT.y), 50);
    const puff = smoke.getComponent(simpleani);
    if (puff) {
      puff.bcleanup = true;
      puff.playAni('smoke_2');
    }
  }
}
