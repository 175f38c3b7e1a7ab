import { CHEST, type Fit, WAY } from '../../art/effect';
import { type Clip, ClipPlayer, Component, type Node, type Point } from '../../engine';

/** The ground below a fighter, and below a beauty; where all fight at once, so far below a fighter's middle. */
const [GROUND, BEAUTY_GROUND, LANE_GROUND] = [-225, -48, -125];
/** Beauties stand nearer to the middle than this, and so far beside the place that is theirs. */
const [BEAUTIES, BEAUTY_ASIDE] = [250, 30];
/** Sizes of the cut-outs beside a single fighter's. */
const [AT_BEAUTY, IN_LANES, ON_HEAD] = [0.64, 0.5, 0.34];
/** A strike over a long way is larger, so that it stays one. */
const [LONG_WAY, LARGEST_IN_LANES] = [1300, 0.76];

/** What the battle tells of its stage; the component `actionfactory`. */
interface Stage extends Component {
  readonly mutimode: boolean;
  getPos(isLeft: boolean): Point;
}

/** Fits an effect to its place: feet on the ground, smaller among many, and a strike all the way to whoever is struck. */
export class effectfit extends Component {
  fit: Fit = { to: 'node' };
  /** The clips as they were drawn. */
  private drawn: readonly Clip[] = [];
  private ways: { readonly node: Node; readonly x: number }[] = [];
  private reached = '';

  private get art(): Node {
    return this.node.children[0];
  }
  private get player(): ClipPlayer {
    return this.getComponent(ClipPlayer)!;
  }

  override onEnable(): void {
    if (this.fit.to === 'node') return;
    const { parent } = this.node;
    const stage = parent?.getComponent<Stage>('actionfactory');
    if (stage) this.stand(stage);
    else if (parent?.getComponent('head')) this.resize(ON_HEAD, -CHEST * ON_HEAD);
  }

  private stand(stage: Stage): void {
    const { x, y, scaleX, scaleY } = this.node;
    const { unit = 1, inLanes = IN_LANES } = this.fit;
    const isLeft = x < 0;
    const atBeauty = !stage.mutimode && Math.abs(x) < BEAUTIES;
    const groundOf = (left: boolean) => (stage.mutimode ? stage.getPos(left).y + LANE_GROUND : GROUND);
    const ground = atBeauty ? BEAUTY_GROUND : groundOf(isLeft);
    const far = this.ways.length ? Math.min(LARGEST_IN_LANES, Math.abs(stage.getPos(!isLeft).x - x) / LONG_WAY) : 0;
    const size = atBeauty ? AT_BEAUTY / Math.abs(scaleY) : (stage.mutimode ? Math.max(inLanes, far) : 1) / unit;
    this.resize(size, (ground - y) / scaleY);
    this.art.x = atBeauty ? BEAUTY_ASIDE / Math.abs(scaleX) : 0;
    if (!this.ways.length) return;
    // A beauty is smaller than a fighter, so the effect has to rise on its way to the other's chest.
    const climb = atBeauty ? CHEST * (1 - AT_BEAUTY) : 0;
    const target = { x: stage.getPos(!isLeft).x, y: groundOf(!isLeft) + climb };
    this.reach(((target.x - x) / scaleX - this.art.x) / size, (target.y - ground) / scaleY / size);
  }
  private resize(size: number, y: number): void {
    this.art.scaleX = size;
    // Some effects of the left side hang upside down.
    this.art.scaleY = size * Math.sign(this.node.scaleY || 1);
    this.art.y = y;
  }

  // ---- the way from the striker to the struck

  override onLoad(): void {
    this.drawn = this.player.clips;
    this.ways = this.art.children.filter(({ name }) => name.startsWith('way')).map((node) => ({ node, x: node.x }));
  }
  /** Leads every step of the way over the gap, however far and high the other one stands. */
  private reach(dx: number, dy: number): void {
    const key = `${Math.round(dx)}/${Math.round(dy)}`;
    if (key === this.reached) return;
    this.reached = key;
    for (const { node, x } of this.ways) node.setPosition((x / WAY) * dx, (x / WAY) * dy);
    this.player.clips = this.drawn.map((clip) => ({
      ...clip,
      tracks: clip.tracks.flatMap((track) => {
        if (!/\/way\d+$/.test(track.path)) return [track];
        const towards = (to: number) => track.keys.map(([time, x, ease]) => [time, (x / WAY) * to, ease] as const);
        return [
          { ...track, keys: towards(dx) },
          { ...track, property: 'y' as const, keys: towards(dy) },
        ];
      }),
    }));
  }
}
