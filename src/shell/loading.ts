import { getRandomBeautyName, getStringValue, getTips } from '../data/configdata';
import { FightType, shared } from '../data/constants';
import { postEvent } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Component, call, fadeOut, fetchFile, type Label, type Node, sequence, stage, delay as wait } from '../engine';
import { checkIsQuickGamePlatform } from './gates';
import { getPersistRootComponent, sceneData, shell } from './shell';

/** How often a fight's resources are asked for before it begins without them. */
const TRIES = 3;
/** Whoever hasn't come to a fight yet needs none of it. */
const loadFightResource = (done: () => void): void =>
  void fetchFile(() => import('./fightresources'), TRIES).then((fights) => fights.loadFightResource(done), done);

const DOTS = ['.', '..', '...'];
/** Seconds between two looks at the texts. */
const BEAT = 0.3;
const WORD_SECONDS = 3;
/** Spoken lines of this table's first rows stand under the name of a beauty. */
const WORDS = 63;
/** Deals the words out among those who may say them. */
const SPREAD = 0.618;
const FIGHT_WORDS = 8000;
/** Seconds between two looks whether a battle's scene stands. */
const LOOK = 0.05;
/** Seconds, at the pace of the fight, after which it begins with what has come over the line. */
const PATIENCE = 90;
/** The scene starts while the picture gives way to it. */
const FADE = 0.3;
const isEntered = () => stage.isShown && stage.sceneName === shell.SceneData.scene;

/** Covers the screen while a battle or a slow scene loads, with something to read. */
export class loading extends Component {
  /** Two pictures; one of them is seen. */
  backgrounds!: Node[];
  loadinglab!: Label;
  tipslab!: Label;
  desclab!: Label;
  bottomnode!: Node;
  private idx = 0;
  private waited = 0;
  private lastwordtime = 0;
  dofightloading = false;

  private show(background: number): void {
    this.backgrounds.forEach((node, i) => {
      node.active = i === background;
    });
    this.node.stopAllActions();
    this.node.opacity = 255;
    this.node.active = true;
  }

  /** Loads the battle's resources and is gone a second after the last; a story without a battle needs none and shows for four. */
  startLoading(done: () => void): void {
    this.dofightloading = true;
    const data = sceneData<{ fighttype?: number; mapid?: number; levelid?: number; plotid?: number }>();
    const first = data?.fighttype === FightType.Pve && data.mapid === 1 && data.levelid === 1;
    this.idx = 0;
    this.bottomnode.active = !first;
    this.loadinglab.node.setPosition(490, first ? -316 : -232);
    this.tipslab.text = getTips('littletip') + getTips('colon');
    const row = FIGHT_WORDS + Math.max(1, Math.floor(4 * Math.random()));
    this.desclab.text = getStringValue('beautytalk', row, 'dialogue');
    this.show(first ? 0 : Math.min(1, Math.floor(1.5 * Math.random())));
    const fights = shell.SceneData.scene !== 'FightPlotScene' && Boolean(getUserDb('pkReport')?.vonerounddata.length);
    if (data?.plotid && !fights) return this.loadEndAction(4, done);
    const begin = () => this.dofightloading && this.loadEndAction(1, done);
    const load = call(() => loadFightResource(begin));
    this.node.runAction(sequence(wait(0.1), load, wait(PATIENCE), call(begin)));
  }
  loadEndAction(delay: number, done: () => void): void {
    this.node.stopAllActions();
    const end = call(() => {
      // The end is announced only when the new scene has been entered, since it has to hear it.
      if (!isEntered()) return this.loadEndAction(LOOK, done);
      done();
      this.loadEnd();
    });
    this.node.runAction(sequence(wait(Math.max(LOOK, delay - FADE)), end));
  }
  loadEnd(): void {
    this.dofightloading = false;
    this.giveWay();
    loading.startFight();
  }
  private giveWay(): void {
    this.node.stopAllActions();
    this.node.runAction(
      sequence(
        fadeOut(FADE),
        call(() => this.abandon()),
      ),
    );
  }
  /** Ends at once. */
  abandon(): void {
    this.dofightloading = false;
    this.node.stopAllActions();
    this.node.active = false;
  }

  /** The same without a picture. */
  static loadFight(done: () => void): void {
    const begin = () => {
      if (!isEntered()) return getPersistRootComponent()?.scheduleOnce(begin, LOOK);
      done();
      loading.startFight();
    };
    loadFightResource(begin);
  }
  private static startFight(): void {
    shared.FIGHT_SCENE_RES_LOAD_FINISH = true;
    postEvent(userEvent.startfight);
  }

  /** A battle that loads keeps the picture to itself. */
  startCommLoading(): void {
    if (this.dofightloading) return;
    this.bottomnode.active = true;
    this.loadinglab.text = `${getTips('loading')}...`;
    this.loadinglab.node.setPosition(390, -232);
    this.show(1);
    this.showRndBeautyWord();
  }
  updateLoadingStatus(done: number, total: number): void {
    const share = total > 0 ? `(${((100 * done) / total).toFixed(2)}%)` : '...';
    this.loadinglab.text = getTips('loading') + share;
    if (done >= total) this.endCommLoading();
  }
  /** `unseen`: the scene was there first. */
  endCommLoading(unseen = false): void {
    if (this.dofightloading || !this.node.active) return;
    if (unseen) this.abandon();
    else this.giveWay();
  }

  showRndBeautyWord(): void {
    this.lastwordtime = 0;
    const row = Math.max(1, Math.floor((WORDS + 1) * Math.random()));
    // Speaker and line are chosen by the same number, so that each beauty has lines of her own.
    this.tipslab.text = (getRandomBeautyName((row * SPREAD) % 1) || getTips('littletip')) + getTips('colon');
    this.desclab.text =
      getStringValue('beautytalk', row, 'dialogue') || getTips(checkIsQuickGamePlatform() ? 'quickgametips' : 'firstloadingtips');
  }

  override update(dt: number): void {
    this.lastwordtime += dt;
    this.waited += dt;
    if (this.waited < BEAT) return;
    this.waited = 0;
    if (this.dofightloading) {
      this.loadinglab.text = getTips('loading') + DOTS[this.idx];
      this.idx = (this.idx + 1) % DOTS.length;
    } else if (this.lastwordtime > WORD_SECONDS) this.showRndBeautyWord();
  }
}
