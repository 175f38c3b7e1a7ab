import { GXMusic } from '../data/gxmusic';
import { Node, services, stage } from '../engine';
import { audiomanager } from '../shell/music';
import { resmanager } from '../shell/resmanager';
import type { battlestage } from './playback/battlestage';

/** Scenes from which a battle has been prepared; once is enough for each. */
const prepared = new WeakSet<Node>();

/**
 * Fetches and paints what a battle begins with while the player still makes up his mind, in the time that the running scene
 * leaves free. `ground` is the number of its battlefield.
 */
export async function rehearseBattle(ground = 0): Promise<void> {
  const { scene, screen } = stage;
  if (!scene || !screen || prepared.has(scene)) return;
  prepared.add(scene);
  resmanager.fetchFightResource();
  const { FIGHT_START, PET_ON, PET_DIE, SKILL_PRE, HURT, AttackNormal } = GXMusic;
  audiomanager.prepare(FIGHT_START, PET_ON, PET_DIE, SKILL_PRE, HURT, AttackNormal);
  const name = services.storage.get('mutifight') === 'true' ? 'MutiFightScene' : 'FightScene';
  const build = await stage.findScene(name).catch(() => null);
  if (!build) return;
  resmanager.getPrefabCacheAsyn('loading', 0, (overlay) => {
    // Many battles begin with a story, so its panel is loaded, too.
    resmanager.loadPrefabAsyn('common/conversation', (story) => {
      if (stage.scene !== scene) return;
      const battle = build();
      battle.getComponent<battlestage>('battlestage')?.loadBackGround(ground);
      void screen.rehearse(new Node('rehearsal').addChild(overlay()).addChild(battle).addChild(story()), false);
    });
  });
}
