/*
 * Builds the city scene in two halves. city() makes the painted view with its houses and
 * strollers, and home() lays the hud over it, attaches the scene components to the root and hands
 * them references to the parts they work with. Because home() takes the scene class, the guide and
 * a few positions as options, another scene can reuse it with a city of its own. The default
 * export joins the two halves and then adds what needs the finished tree: devicemotion, arrival
 * and the dock.
 */
import { emblem } from '../../src/art/emblem';
import { cityScenery } from '../../src/art/scenery';
import { maintaskinfo } from '../../src/career/maintaskinfo';
import { arrival } from '../../src/city/arrival';
import { bottombar } from '../../src/city/bottombar';
import { chatline } from '../../src/city/chatline';
import { cityguide } from '../../src/city/cityguide';
import { cityview } from '../../src/city/cityview';
import { edgebar } from '../../src/city/edgebar';
import { friendfinder } from '../../src/city/friendfinder';
import { giftcorner } from '../../src/city/giftcorner';
import { greetings } from '../../src/city/greetings';
import { mainscene } from '../../src/city/mainscene';
import { passerbyOf } from '../../src/city/passerby';
import { playercorner } from '../../src/city/playercorner';
import { topbar } from '../../src/city/topbar';
import type { Node } from '../../src/engine';
import { add, group, pin, sceneRoot } from '../../src/kit';
import { onlinegiftitem } from '../../src/offers/activities/onlinegiftitem';
import { devicemotion } from '../../src/shell/widgets/devicemotion';
import { chatsysitem } from '../../src/social/chatsysitem';
import buildChat from '../prefabs/chatsystem/chatsysitem';
import buildBottomBar from '../prefabs/mainscene/bottombar';
import buildEdgeBar from '../prefabs/mainscene/edgebar';
import { house, town } from '../prefabs/mainscene/house';
import buildTask from '../prefabs/mainscene/maintask';
import { medal } from '../prefabs/mainscene/medal';
import buildGift from '../prefabs/mainscene/onlinegiftitem';
import buildPlayerCorner from '../prefabs/mainscene/playercorner';
import buildTopBar from '../prefabs/mainscene/topbar';

/** Who strolls through the streets. */
const people = [20001, 30001, 20012, 30006, 20020, 30012, 20033, 20041, 30018, 20008, 30003, 20027];

/**
 * Read once when the module loads, so the houses of each build stand on the same set of places.
 */
const { places } = cityScenery(false);

/**
 * Returns the group of houses beside the city node, because the main scene and arrival take that
 * group by reference as well.
 */
function city() {
  const houses = town(
    house('schoolbtn', places.书院, { tip: 'hundredschoolsofthought' }, true),
    house('beautybtn', places.群芳阁, { text: '群芳阁' }, true),
    house('btnCareer', places.主殿, { text: '主殿' }, false, { width: 200, height: 126 }),
    house('btnDivination', places.占卜之屋, { text: '占卜之屋' }),
    house('mysteryshopbtn', places.藏宝楼, { tip: 'sacrificialarray' }, true),
    house('randompetbtn', places.招贤馆, { text: '招贤馆' }, true),
    house('equipbtn', places.兵器坊, { text: '兵器坊' }),
    house('flygledebtn', places.演武场, { tip: 'secondscenename' }),
    house('pai_2', places.酒楼, { text: '酒楼' }),
    house('petbtn', places.刺客营, { text: '刺客营' }),
    house('mysterymarketbtn', places.神秘集市, { tip: 'mysterymarket' }, true),
    house('altarbtn', places.医馆, { text: '医馆' }),
    house('pvebtn', places.征战门, { tip: 'startjourney' }),
  );
  const node = group({ name: 'city' }).with(cityview, { houses });
  // Needed before the strollers are made: passerbyOf takes the view's orderAt. It is handed over
  // detached, so it has to work without being called on the view.
  const view = node.getComponent(cityview)!;
  add(node, ...people.map((id, i) => passerbyOf(id, i, view.orderAt)), houses);
  // Already now, so that the city can be painted before anybody enters it.
  view.manageDayAndNight();
  return { node, houses };
}

