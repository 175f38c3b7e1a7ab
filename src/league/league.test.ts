/*
 * Plays the league through its screens against a gateway running in the same process: finding,
 * founding, joining, leaving and ruling a league, and using its buildings, lessons and prizes.
 * Each test enters the city or the league's yard, taps and types by node name, lets time run, and
 * then compares the screen with the client's data or the gateway's. State that can't be reached by
 * tapping is written into the gateway's world through its ledger. Steps build on one another
 * within a test, so their order matters.
 */
import { expect, onTestFinished, test } from 'vitest';
import { PlainServer } from '../../gateway/doors/plain';
import { Gateway } from '../../gateway/gateway';
import { leagueById, leaguesOf, selfOf } from '../../gateway/world/leagues';
import { enterCity } from '../../tests/city';
import { item } from '../common/item';
import { getServerTime, getTotalBattlePower, getZoneID } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import { stage } from '../engine';
import { topmost } from '../engine/driver';
import { ask } from '../net/ask';
import {
  ITEMID_LEAGUE_SKILL_MONEY,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  LEAGUE_MAINCITY_BUILDING,
  ParamWrapper_SORP,
} from '../proto';
import { CommSkipSceneByName } from '../shell/gates';
import { getCurrentSceneScript } from '../shell/navigation';
import { leaguedestinypanel } from './leaguedestinypanel';

/**
 * Reads the client's copy, which may be a league that was only looked at; it fails if none has
 * been loaded.
 */
const league = () => getUserDb('leagueDataDB')!;

/** In the yard of his own league, which has found members and applicants in the two weeks since it was founded. */
async function enterYard(items: Readonly<Record<number, number>> = {}, Server?: typeof Gateway) {
  const game = await enterCity({ league: '慢慢来', date: '2026-03-02', items }, Server);
  await game.tap('leaguebtn');
  // Gives the change of scene time to finish, so that callers can tap in the yard at once.
  await game.run(2);
  return game;
}

test('whoever has no league finds one in the list: some doors stand open, at others he is asked to wait', async () => {
  const game = await enterCity();
  // Narrows the list to one league, so that the 'btn' tapped next belongs to it.
  const find = async (name: string) => {
    game.type('searchinput', name);
    await game.tap('searchbtn');
  };
  // A task that asks him to join one leads there, too.
  CommSkipSceneByName(getCurrentSceneScript(), 'LeagueMainScene', true);
  await game.run(1);
  // Without a league the way to the hall ends in the city, with the list open.
  expect([game.scene(), game.node('leaguelistpanel')?.text]).toEqual(['MainScene', expect.stringContaining('守桥会')]);
  await game.tap('btnclose');
  await game.run(0.5);
  await game.tap('leaguebtn');
  expect(game.node('leaguelistpanel')?.text).toContain('守桥会');

  await find('瓜子堂');
  await game.tap('btn');
  // Searching again shows the state after the application: the button says that he has applied and
  // can't be tapped twice.
  await find('瓜子堂');
  expect(game.node('btn')).toMatchObject({ text: '已申请', enabled: false });

  await find('借伞铺');
  expect(game.node('btn')).toMatchObject({ text: '加入', enabled: true });
  // This league takes people without approval, so a single tap leads straight into its hall.
  await game.tap('btn');
  await game.run(2);
  expect([game.scene(), league().sleaguename]).toEqual(['LeagueMainScene', '借伞铺']);
  // The talk of the league covers the hall's line of it, and gives it back.
  await game.tap('chatsysitem');
  await game.run(0.5);
  // Members' offices appear in the chat, which shows that other people's lines have arrived, too.
  expect([game.node('chatsysitem'), game.node('chat')?.text]).toEqual([null, expect.stringMatching(/\[副?盟主\]/)]);
  await game.tap('btnclose');
  await game.run(0.5);
  expect(game.node('chatsysitem')).not.toBeNull();
  // Ordinary members rule nobody.
  await game.tap('affairsbtn');
  expect(['cancelbtn', 'applylistbtn', 'dismissbtn', 'kickbtn'].map((name) => game.node(name) !== null)).toEqual([
    true,
    false,
    false,
    false,
  ]);
});

