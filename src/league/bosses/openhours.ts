/** From when to when lamps are woken, and when they are put out, "begin:end:close": hours of the day, also past midnight. */
export function hoursOf(text: string): readonly [begin: number, end: number, close: number] {
  const [begin, end, close] = text.split(':').map((hour) => Number.parseInt(hour, 10));
  return begin! >= 0 && end! >= 0 && close! >= 0 ? [begin!, end!, close!] : [0, 24, 24];
}

export const isWithin = (hour: number, begin: number, end: number): boolean =>
  begin < end ? begin <= hour && hour < end : begin <= hour || hour < end;
