import { expect, it } from 'vitest';
import { onlyOnPage } from './onlyOnPage';

it.each([
  ['https://rewards.example/home', 1],
  ['https://elsewhere.example/start', 0],
  ['http://rewards.example/start', 0],
])('at %s the script runs %i times', (address, times) => {
  const runs: string[] = [];
  const code = onlyOnPage('https://rewards.example/start?user="1"', 'runs.push("now") // done');
  new Function('location', 'runs', code)(new URL(address), runs);
  expect(runs).toHaveLength(times);
});