test('whoever has left his league is no longer called to its war', async () => {
  const game = await enterCity({ level: 60, chapter: 12, league: '借伞铺', date: '2026-03-02T13:00:00+08:00' });
  // Two signs of the war: the button in the city and the wording on the league's button.
  const isCalled = () => [stage.scene!.find('btn_leaguewar')!.active, game.node('leaguebtn')!.text.includes('联盟战')];
  await game.run(2);
  // Both signs have to be there first, or their absence at the end would prove nothing.
  expect(isCalled()).toEqual([true, true]);
  await game.go('LeagueMainScene');
  await game.tap('affairsbtn');
  await game.tap('cancelbtn');
  await game.tap('okbtn');
  await game.run(3);
  // Leaving leads back to the city, and both signs are gone without a new login.
  expect([game.scene(), ...isCalled()]).toEqual(['MainScene', false, false]);
});

test('whoever has been let in meanwhile comes to his hall from every door', async () => {
  const game = await enterCity();
  const knock = async (name: string) => {
    game.type('searchinput', name);
    await game.tap('searchbtn');
    await game.tap('btn');
  };
  await game.tap('leaguebtn');
  await knock('瓜子堂');
  // Long enough for the first league to let him in while his list still shows him as waiting.
  game.later(300);
  await knock('借伞铺');
  await game.run(2);
  // He knocked at the second door, which opens at once for others, but belongs to the first league
  // already.
  expect([game.scene(), league().sleaguename]).toEqual(['LeagueMainScene', '瓜子堂']);
});

test('whoever has been let in while he stays in the city finds the hall behind the same door', async () => {
  const game = await enterCity();
  await game.tap('leaguebtn');
  game.type('searchinput', '瓜子堂');
  await game.tap('searchbtn');
  await game.tap('btn');
  await game.tap('btnclose');
  await game.tap('leaguebtn');
  await game.run(1);
  // The application is still open here, so the button leads to the list again.
  expect([game.scene(), game.node('leaguelistpanel') !== null]).toEqual(['MainScene', true]);
  await game.tap('btnclose');
  // Nothing tells the client of the approval in this test; the next tap on the button has to find
  // it out.
  game.later(300);
  await game.tap('leaguebtn');
  await game.run(2);
  expect([game.scene(), league().sleaguename]).toEqual(['LeagueMainScene', '瓜子堂']);
});

test('whoever waits at a door can still look at the others when the league that he had is no more', async () => {
  const game = await enterCity();
  await game.tap('leaguebtn');
  game.type('searchinput', '瓜子堂');
  for (const button of ['searchbtn', 'btn', 'btnclose']) await game.tap(button);
  const [player] = game.gateway.everyone(1);
  // Points the player at a number that stands for no league. The query for his own league then
  // fails, and the list must open all the same.
  game.gateway.ledger.run(() => Object.assign(selfOf(player!).stleaguedata!, { izoneid: 1, ileagueid: 999 }));
  await game.tap('leaguebtn');
  expect(game.node('leaguelistpanel')?.text).toContain('守桥会');
});

// Runs against both server classes, which have to give the same result here.
test.each([Gateway, PlainServer])('whoever ends his league sees how long it lasts, and may think again (%o)', async (Server) => {
  const game = await enterYard({}, Server);
  for (const button of ['affairsbtn', 'applylistbtn', 'approvebtn', 'btnclose']) await game.tap(button);
  // The chief and the one applicant just approved.
  expect(league().vplayers).toHaveLength(2);
  // Of whom nothing is known nothing is said.
  expect(game.node('leagueaffairspanel')!.text).not.toContain('10天前');
  // The button's wording together with the line that tells when the league ends; that line may be
  // absent, hence the optional access.
  const ending = () => [game.node('dismissbtn')!.text, game.node('lblDissolution')?.text];
  const before = ending();
  await game.tap('dismissbtn');
  await game.tap('okbtn');
  expect(ending()).toEqual(['取消解散', expect.stringContaining('23:59')]);
  // Taking it back needs no confirmation, unlike the ending itself.
  await game.tap('dismissbtn');
  expect(ending()).toEqual(before);
});

