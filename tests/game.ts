import { Gateway } from '../gateway/gateway';
import { localHttp } from '../gateway/local';
import type { Settings } from '../gateway/settings';
import { services, stage } from '../src/engine';
import { driver } from '../src/engine/driver';
import { openResources } from '../src/resources';
import { showScene } from '../src/shell/navigation';
import { enterGame } from '../src/workshop/visitor';

/**
 * The whole game in Node with a server of its own: `const game = await play({ level: 20 }); await game.go('MainScene')`,
 * then the driver's verbs.
 */
export async function play(settings: Partial<Settings> = {}) {
  const gateway = new Gateway({ folder: null, nick: '阿试', ...settings });
  gateway.seed = 1;
  services.http = localHttp(gateway);
  stage.reset();
  openResources();
  await enterGame();
  return {
    ...driver,
    gateway,
    /** Changes the scene as a button would, and waits for the curtain. */
    async go(scene: string, data?: Parameters<typeof showScene>[1]) {
      showScene(scene, data);
      await driver.run(2);
    },
  };
}
