import { getAllData, getStringValue } from '../../data/configdata';
import { getBeautyDb } from '../../data/datamanager';
import { call, delay, fadeOut, type Node, scaleTo, sequence } from '../../engine';
import { postEffect } from '../../shell/music';
import type { talkitem } from '../../shell/widgets/talkitem';
import { houseconcern } from './houseconcern';

const GUIDE_BEAUTY = 30005;
const GUIDE_LINE = '1';
/** Seconds of silence before she speaks by herself; and how long a line stands. */
const [SILENCE, STANDS] = [5, 3];
const GROWS = 0.15;
/** The paper's least height, and what it has beyond the words: its tail hangs below. */
const [LEAST, MARGIN] = [78, 44];
const TRIES = 100;

interface Line {
  readonly key: string;
  readonly weight: string;
  readonly type: string;
}

/** What she says: an answer to a touch, and now and then something that helps a newcomer. */
export class housetalk extends houseconcern {
  /** The paper with her words, placed at its tail. */
  bubble!: Node;
  talk!: talkitem;
  /** During a guide she says only the guide's own lines. */
  canShowOnlyGuideTalk = false;
  enableAutoTalk = false;
  private talkend = true;
  private lines: readonly Line[] = [];
  private guideLines: readonly number[] = [];
  private autoTalkTimeCount = 2;
  private autoTalkLastNum = 0;

  override onLoad(): void {
    this.lines = Object.keys(getAllData('beautytalk')).map((key) => ({
      key,
      weight: getStringValue('beautytalk', key, 'weight'),
      type: getStringValue('beautytalk', key, 'type'),
    }));
    const marked = this.lines.flatMap(({ type }, i) => (i && type === GUIDE_LINE ? [i] : []));
    this.guideLines = marked.length ? [marked[0], marked.at(-1)! + 1] : [0, 0];
    this.schedule(this.autoTalkTimer, 1);
    this.talk.talklab.node.listen('resize', this.fit);
  }

  /** An answer to a touch. */
  playBeautyTalk(): void {
    if (this.canShowOnlyGuideTalk || !this.talkend) return;
    const own = getStringValue('beautybase', this.house.beautyid, 'talk_id').split('|').filter(Boolean);
    const line = own[Math.min(own.length - 1, Math.floor(Math.random() * own.length))];
    if (!line) return;
    postEffect(`beautysound_${getStringValue('beautytalk', line, 'sound')}`);
    this.showTalkBoard(getStringValue('beautytalk', line, 'dialogue'));
    this.autoTalkTimeCount = SILENCE;
    this.talkend = false;
    this.scheduleOnce(() => {
      this.talkend = true;
    }, 1);
  }

  /** Only the one who guides newcomers speaks by herself, until she and the player are close. */
  checkBeautyAutoTalk(): void {
    const { beautyid } = this.house;
    if (beautyid === GUIDE_BEAUTY) {
      const own = getBeautyDb(beautyid);
      if (!own) return;
      if (own.shfavorlvl <= 0) {
        this.enableAutoTalk = true;
        this.autoTalkTimeCount = SILENCE;
      }
    } else this.enableAutoTalk = false;
    this.clearTalkBoard();
  }
  private readonly autoTalkTimer = (): void => {
    if (!this.enableAutoTalk || this.house.isNewGuide || --this.autoTalkTimeCount > 0) return;
    this.autoTalkTimeCount = SILENCE;
    const [first, end] = this.guideLines;
    if (end <= first) return;
    let at = first;
    for (let tries = 0; tries < TRIES; tries++) {
      this.autoTalkLastNum++;
      at = (this.autoTalkLastNum % (end - first)) + first;
      if (!['', '0'].includes(this.lines[at]?.weight ?? '')) break;
    }
    this.showTalkBoard(getStringValue('beautytalk', this.lines[at]?.key ?? '1', 'dialogue'));
  };

  showTalkBoard(words: string): void {
    if (!words) return;
    const { bubble } = this;
    bubble.stopAllActions();
    this.talk.setData(false, 0, words);
    bubble.active = true;
    bubble.opacity = 255;
    bubble.scale = 0.3;
    bubble.runAction(scaleTo(GROWS, 1));
    bubble.runAction(
      sequence(
        delay(STANDS),
        fadeOut(0.3),
        call(() => this.clearTalkBoard()),
      ),
    );
  }
  /** The paper is as large as her words. */
  private readonly fit = (): void => {
    const { talkbg, talklab } = this.talk;
    talkbg.node.height = Math.max(LEAST, talklab.node.height + MARGIN);
  };
  clearTalkBoard(): void {
    this.bubble.stopAllActions();
    this.bubble.active = false;
  }
}
