/** The labels of what can be brought about in the sandbox's world. */
export const offeredDeeds = async (): Promise<string[]> => (await fetch('/sandbox/deeds')).json();

/** Tells whether the game must be loaded anew to show the world as it is then. */
export async function bringAbout(deed: string): Promise<boolean> {
  const reply = await fetch(`/sandbox/deeds?do=${encodeURIComponent(deed)}`, { method: 'POST' });
  return !(await reply.json()).live;
}

/** The links to what some deeds are about: whoever brings it near wants to be there. */
const PLACES: Record<string, string> = { Arena: 'arena', 'Faction war': 'war', Season: 'war' };

const areaOf = (deed = ''): string | undefined => deed.split(': ').at(-2);

/**
 * Beside the game, where a window has room; a pretended phone has its own panel for it. How much there is shows once the
 * page has loaded: on a tablet it has grown by then.
 */
export async function offerDeeds(): Promise<void> {
  if (innerWidth < 860 || 'phoneDesk' in globalThis) return;
  const deeds = await offeredDeeds();
  const corner = document.createElement('sandbox-deeds');
  const root = corner.attachShadow({ mode: 'open' });
  root.innerHTML = `<style>
    :host { position: fixed; z-index: 99999; top: 12px; right: 12px; display: grid; gap: 6px; }
    button { padding: 5px 12px; border: 1px solid #fff4; border-radius: 14px; background: #0009; color: #fffc;
      font: 13px/1.3 system-ui; cursor: pointer; }
    b { color: #fffc; font: 600 13px/1.3 system-ui; text-align: center; }
    .first { margin-top: 8px; }
  </style><b>Move the world on</b>`;
  for (const [index, deed] of deeds.entries()) {
    const button = Object.assign(document.createElement('button'), { textContent: deed });
    button.className = areaOf(deed) === areaOf(deeds[index - 1]) ? '' : 'first';
    button.onclick = async () => {
      if (!(await bringAbout(deed))) return;
      const place = PLACES[areaOf(deed) ?? ''];
      // The game looks there for a link when it starts.
      if (place) localStorage.setItem('open_url', `morvaine://${place}`);
      location.reload();
    };
    root.append(button);
  }
  document.documentElement.append(corner);
}