test('the hall is that of the own league, also after a look at one of the same number', async () => {
  const game = await enterCity({ league: '借伞铺' });
  // League numbers repeat from zone to zone: the league with this number in the next zone is a
  // different one, so the number alone can't identify the own league.
  const { ileagueid } = leaguesOf(game.gateway, getZoneID()).find(({ data }) => data.sleaguename === '借伞铺')!.data;
  ask(ParamWrapper_SORP.CMD_QUERY_LEAGUE_INFO, { ileaguezoneid: getZoneID() + 1, sleagueid: String(ileagueid) });
  await game.run(1);
  // The look at the other league has replaced the own one in the client's slot.
  expect(league()).toMatchObject({ ileagueid, sleaguename: expect.not.stringContaining('借伞铺') });
  await game.go('LeagueMainScene');
  await game.run(1);
  // Entering the hall must fetch the own league again, not trust a number that happens to match.
  expect(league().sleaguename).toBe('借伞铺');
});

test('a founder pays for a name that nobody has, and is the chief', async () => {
  const game = await enterCity({ items: { [ITEMID_SHELL_MONEY]: 1000 } });
  const money = game.item(ITEMID_SHELL_MONEY);
  await game.tap('leaguebtn');
  await game.tap('createbtn');
  // The price is read from the screen, so the test holds for whatever price is configured.
  const price = Number(game.node('lblCost')?.text);
  game.type('edtName', '借伞铺');
  await game.tap('okbtn');
  // The name is taken: he stays where he is and pays nothing.
  expect([game.scene(), money - game.item(ITEMID_SHELL_MONEY)]).toEqual(['MainScene', 0]);
  game.type('edtName', '晚点名');
  await game.tap('okbtn');
  await game.run(2);
  expect([game.scene(), money - game.item(ITEMID_SHELL_MONEY)]).toEqual(['LeagueMainScene', price]);
  await game.tap('affairsbtn');
  // The hall's text begins with the league's name, and the founder is listed as chief.
  expect(game.node('leagueaffairspanel')?.text).toMatch(/^晚点名 .*阿试 盟主/);
});

test('a chief lets people in, gives an office, sends somebody away, and has the last word', async () => {
  const game = await enterYard();
  const hall = () => game.node('leagueaffairspanel')!.text;
  /** The last of the list, whose buttons are tapped. */
  const last = () => game.node('leaguememberitem')!.text;
  await game.tap('affairsbtn');
  // Counted before anybody is let in; one arrival and one dismissal have to bring it back to this
  // number.
  const count = league().vplayers.length;

  await game.tap('applylistbtn');
  const newcomer = game.node('lblName')!.text;
  await game.tap('approvebtn');
  expect(game.node('leagueapplylistpanel')?.text).not.toContain(newcomer);
  await game.tap('btnclose');
  expect([hall().includes(newcomer), league().vplayers.length]).toEqual([true, count + 1]);

  // The texts of an item are joined by spaces, and the name is the second word.
  const name = last().split(' ')[1];
  await game.tap('nominatebtn');
  await game.tap('anotherbtn');
  // The question names both the person and the office before anything is changed.
  expect(game.node('leaguecommonpanel')?.text).toContain(`${name}为副盟主`);
  await game.tap('okbtn');
  expect([game.node('leaguenominate'), hall()]).toEqual([null, expect.stringContaining(`${name} 副盟主`)]);

  // Read again, since the list may stand in another order after the nomination.
  const rival = last().split(' ')[1];
  await game.tap('kickbtn');
  expect(game.node('leaguesetmessagepanel')?.text).toContain(rival);
  await game.tap('okbtn');
  // One came and one went, so the number is the old one again.
  expect([hall().includes(rival), league().vplayers.length]).toEqual([false, count]);

  await game.tap('announcementbtn');
  game.type('Announcementedit', '今晚不议事，只喝汤。');
  await game.tap('okbtn');
  expect([game.node('leaguesetmessagepanel'), hall()]).toEqual([null, expect.stringContaining('今晚不议事，只喝汤。')]);
});

