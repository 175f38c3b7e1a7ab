/*
 * Sets up the main scene of the league: seven houses and a sign-in button stand in the scenery,
 * while the chat line and the way back are pinned to the screen. The scenery supplies the places
 * by name, and what stands on them is added to it, so that both share one set of coordinates. At
 * the end leaguemainscene receives the button, the war tip and the chat line.
 */
import { emblem } from '../../src/art/emblem';
import { medalPicture } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { chatline } from '../../src/city/chatline';
import { stage } from '../../src/engine';
import { add, group, image, label, pictureButton, pin, sceneRoot, wayBack } from '../../src/kit';
import { leaguemainscene } from '../../src/league/leaguemainscene';
import { scenerybehind } from '../../src/shell/backdrop';
import { insight } from '../../src/shell/widgets/insight';
import { chatsysitem } from '../../src/social/chatsysitem';
import buildChat from '../prefabs/chatsystem/chatsysitem';
import { house } from '../prefabs/mainscene/house';

export default () => {
  const scenery = sceneryFor('LeagueMainScene');
  const places = scenery.places;
  const houses = group(
    { name: 'houses' },
    house('affairsbtn', places.议灯厅, { tip: 'leagueassemblyhall' }),
    house('taskbtn', places.任务厅, { tip: 'missionhall' }),
    house('skillbtn', places.演武墙, { tip: 'performmartialwall' }),
    house('storebtn', places.联盟商城, { tip: 'leaguemarket' }),
    house('huntingbtn', places.追影堂, { tip: 'darkshadowpavilion' }),
    house('copybtn', places.灯冢, { tip: 'imperialmausoleumtryrefine' }),
    house('fightbtn', places.联盟战, { tip: 'leaguewar' }),
  );
  // The scenery shrinks on phones, but what is written doesn't.
  const writing = stage.isSmall ? 1.2 : 1;
  for (const each of houses.children) {
    each.children[0].scale = writing;
    each.addComponent(insight).half *= writing;
  }
  // Beside the tent's board; below it lies the chat on small screens.
  const leaguewartip = label({ name: 'leaguewartip', type: 'scenery', size: 20, color: '#FFD98A', x: 96 * writing, y: -6 });
  const tent = add(houses.getChild('fightbtn')!, leaguewartip);
  // Replaces the value scaled in the loop with a fixed 160 for all screens, as the tent also
  // carries the tip beside its board. It has to follow the loop, which adds the insight that is
  // looked up here.
  tent.getComponent(insight)!.half = 160;
  const signinbtn = pictureButton(
    'signinbtn',
    medalPicture('red', 70),
    places.灯,
    image(emblem('oil_5'), { width: 44, height: 44, y: 2 }),
  );
  const chat = group({ name: 'chatnode', width: 392, height: 54 }, buildChat());
  // The ticker is searched for below the group, so the built chat must already be inside it.
  chat.with(chatline, { ticker: chat.getComponentInChildren(chatsysitem)!, channel: 3 });
  pin(chat, { left: 96, bottom: 10 });
  const back = wayBack('backbtn');
  return sceneRoot(add(scenerybehind(scenery), houses, signinbtn), chat, back).with(leaguemainscene, {
    signinbtn: signinbtn.node,
    leaguewartip,
    chat: chat.getComponent(chatline)!,
  });
};