/** What is another in the city's second edition. */
interface Edition {
  /**
   * Must be assignable to the class type of mainscene, since home() hands whichever class it gets
   * the same set of parts.
   */
  readonly scene?: typeof mainscene;
  readonly guide?: typeof cityguide;
  /** Contests that may join the activities. */
  readonly guests?: readonly string[];
  /** Where the strip with the main task stands before it is shown. */
  readonly strip?: number;
  /** Height of the chat above the lower edge. */
  readonly chat?: number;
}

/** Everything that stands before the painted city and its houses; `low` stands at the lower edge. */
export function home(
  { node: view, houses }: { node: Node; houses: Node },
  low: readonly Node[],
  {
    scene = mainscene,
    guide = cityguide,
    guests = ['btn_battlemarry', 'btn_highladder'],
    // It slides in from beside the screen.
    strip = -250,
    chat: height = 86,
  }: Edition = {},
): Node {
  const player = pin(buildPlayerCorner(), { left: 8, top: 6 });
  const travels = pin(buildEdgeBar('left'), { left: 10, top: 262, bottom: 150 });
  const contests = pin(buildEdgeBar('right'), { right: 10, top: 108, bottom: 130 });
  // Each guest has to be a child of the right edge bar. The `!` only quiets the compiler, so a
  // misspelt name would put an empty entry into the list for the top bar.
  const movable = guests.map((name) => contests.getChild(name)!);
  const activities = pin(buildTopBar(player, movable), { right: 10, top: 20 });
  // The two bars need each other: the top bar is built from children of this one, so its medals
  // can be handed back only now.
  contests.getComponent(edgebar)!.refuge = activities.getComponent(topbar)!.medals;
  const tasks = buildTask();
  const gift = pin(group({ name: 'onlinegiftnode', width: 76, height: 80 }, buildGift()), { left: 10, top: 176 });
  gift.with(giftcorner, { gift: gift.getComponentInChildren(onlinegiftitem)! });
  const chat = pin(group({ name: 'chatnode', width: 400, height: 44 }, buildChat()), { left: 8, bottom: height });
  chat.with(chatline, { ticker: chat.getComponentInChildren(chatsysitem)! });
  // Bears the same name as the gate house in city(), so a search by name has to start below the
  // hud or below the houses to tell them apart.
  const march = medal('pvebtn', { pictures: [emblem('swords')], side: 104, size: 28, text: '征途' });
  // Later children cover earlier ones, so player and activities lie over the rest of the hud.
  const hud = group(
    { name: 'hud' },
    gift,
    pin(group({ name: 'maintask', width: 250, height: 56 }, tasks), { left: strip, top: 112 }),
    chat,
    ...low,
    pin(march, { right: 14, bottom: 22 }),
    contests,
    travels,
    player,
    activities,
  );
  // The view comes first and so lies under the hud. The components go on the root, and with()
  // gives the node back, which lets the calls be chained.
  return sceneRoot(view, hud)
    .with(scene, {
      hud,
      houses,
      player: player.getComponent(playercorner)!,
      activities: activities.getComponent(topbar)!,
      tasks: tasks.getComponent(maintaskinfo)!,
      gifts: gift.getComponent(giftcorner)!,
      chat: chat.getComponent(chatline)!,
    })
    .with(guide)
    .with(greetings)
    .with(friendfinder);
}

export default () => {
  const painted = city();
  // 190 from the right edge leaves room for the march medal, which with its side of 104 and margin
  // of 14 reaches 118.
  const dock = pin(buildBottomBar(), { right: 190, bottom: 0 });
  const scene = home(painted, [dock]).with(devicemotion, { target: painted.node, othernode: [] });
  // Finds the hud by the name home() gives its group; if that is renamed, this lookup has to
  // follow.
  scene.with(arrival, { city: painted.node, houses: painted.houses, hud: scene.getChild('hud')! });
  // Set afterwards because home() knows nothing of a bottom bar: to it the dock is just one of the
  // low nodes. The lookup by mainscene works because no other scene class was asked for.
  scene.getComponent(mainscene)!.dock = dock.getComponent(bottombar)!;
  return scene;
};
