import { getTips } from '../../data/configdata';
import {
  type Action,
  ClipPlayer,
  Component,
  call,
  delay,
  fadeIn,
  fadeOut,
  type Label,
  moveBy,
  type Node,
  on,
  scaleTo,
  sequence,
  together,
} from '../../engine';
import type { Prefab } from '../../shell/resmanager';

const SECONDS = 3;
const BLINK = 0.1;
const FIRE = 165;
/** The flames reach out above their letter. */
const [FIRE_Y, FIRE_SIZE] = [-24, 1.35];

/** A band of silk across the stage for the last two: four burning letters, and the others' comments. */
export class showdown extends Component {
  midbg!: Node;
  midBiglab!: Label[];
  toastlab!: Label[];
  BurningEffect?: Prefab;
  private burning = false;

  /** Shown for about three seconds. */
  play(names: readonly string[]): Action {
    this.light();
    const lasting = (action: Action) => sequence(fadeIn(BLINK), action, fadeOut(BLINK));
    const letters = this.letters.map((node, i) => {
      node.opacity = 0;
      const swell = sequence(scaleTo(BLINK, 1.5), fadeIn(BLINK), scaleTo(0.3, 1, 1, 'backOut'));
      return on(node, sequence(delay(0.3 * i), swell, delay(2.6 - 0.3 * i), fadeOut(BLINK)));
    });
    this.midbg.x = -10;
    this.node.active = true;
    this.node.opacity = 0;
    return together(
      sequence(
        on(this.node, lasting(delay(SECONDS))),
        call(() => {
          this.node.active = false;
        }),
      ),
      on(this.midbg, lasting(moveBy(SECONDS, 20, 0))),
      ...letters,
      ...this.comments(names),
    );
  }
  /** Each letter moves together with the fire behind it. */
  private get letters(): readonly Node[] {
    return this.midBiglab.map(({ node }) => node.parent!);
  }
  private light(): void {
    if (this.burning || !this.BurningEffect) return;
    this.burning = true;
    for (const letter of this.letters) {
      const fire = this.BurningEffect();
      fire.opacity = FIRE;
      fire.setPosition(0, FIRE_Y);
      fire.scale = FIRE_SIZE;
      letter.insertChild(fire, 0);
      fire.getComponent(ClipPlayer)?.play('property');
    }
  }
  /** Each of them says something else, as far as there is something to say. */
  private comments(names: readonly string[]): Action[] {
    const words = getTips('fightbulletscreenstr').split('|');
    return this.toastlab.flatMap((label, i) => {
      const { node } = label;
      node.opacity = 0;
      if (!names[i] || !words.length) return [];
      label.text = `${names[i]}:${words.splice(Math.floor(Math.random() * words.length), 1)[0]}`;
      node.x = 590 - 100 * Math.random();
      return [on(node, sequence(fadeIn(BLINK), moveBy(SECONDS, -300 - 1000 * Math.random(), 0), fadeOut(BLINK)))];
    });
  }
}
