import { FightType } from '../src/data/constants';
import { getUserDb, setUserDb } from '../src/data/userdata';
import { type Node, ScrollView, services, stage } from '../src/engine';
import { driver } from '../src/engine/driver';
import { decode, TPKReportSchema } from '../src/proto';
import { showScene } from '../src/shell/navigation';
import { openPanel } from '../src/shell/openpanel';
import type { chatsyspanel } from '../src/social/chat/chatsyspanel';

/** Frames in which a scene comes to rest, those of a fight that are watched, and those of a list on its way down and up. */
const FRAMES = { rest: 60, fight: 1500, way: 200 };
/** Units that a list moves on with each frame: a strong push of the thumb. */
const SPEED = 25;
/** Lists that scroll less far than this are too short to be measured. */
const LONG = 1000;
const LINES = 500;
const ZONE = 2;

function frames(count: number): Promise<void> {
  const end = stage.frames + count;
  return new Promise((resolve) => {
    const see = () => (stage.frames < end ? requestAnimationFrame(see) : resolve());
    see();
  });
}

async function go(...way: Parameters<typeof showScene>): Promise<Node> {
  const old = stage.scene;
  showScene(...way);
  while (stage.scene === old || !stage.scene || !stage.isShown) await frames(1);
  return stage.scene;
}

/** Its longest list, down and up again. */
async function scroll(on: Node): Promise<void> {
  await frames(FRAMES.rest);
  const length = (list: ScrollView) => list.getMaxScrollOffset().y;
  const lists = on.getComponentsInChildren(ScrollView).filter(({ node }) => node.activeInHierarchy);
  const [list] = lists.sort((a, b) => length(b) - length(a));
  if (!list || length(list) < LONG) throw new Error(`${stage.sceneName} has nothing to scroll`);
  performance.mark('begin');
  for (const step of [SPEED, -SPEED])
    for (let i = 0; i < FRAMES.way; i++) {
      list.scrollToOffset({ y: Math.max(0, Math.min(length(list), list.getScrollOffset().y + step)) });
      await frames(1);
    }
  performance.mark('end');
}

async function fight(report: Uint8Array, allAtOnce: boolean): Promise<void> {
  services.storage.set('mutifight', String(allAtOnce));
  setUserDb('pkReport', decode(TPKReportSchema, report));
  await go('FightScene', { fromscene: 'MainScene', data: { fighttype: FightType.PvpFriend } });
  performance.mark('begin');
  await frames(FRAMES.fight);
  performance.mark('end');
}

async function bag(): Promise<void> {
  const scene = await go('BagScene');
  driver.tap('toggle_All');
  await scroll(scene);
}

async function chat(): Promise<void> {
  const panel = await openPanel<chatsyspanel>({ node: stage.scene! }, 'chatsystem/chatsyspanel', ZONE);
  await frames(FRAMES.rest);
  const lines = getUserDb('chatmsgConlist')!;
  panel!.chat.show(Array.from({ length: LINES }, (_, i) => lines[i % lines.length]));
  await scroll(panel!.node);
}

const shows: Readonly<Record<string, (report: Uint8Array) => Promise<void>>> = {
  duel: (report) => fight(report, false),
  lanes: (report) => fight(report, true),
  bag,
  generals: async () => scroll(await go('PetMainScene')),
  ranking: async () => scroll(await go('RankingListScene')),
  newranking: async () => scroll(await go('NewRankingListScene')),
  chat,
};

/** Shows something from its mark `begin` to `end`. Every frame is a sixtieth of a second, however long the last one took. */
export async function play(show: string, report: readonly number[]): Promise<void> {
  const { frame } = stage;
  stage.frame = () => frame.call(stage, 1 / 60);
  await shows[show](Uint8Array.from(report));
}
