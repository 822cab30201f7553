export function report(name: string, ms: number, goalMs: number): void {
  console.log(`${name.padEnd(52)} ${ms.toFixed(1).padStart(9)} ms   (goal ${goalMs} ms)`);
}

/** Runs `job` a few times, after one run to warm up, and prints its median beside the goal. */
export async function measure(
  name: string,
  goalMs: number,
  job: () => unknown,
  runs = 15,
): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run <= runs; run += 1) {
    const start = performance.now();
    await job();
    if (run > 0 || runs === 1) times.push(performance.now() - start);
    if (runs === 1) break;
  }
  times.sort((a, b) => a - b);
  const median = times[Math.floor(times.length / 2)] ?? 0;
  report(name, median, goalMs);
  return median;
}
