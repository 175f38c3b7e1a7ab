import { getGeneralDb } from '../../data/datamanager';
import { Component, call, delay, fadeOut, type Node, on, sequence, together } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import { spinectrl } from '../../shell/widgets/spinectrl';
import { pet } from '../pet';

const SCALE = 0.8;
const STRIKE = 'attack01';
/** Seconds before the general strikes, from there to his new form, then of standing still, and of fading out. */
const [COME, CHANGE, STAY, GO] = [0.3, 0.4, 0.68, 0.3];
const STRIKE_SECONDS = 0.8;

/** A general who has risen strikes once in his new strength. */
export class stepctrl extends Component {
  /** Where he stands. */
  petpos!: Node;
  bg!: Node;
  private figure: pet | null = null;

  /** A general's id, or an own one's number; with `isCompose` he keeps the looks in which he comes. */
  setInfo(id: number, isCompose = false): void {
    const own = isCompose ? null : getGeneralDb(id);
    this.bg.opacity = 255;
    this.figure ??= this.make();
    if (!this.figure) return;
    this.figure.node.opacity = 255;
    this.figure.initHero(own?.iid ?? id);
    const { figure } = this;
    this.node.runAction(
      sequence(
        delay(COME),
        call(() => figure.getComponent(spinectrl)?.attack(STRIKE)),
        delay(CHANGE),
        call(() => {
          if (own) figure.resetSkin(id);
        }),
        delay(STRIKE_SECONDS - CHANGE + STAY),
        together(on(this.bg, fadeOut(GO)), on(figure.node, fadeOut(GO))),
      ),
    );
  }
  private make(): pet | null {
    const figure = resmanager.instantiate('pet', 0)?.getComponent(pet) ?? null;
    if (!figure) return null;
    figure.node.scale = SCALE;
    this.petpos.addChild(figure.node);
    return figure;
  }
}
