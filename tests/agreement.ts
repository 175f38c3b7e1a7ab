import type { Gateway } from '../gateway/gateway';
import { getUin, getZoneID } from '../src/data/datamanager';
import { getUserDb } from '../src/data/userdata';
import type { HttpHandle, HttpRequest } from '../src/engine';
import { commandInfo, decodeText, TClientPackSchema } from '../src/proto';
import { complaints } from './complaints';

/** Fields that may differ: each side counts some itself, screens load some when needed, and some only the server reads. */
const APART = new RegExp(
  [
    'onlinetime|igettm|iitemid',
    'stpveranddb|stcrossladderroledb|stfatwamyinfo|stbossintrusiondb',
    'ilastpvedate|vactivebatchdb|ilastuseactivecodetime|isearchfatwalifenums|ileaguebattleid|leaguebattleselfdb.irefreshtime|cavespringdb.(ihistorymaxrank|imyscore)',
    'iliferefreshnum|ihandrefresh(purple|orange)tasknum',
  ].join('|'),
);
/** Changes when the server begins a new day. The game then loads everything again, so differences don't count. */
const MORNING = 'stprofiledb.ilastcheckzerotime';

type Fields = Record<string, unknown>;
/** Whether a field isn't the server's: screens add some to the records for themselves. */
const isNote = (key: string, record: Fields) => key.startsWith('$') || ('$typeName' in record && !(key in record));

/** The places where two records differ; what is missing is 0, empty or nothing. */
function* differences(held: unknown, known: unknown, place = ''): Generator<string> {
  if (held === known || (!held && !known)) return;
  if (typeof (held || known) !== 'object') return void (yield `${place}: ${held}, not ${known}`);
  const [a, b] = [held || {}, known || {}] as Fields[];
  for (const key of new Set([...Object.keys(a), ...Object.keys(b)]))
    if (!isNote(key, b)) yield* differences(a[key], b[key], place ? `${place}.${key}` : key);
}

/** The same server, but a test fails if an answer leaves out a change that the game still doesn't know one answer later. */
export function watched(gateway: Gateway, http: (request: HttpRequest) => HttpHandle): typeof http {
  /** What the last answer left out, with the command. */
  let doubtful = new Map<string, string>();
  const me = () => gateway.player(getZoneID(), String(getUin()));
  const look = () => {
    const held = getUserDb('loginDataOut');
    return held ? [...differences(held, me()?.login)].filter((place) => !APART.test(place)) : [];
  };
  return (request) => {
    // Only requests to the game server carry commands.
    if (!request.url.endsWith('GateServer')) return http(request);
    const before = new Set(look());
    return http({
      ...request,
      onDone(status, body) {
        request.onDone(status, body);
        // The server hasn't told all changes yet: the others come with its next reply.
        if (me()?.changes.untold.length) return;
        const left = look();
        if (left.some((place) => place.startsWith(MORNING))) return;
        const { name } = commandInfo(decodeText(TClientPackSchema, String(request.body)).shcmd)!;
        for (const place of left) if (doubtful.has(place)) complaints.push(`${doubtful.get(place)} leaves out ${place}`);
        doubtful = new Map(left.filter((place) => !before.has(place)).map((place) => [place, name]));
      },
    });
  };
}
