import type { characterfullbody } from '../../common/characterfullbody';
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { Component, type Label, type Node } from '../../engine';
import type { TScoreRankPlayer } from '../../proto';
import { baseIdOf } from './figures';
import { ofBeauties } from './kinds';

/** A name makes room for the face beside it. */
const ROOM = 20;

interface Step {
  readonly body: characterfullbody;
  readonly face: Node;
  readonly head: playerhead;
  readonly name: Label;
}

/** The first three of a ranking on their stage, each as the puppet that stands for them. */
export class podium extends Component {
  steps!: readonly Step[];

  /** Until it is known who stands there. */
  clear(): void {
    for (const { body, face, name } of this.steps) {
      face.active = body.node.active = false;
      name.text = '';
    }
  }
  show(players: readonly TScoreRankPlayer[], type: number): void {
    for (const [i, { body, face, head, name }] of this.steps.entries()) {
      const player = players[i];
      face.active = body.node.active = player !== undefined;
      name.text = player?.snick ?? getTips('noplayerside');
      name.node.x = body.node.x + (player ? ROOM : 0);
      if (!player) continue;
      head.createByServerData(player);
      head.setFrameVisible(false);
      head.showNum(false);
      const { ibeautyvisualid, igeneralvisualid } = player;
      body.setCharacterID(baseIdOf(ofBeauties.includes(type) ? ibeautyvisualid : igeneralvisualid), body.node);
    }
  }
}