test('a chief says from which level, power and VIP level on the door stands open', async () => {
  const game = await enterYard();
  for (const button of ['affairsbtn', 'settingbtn']) await game.tap(button);
  // Each row holds a button, its label and the text after the tap. The values carry over from row
  // to row, so the order counts: level 15 goes to 25, 26, 16 and back to 15, and power 0 goes to
  // 10000, 11000, 1000 and back to 0.
  const steps = [
    ['leveluptenbtn', 'lblLevel', 'Lv.25'],
    ['leveluponebtn', 'lblLevel', 'Lv.26'],
    ['leveldowntenbtn', 'lblLevel', 'Lv.16'],
    ['leveldownonebtn', 'lblLevel', 'Lv.15'],
    ['fightupwanbtn', 'lblPower', '10000'],
    ['fightupqianbtn', 'lblPower', '11000'],
    ['fightdownwanbtn', 'lblPower', '1000'],
    ['fightdownqianbtn', 'lblPower', '0'],
    ['vipuponebtn', 'lblVip', 'Lv.1'],
    ['vipdownonebtn', 'lblVip', 'Lv.0'],
  ] as const;
  for (const [button, label, text] of steps) {
    await game.tap(button);
    // The button's name is compared along with the text, so that a failure tells which step went
    // wrong.
    expect([button, game.node(`leaguesettingpanel/${label}`)!.text]).toEqual([button, text]);
  }
  // Read from the gateway, because only submitted terms count and the panel also shows those
  // merely tried.
  const terms = () => leagueById(game.gateway, getZoneID(), league().ileagueid)!.data.stqasetting;
  for (const button of ['vipuponebtn', 'toggleAutomatic', 'submitbtn']) await game.tap(button);
  expect(terms()).toMatchObject({ busequickapply: true, iminlv: 15, iminscore: 0, iminviplv: 1 });
  // What was only tried doesn't count, and the door can be closed again.
  for (const button of ['vipuponebtn', 'resetbtn', 'toggleManual', 'submitbtn']) await game.tap(button);
  // The second step up to VIP level 2 was undone by the reset, so the submitted 1 remains.
  expect(terms()).toMatchObject({ busequickapply: false, iminviplv: 1 });
});

test('the oil of a day pays for a lesson at the wall, which makes the generals stronger', async () => {
  const game = await enterYard({ [ITEMID_MONEY]: 10_000 });
  await game.tap('signinbtn');
  const earned = game.item(ITEMID_LEAGUE_SKILL_MONEY);
  // Signing in earns 20 and removes its button for the day.
  expect([earned, game.node('signinbtn')]).toEqual([20, null]);
  await game.tap('skillbtn');
  const power = getTotalBattlePower();
  await game.tap('levelupbtn');
  // The first level costs 10 of the 20, which leaves 10.
  expect([game.node('lblLevel')?.text, game.item(ITEMID_LEAGUE_SKILL_MONEY)]).toEqual(['(1/5)', earned - 10]);
  expect(getTotalBattlePower()).toBeGreaterThan(power);
  // The next level takes more than is left.
  await game.tap('levelupbtn');
  expect(game.node('lblLevel')?.text).toBe('(1/5)');
});

