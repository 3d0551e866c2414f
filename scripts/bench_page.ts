/** Runs inside the page, on the home screen. Ratios compare with the bare insertion of the same finished HTML. */
export async function measures(): Promise<Record<string, number>> {
  const framework = globalThis._framework!;
  const content = document.getElementById('game_content')!;

  /** The middle of 15 runs each, taken in turns: a busy machine slows all of them alike. */
  const middles = (...works: (() => void)[]): number[] => {
    const times = works.map((): number[] => []);
    for (let run = 0; run < 15; run++) {
      for (const [index, work] of works.entries()) {
        const started = performance.now();
        work();
        // Asking for the height makes the browser finish its layout inside the measured time.
        void content.offsetHeight;
        times[index]!.push(performance.now() - started);
      }
    }
    return times.map((each) => each.sort((a, b) => a - b)[7]!);
  };

  const answer = await framework.qAjaxRequest('load_home_new/', { ignore_lock: true });
  const home = framework.getPersistentView('home_view');
  home.render(structuredClone(answer));
  const finished = content.innerHTML;
  const [draw, bare] = middles(
    () => home.render(structuredClone(answer)),
    () => {
      content.innerHTML = finished;
    },
  ) as [number, number];

  const clocks = Array.from({ length: 500 }, (_, index) => `<i id="bench_${index}"></i>`).join('');
  content.insertAdjacentHTML('beforeend', clocks);
  const timer = framework.fetchModuleByName('QorTimer');
  if (!timer) throw new Error('The countdowns are missing');
  for (let index = 0; index < 500; index++) {
    const selector = `#bench_${index}`;
    const progress = framework.newCallback({ fn: timer.updateTimer, scope: timer, args: [selector] });
    timer.addTimer(86_400, selector, progress, null, selector);
  }
  let second = 10;
  const [tick, texts] = middles(
    () => timer['tick'](),
    () => {
      second += 1;
      for (const clock of content.querySelectorAll('i[id^=bench]')) clock.textContent = `23:59:${second}`;
    },
  ) as [number, number];

  const memory = () =>
    (performance as unknown as { memory: { usedJSHeapSize: number } }).memory.usedJSHeapSize;
  const before = memory();
  for (let change = 0; change < 200; change++) home.render(structuredClone(answer));
  return {
    'drawing home, ms': draw,
    'drawing home, against its finished HTML': draw / bare,
    'one tick of 500 countdowns, ms': tick,
    'one tick, against writing its texts': tick / texts,
    'memory after 200 screen changes, MB more': (memory() - before) / 2 ** 20,
  };
}
