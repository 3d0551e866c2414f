/** Lets time pass in the sandbox's world, and shows the game as it is then. */
export async function letTimePass(seconds: number): Promise<void> {
  await fetch(`/sandbox/clock?skip=${seconds}`, { method: 'POST' });
}

export const STEPS = { 'An hour later': 3_600, 'A day later': 86_400 };

/** Beside the game, where a window has room; a pretended phone has its own panel for it. */
export function offerTime(): void {
  if (innerWidth < 760 || 'phoneDesk' in globalThis) return;
  const corner = document.createElement('sandbox-time');
  const root = corner.attachShadow({ mode: 'open' });
  root.innerHTML = `<style>
    :host { position: fixed; z-index: 99999; top: 12px; right: 12px; display: grid; gap: 6px; }
    button { padding: 5px 12px; border: 1px solid #fff4; border-radius: 14px; background: #0009; color: #fffc;
      font: 13px/1.3 system-ui; cursor: pointer; }
  </style>`;
  for (const [label, seconds] of Object.entries(STEPS)) {
    const button = Object.assign(document.createElement('button'), { textContent: label });
    button.onclick = async () => {
      await letTimePass(seconds);
      location.reload();
    };
    root.append(button);
  }
  document.documentElement.append(corner);
}
