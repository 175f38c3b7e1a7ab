/*
 * Pins down the wire format, the compression and the constants by way of the public index. Literal
 * bytes and damaged streams check the codec in both directions, so a change in how fields are
 * written shows up even when a round trip would still succeed. The later groups treat the exported
 * constants as data: they are listed by name prefix and checked for gaps, duplicates, order and
 * free numbers, on which arithmetic with these values depends. The tests share constant inputs and
 * need no order among themselves.
 */
import { deflateSync, gzipSync, zlibSync } from 'fflate';
import { describe, expect, it } from 'vitest';
import {
  commandInfo,
  create,
  decode,
  decodeText,
  encode,
  encodeText,
  has,
  inflate,
  ParamWrapper_SORP,
  ProtocolError,
  type ReplyOf,
  type RequestOf,
  SORPDef_SORP,
  TClientPackSchema,
  TCommAwardSchema,
  TConfDataCSSchema,
  TEnterGameParamOutSchema,
  TGeneralDbSchema,
  TLoginDataOutSchema,
  TSetGuideIdParamOutSchema,
  textToBytes,
  unzip,
  zip,
} from './index';

/**
 * The cast turns the namespace into a plain lookup by name, so that constants can be listed and
 * found through computed names. A misspelt name therefore gives undefined instead of a type error.
 */
const constants = SORPDef_SORP as unknown as Record<string, number | string>;
const family = (prefix: string) => Object.entries(constants).filter(([name]) => name.startsWith(prefix));
const value = (name: string) => constants[name] as number;

describe('messages', () => {
  it('write what is set, also zeros, and nothing else', () => {
    // 8 is the tag of field 1 as a varint (1 * 8 + 0) and 18 that of field 2 with a length (2 * 8
    // + 2). Each is followed by a zero: the value 0 and the length 0.
    expect([...encode(TClientPackSchema, { shzoneid: 0, suid: '' })]).toEqual([8, 0, 18, 0]);
    expect(encode(TClientPackSchema, {}).length).toBe(0);
  });

  it('write numbers of a list one by one, the zeros among them', () => {
    const bytes = encode(TGeneralDbSchema, { vfate: [5, 0, 7] });
    // 120 is 15 * 8 + 0, field 15 as a varint, and it stands before every element. A packed list
    // would have a single tag 122 and a length instead.
    expect([...bytes]).toEqual([120, 5, 120, 0, 120, 7]);
    expect(decode(TGeneralDbSchema, bytes).vfate).toEqual([5, 0, 7]);
  });

  it('read missing fields as 0, empty or absent, and tell them from set ones', () => {
    const reply = decodeText(TEnterGameParamOutSchema, encodeText(TEnterGameParamOutSchema, { sconfdata: '' }));
    expect(reply).toMatchObject({ sconfdata: '', mnewmoduleversion: {}, vrandomnamelist: [] });
    expect(reply.stlogindataout).toBeUndefined();
    expect(has(reply, 'sconfdata')).toBe(true);
    const award = decode(TCommAwardSchema, encode(TCommAwardSchema, { iawardid: 0 }));
    // Both numbers read as 0, but only the first was on the wire; `has` is what tells them apart.
    expect([award.iawardid, award.iawardnums, has(award, 'iawardid'), has(award, 'iawardnums')]).toEqual([0, 0, true, false]);
  });

  it('skip fields that a newer server may send', () => {
    const known = encode(TCommAwardSchema, { iawardid: 9, iawardnums: 3 });
    // Two fields the schema lacks: number 999 as a varint with the value 1, and number 1000 with
    // the two bytes "AB". They go in front, so the known fields are found only if both are skipped
    // by their exact length.
    const unknown = [0xb8, 0x3e, 1, 0xc2, 0x3e, 2, 65, 66];
    expect(decode(TCommAwardSchema, new Uint8Array([...unknown, ...known]))).toMatchObject({ iawardid: 9, iawardnums: 3 });
  });

  it('decode a big player state quickly', () => {
    const general = {
      stpkattr: { iattack: 900, ihp: 12000, ispeed: 71 },
      vattr: Array.from({ length: 20 }, (_, i) => ({ itype: i, ivalue: i * 999 })),
    };
    const mallgeneral = Object.fromEntries(
      Array.from({ length: 5000 }, (_, i) => [i, { ...general, iid: 20001, igeneralinsid: i }]),
    );
    const bytes = encode(TLoginDataOutSchema, { mallgeneral });
    // The best of eight rounds counts, because the first ones also pay for compiling the code.
    let best = Number.POSITIVE_INFINITY;
    for (let i = 0; i < 8; i++) {
      // Time of the processor, so that a busy machine does not count.
      const start = process.cpuUsage();
      decode(TLoginDataOutSchema, bytes);
      best = Math.min(best, process.cpuUsage(start).user / 1000);
    }
    // `best` is in milliseconds, so this is nanoseconds per byte: 50 ms for 1,000,000 bytes would
    // give 50.
    expect((best * 1e6) / bytes.length).toBeLessThan(100);
  });
});

