/** What web channels leave among the page's globals; others are known by the page's address, or by the page around it. */
const TRACES = ['mz_jsb', 'qg', 'KSGameGlobal', 'qq', 'hbs', 'HwFastappObject', 'uc', 'bl'];

/** Brings what speaks to the channel, for those who come through one; before the game asks who it is. */
export async function openChannel(): Promise<void> {
  const { location, parent, window } = globalThis;
  if ('nativeshell' in globalThis) (await import('./nativebridge')).openNativeBridge();
  else if (location?.search || parent !== window || TRACES.some((name) => name in globalThis)) {
    (await import('./websdkhelper')).openWebChannel();
  }
}
