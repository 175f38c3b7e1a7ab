import { player } from './player';

/** Who may step out from behind a rock. */
const BANDITS = [20_008, 20_024, 20_033];

/** The bandit with whom the avatar crosses blades to pass the time. */
export class pvemonster extends player {
  /** Another one each time. */
  setRandomMonsterData(done: () => void): void {
    this.setLook(BANDITS[Math.floor(Math.random() * BANDITS.length)]);
    done();
  }
  runIdle(): void {
    this.playerani.idle();
  }
  override doAttack(): void {
    this.playerani.playSeriesAni('attack01');
  }
  override doHit(): void {
    this.playerani.playSeriesAni('beattack');
  }
  override doAttackList(direction: number): void {
    this.node.scaleX = direction > 0 ? -Math.abs(this.node.scaleX) : Math.abs(this.node.scaleX);
    this.exchange(['beattack', 'attack01', 'beattack', 'attack01', 'beattack']);
  }
}
