import { generalFigure } from '../../art/puppet';
import { Component, Figure, Mask, Node } from '../../engine';

/** The lit sheet of the stage. */
const SHEET = { width: 136, height: 80 };
const HEIGHT = 0.19;
const SHADOW = '#5a2416';
/** Seconds from blow to blow, and from a blow to its answer. */
const PAUSE = 2.6;
const ANSWER = 0.35;
const HEROES = [20001, 20012];

/** Two shadows on the stage of the seven lands, who take turns with each other. */
export class shadowplay extends Component {
  figures!: readonly Figure[];
  private turn = 0;

  override onLoad(): void {
    for (const figure of this.figures) {
      figure.play('idle', true);
      figure.onComplete = (animation) => animation !== 'idle' && figure.play('idle', true);
    }
    this.schedule(this.strike, PAUSE);
  }
  private readonly strike = (): void => {
    const other = this.figures[this.turn];
    this.turn = 1 - this.turn;
    this.figures[this.turn].play('attack01');
    this.scheduleOnce(() => other.play('hurt'), ANSWER);
  };
}

/** The play on a stage whose floor is there. */
export function shadowPlayAt(x: number, y: number): Node {
  const node = new Node('shadowplay').setSize(SHEET.width, SHEET.height).setAnchor(0.5, 0).setPosition(x, y);
  node.addComponent(Mask);
  const figures = HEROES.map((id, i) => {
    const side = i ? 1 : -1;
    const actor = new Node('actor').setPosition(side * 30, 3);
    actor.scale = HEIGHT;
    actor.scaleX = -side * HEIGHT;
    actor.color = SHADOW;
    node.addChild(actor);
    const figure = actor.addComponent(Figure);
    figure.data = generalFigure(id, 0, 'tiny');
    return figure;
  });
  return node.with(shadowplay, { figures });
}
