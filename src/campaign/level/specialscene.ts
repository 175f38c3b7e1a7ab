import type { plottalk, Story } from '../../common/plottalk';
import { mirror } from '../../data/datamanager';
import { showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';

/** A level that is played otherwise than by a fight. */
export abstract class specialscene extends scenebase {
  /** Back to where the player came from; the campaign map goes on as after a battle. */
  fightOver(): void {
    const { type, result, fromscene } = shell.SceneData;
    const data = { isfightscene: true, gotbeatyid: mirror.beautyGotId };
    showScene(fromscene || 'PveMainScene', { type, result, data }, true);
  }
  protected override escape(): void {
    this.fightOver();
  }
  protected talk(story: Story, shadow: boolean): Promise<plottalk | null> {
    return openPanel<plottalk>(this, 'common/conversation', story, shadow);
  }
}