describe('broken input', () => {
  const good = encode(TLoginDataOutSchema, { mallgeneral: { 1: { iid: 20001, stpkattr: { iattack: 5 } } } });
  // 80 MiB of zeros pack into a small stream but unfold past the 64 MiB that `inflate` allows by
  // default.
  const bomb = zlibSync(new Uint8Array(80 * 1024 * 1024));

  // Each read is a function, run only inside `expect`, where its error can be caught. The length
  // in the second case decodes to 2,147,483,647. The byte 0x7b is 15 * 8 + 3, the start of a group
  // in field 15, so a million of them open groups that never close.
  it.each([
    ['cut-off bytes', () => decode(TLoginDataOutSchema, good.subarray(0, good.length - 1))],
    ['a length beyond the end', () => decode(TLoginDataOutSchema, new Uint8Array([18, 0xff, 0xff, 0xff, 0xff, 7]))],
    ['endlessly nested groups', () => decode(TCommAwardSchema, new Uint8Array(1_000_000).fill(0x7b))],
    ['text that is no base64', () => decodeText(TCommAwardSchema, '<html>502</html>')],
    ['a decompression bomb', () => unzip(bomb)],
    ['cut-off compressed data', () => unzip(zip(good).subarray(0, 8))],
    ['bytes that were never compressed', () => unzip(new TextEncoder().encode('{"error": "maintenance"}'))],
  ])('%s ends in a ProtocolError', (_, read) => expect(read).toThrow(ProtocolError));

  it('keeps to the size it was told', () => {
    // The limit is inclusive: exactly 100,000 bytes pass, and one byte less of allowance fails.
    const data = zlibSync(new Uint8Array(100_000));
    expect(inflate(data, 100_000).length).toBe(100_000);
    expect(() => inflate(data, 99_999)).toThrow(ProtocolError);
  });
});

describe('compressed payloads', () => {
  // The squares wrap at 256 when stored, so 16 * 16 becomes 0.
  const content = new Uint8Array(10_000).map((_, i) => i * i);

  it.each([
    ['zlib', zlibSync],
    ['gzip', gzipSync],
  ])('of %s are taken whole or not at all', (_, compress) => {
    // Stored without being packed, so that damage shows in the content alone.
    const stream = compress(content, { level: 0 });
    expect(inflate(stream)).toEqual(content);
    // Flips one bit in the middle, far from header and checksum. The stream still unpacks, and
    // only the comparison of checksums can notice.
    stream[stream.length >> 1] ^= 1;
    expect(() => inflate(stream)).toThrow(ProtocolError);
  });

  it('may come without a checksum', () => expect(inflate(deflateSync(content))).toEqual(content));

  it('come back whole, in whichever way the percent signs were escaped', () => {
    // The version 37 is itself the byte of a percent sign, and the key and text contain more.
    // '%41' must come back as three characters, not as 'A'.
    const bytes = encode(TConfDataCSSchema, { iversion: 37, mzonecommcf: { '100%': '%41 铜钱' } });
    expect(textToBytes(unzip(zip(bytes)))).toEqual(bytes);
    // %25 gives '%', %u0041 gives 'A' and %4a gives 'J'. '%4x', '%u00g1' and the last '%' lack
    // valid digits and stay as they are.
    expect(unzip(zlibSync(new TextEncoder().encode('%25%u0041%4a%4x%u00g1%')))).toBe('%AJ%4x%u00g1%');
    expect(unzip(undefined)).toBe('');
  });
});

describe('commands', () => {
  it('are numbered from 1 on without a gap', () => {
    const numbers = Object.values(ParamWrapper_SORP).sort((a, b) => a - b);
    // After sorting, place i must hold i + 1, so a duplicate fails as surely as a gap.
    expect(numbers).toEqual(numbers.map((_, i) => i + 1));
    expect(ParamWrapper_SORP).toMatchObject({ CMD_DO_LOGIN: 51, CMD_HEARTBEAT: 170, CMD_REBATE_GET_RECORD: 287 });
    expect(commandInfo(0)).toBeUndefined();
  });

  it('know the types of their messages', () => {
    const request: RequestOf<94> = create(commandInfo(94)!.request) as RequestOf<94>;
    // This assignment has no cast, so the type checker compares the type found by number with that
    // of the schema.
    const reply: ReplyOf<typeof ParamWrapper_SORP.CMD_SET_GUID_ID> = create(TSetGuideIdParamOutSchema, {});
    expect([request.$typeName, reply.$typeName]).toEqual(['Google.SORP.TSetGuideIdParamIn', 'Google.SORP.TSetGuideIdParamOut']);
  });
});

