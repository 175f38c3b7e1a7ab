// Notices that the server has a newer build, whose scripts have taken the place of this page's. It keeps its name from build
// to build and comes first, so that it also helps an old page of which the browser has kept nothing else.
(() => {
  const TRIED = 'outdated';
  /** Milliseconds for an answer, and until the next question. */
  const PATIENCE = 5000;
  let looking = null;
  let isLeaving = false;

  const ownScript = () => document.querySelector('script[type=module]').getAttribute('src');

  async function isOutdated() {
    // The browser keeps the page that comes now, and takes that one at the next start.
    const reply = await fetch(location.href, { cache: 'reload', signal: AbortSignal.timeout?.(PATIENCE) });
    const page = await reply.text();
    return reply.ok && page.includes('id="stage"') && !page.includes(ownScript());
  }

  /** Once for each build: a server that hands out the old page again would have it reload without end. */
  function mayReload() {
    try {
      return sessionStorage.getItem(TRIED) !== ownScript();
    } catch {
      return false;
    }
  }

  /** The page reloads, unless the game asks its player first. */
  function tell() {
    const alone = mayReload();
    if (isLeaving || !dispatchEvent(new CustomEvent('outdated', { cancelable: true, detail: alone })) || !alone) return;
    isLeaving = true;
    sessionStorage.setItem(TRIED, ownScript());
    location.reload();
  }

  globalThis.lookForUpdate = async () => {
    looking ??= isOutdated().catch(() => false);
    const found = await looking;
    if (found) tell();
    else setTimeout(() => (looking = null), PATIENCE);
    return found;
  };
  addEventListener('vite:preloadError', lookForUpdate);
  // Scripts that the page itself names.
  addEventListener('error', ({ target }) => target !== window && lookForUpdate(), true);
})();