test('whoever closes the bowl before its light has come to rest sees his prize all the same', async () => {
  const game = await enterYard();
  // The light is still running after the last tap, so no prize is shown yet.
  for (const button of ['affairsbtn', 'lucklybtn', 'btnopen']) await game.tap(button);
  expect(game.node('dialawardpanel')).toBeNull();
  await game.tap('leaguedestinypanel/btnclose');
  // Closing the bowl must not swallow the prize: its panel appears at once, without any more time
  // being run.
  expect(game.node('dialawardpanel')).not.toBeNull();
});

test.each([Gateway, PlainServer])('the light of the bowl comes to rest with the prize (%o)', async (Server) => {
  const game = await enterYard({}, Server);
  for (const button of ['affairsbtn', 'lucklybtn', 'btnopen']) await game.tap(button);
  // These are the panel's own slots, so their lights can still be read after the prize has opened
  // on top.
  const { slots } = topmost('leaguedestinypanel')!.getComponent(leaguedestinypanel)!;
  // Stops as soon as the prize appears and gives up after 30 rounds, in which case the lookup
  // below fails the test.
  for (let i = 0; i < 30 && !game.node('dialawardpanel'); i++) await game.run(1);
  const prize = topmost('dialawardpanel')!
    .getComponentsInChildren(item)
    .find(({ node }) => node.activeInHierarchy)!;
  // The slot left alight must hold the same item as the prize shown.
  expect(slots.find(({ light }) => light.active)!.cell.getItemId()).toBe(prize.getItemId());
});

test('a building rises when there is oil for it and its time has passed', async () => {
  const game = await enterYard();
  await game.tap('affairsbtn');
  await game.tap('upbtn');
  await game.tap('levelupbtn');
  // Without enough oil the tap changes nothing, and the button stays usable.
  expect([game.node('lblLevel')?.text, game.node('levelupbtn')?.enabled]).toEqual(['Lv.1', true]);
  await game.tap('btnclose');

  const { data } = leagueById(game.gateway, getZoneID(), league().ileagueid)!;
  // Fills the league's store on the gateway; the panel is opened afresh afterwards and has to show
  // what is left of it.
  game.gateway.ledger.run(() => Object.assign(data, { ibuildingnums: 500 }));
  await game.tap('upbtn');
  await game.tap('levelupbtn');
  // The upgrade took 450 of the 500, and while it runs the button is disabled.
  expect([game.node('lblOil')?.text, game.node('levelupbtn')?.enabled]).toEqual(['50', false]);
  // ilastupgradetime holds the moment when the building is finished, so the difference is exactly
  // the time still to wait.
  game.later(league().mbuildings[LEAGUE_MAINCITY_BUILDING].ilastupgradetime - getServerTime());
  await game.run(1);
  // The league's level rises together with its main building.
  expect([game.node('lblLevel')?.text, game.node('levelupbtn')?.enabled, league().ileaguelevel]).toEqual(['Lv.2', true, 2]);
});

test('a tall screen cuts the outermost houses, but not what one reads and taps there', async () => {
  const game = await enterYard();
  stage.resize(1024, 768);
  // Registered before the first expectation, so that a failure doesn't leave the tall screen to
  // other tests.
  onTestFinished(() => stage.resize(1280, 720));
  await game.run(0.1);
  // The two buttons lie towards the left and right ends of the yard, where the narrower picture is
  // cut.
  const [left, right] = ['taskbtn', 'skillbtn'].map((name) => game.node(name)!);
  expect(left.x).toBeGreaterThan(0);
  // The right edge has to fit as well, not just the corner where the button starts.
  expect(right.x + right.width).toBeLessThan(1024);
  stage.resize(1280, 720);
  await game.run(0.1);
  // Back on the wide screen the button must still be where a tap reaches it.
  await game.tap('taskbtn');
  expect(game.node('leaguetaskpanel')).toBeTruthy();
});