describe('constants', () => {
  it('are whole numbers or configuration keys', () => {
    expect(Object.keys(constants).length).toBeGreaterThan(1000);
    for (const [name, constant] of Object.entries(constants)) {
      // The prefix has nine characters; the rest in lower case is the key.
      if (name.startsWith('COMMCONF_')) expect(constant).toBe(name.slice(9).toLowerCase());
      else expect(constant).toBe((constant as number) | 0);
    }
  });

  // One name of each of these families is looked up by its number alone.
  it.each([
    'RET_',
    'NotifyType_',
    'NotifySubType_',
    'HOT_DATA_',
    'ITEMID_',
    'ITEMTYPE_',
    'SCORE_RANK_',
    'KPI_',
    'TASK_TYPE_',
    'LINEUP_GENERAL_',
  ])('%s values differ', (prefix) => {
    const values = family(prefix).map(([, constant]) => constant);
    expect(new Set(values).size).toBe(values.length);
  });

  it.each([
    [['ITEMID_WITTY', 'ITEMID_GENTLE', 'ITEMID_BOLD', 'ITEMID_CHARM']],
    [['BEAUTY_NATURE_WITTY', 'BEAUTY_NATURE_GENTLE', 'BEAUTY_NATURE_BOLD', 'BEAUTY_NATURE_CHARM']],
    [['INSTANCE_LUBAN_A', 'INSTANCE_LUBAN_B', 'INSTANCE_LUBAN_C', 'INSTANCE_LUBAN_D']],
    [['LOTTERY_WATER_WANTED', 'LOTTERY_FIRE_WANTED', 'LOTTERY_WOOD_WANTED']],
    [['BEAUTY_WINE_CON_DRAW', 'BEAUTY_WINE_CON_WIN', 'BEAUTY_WINE_CON_FAIL']],
    [['FIRST', 'SECOND', 'THIRD', 'FOUTH', 'FIFTH', 'SIXTH', 'SEVENTH'].map((day) => `SCORE_RANK_BEAUTY_ALL_GLAMOUR_${day}`)],
  ])('%j count on', (names) => {
    // Callers can reach a member by adding to the first: the third name must be the first value
    // plus 2.
    expect(names.map(value)).toEqual(names.map((_, i) => value(names[0]) + i));
  });

  it('leave the numbers of counted-on families free', () => {
    const taken = new Set(family('TASK_TYPE_').map(([, constant]) => constant));
    for (const first of ['TASK_TYPE_CARNIVAL_DAY_1', 'TASK_TYPE_CARNIVAL_WELFARE_DAY_1']) {
      // Offsets 1 to 13 cover the days 2 to 14, whose numbers are reached by adding to day 1. A
      // task type placed there would be mistaken for a day.
      for (let day = 1; day < 14; day++) expect(taken).not.toContain(value(first) + day);
    }
    const ranks = new Set(family('SCORE_RANK_').map(([, constant]) => constant));
    // Both families have to stay apart, as a number from one must not mean something in the other.
    for (const [, kpi] of family('KPI_')) expect(ranks).not.toContain(kpi);
    for (let group = 1; group < 4; group++) expect(ranks).not.toContain(value('SCORE_RANK_PK_RANK_DRAGON') + group);
  });

  it('keep their order where callers compare them', () => {
    for (const names of [
      ['TASK_STATUS_EMPTY', 'TASK_STATUS_UNCOMPLETED', 'TASK_STATUS_COMPLETED', 'TASK_STATUS_OVER'],
      ['GENERAL_GRADE_NORMAL', 'GENERAL_GRADE_RARE', 'GENERAL_GRADE_EPIC', 'GENERAL_GRADE_MYTH'],
      ['PK_ATTRTYPE_ATTACK_ADD', 'PK_ATTRTYPE_HP_ADD', 'PK_ATTRTYPE_DEFENCE_ADD', 'PK_ATTRTYPE_MDEFENCE_ADD'],
    ]) {
      // Gaps are allowed here; only the order from low to high counts.
      expect(names.map(value)).toEqual(names.map(value).toSorted((a, b) => a - b));
    }
  });
});
