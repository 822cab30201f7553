import { observable, runInAction } from 'mobx';
import { type ReactNode, useEffect, useState } from 'react';
import { startupFired } from '../seams/startupFired';
import { Env } from '../config/env';
import { AsyncStorageKeys } from '../config/keys';
import { keyValueStore } from '../platform/keyValue';

/** Test name -> the segment that the backend put this user in. */
export type AbTests = Record<string, number>;

export enum TestNames {
  AA_TEST = 'aa-test',
  ABTEST_TEST = 'abtest-test',
  BASE_ABTEST_1 = 'base-abtest-1',
  EMPHASIZE_PAYPAL_INTEGRATION = 'emphasize-paypal-integration',
}

/** What is held in memory; the app store shows it as its own `abTests`. */
export const heldAbTests = observable.box<AbTests>({}, { deep: false });

const hold = (abTests: AbTests) => runInAction(() => heldAbTests.set(abTests));

export async function getAbTests(): Promise<AbTests> {
  return JSON.parse((await keyValueStore.getItem(AsyncStorageKeys.ABTESTS)) ?? '{}');
}

export async function loadAbTests(): Promise<void> {
  hold(await getAbTests());
}

const readsAsNumber = (value: unknown) =>
  value !== null && value !== '' && !Number.isNaN(Number(value));

export async function saveAbTests(abTests: Record<string, unknown>): Promise<AbTests> {
  const kept = Object.fromEntries(
    Object.entries(abTests).filter(([, segment]) => readsAsNumber(segment)),
  ) as AbTests;
  hold(kept);
  await keyValueStore.setItem(AsyncStorageKeys.ABTESTS, JSON.stringify(kept));
  return kept;
}

export async function clearAbTests(): Promise<void> {
  keyValueStore.removeItem(AsyncStorageKeys.ABTESTS).catch(() => undefined);
  hold({});
}

export const inTest = (name: string): boolean => Object.hasOwn(heldAbTests.get(), name);

export const getAbTestSegmentSync = (name: string): number =>
  inTest(name) ? heldAbTests.get()[name] || 0 : 0;

export async function getAbTestSegment(name: string): Promise<number> {
  await startupFired;
  return getAbTestSegmentSync(name);
}

const UNKNOWN = -1;

/** Shows its children to one segment only, and nothing before the segment is known. */
export function AbTest(props: { name: string; segment: number; children?: ReactNode }) {
  const { name, segment, children } = props;
  const [held, setHeld] = useState(UNKNOWN);

  useEffect(() => {
    let isCurrent = true;
    void getAbTestSegment(name).then(answer => {
      if (isCurrent) setHeld(answer);
    });
    return () => {
      isCurrent = false;
    };
  }, [name]);

  const shownSegment = Env.IS_TESTING ? 0 : held;
  return shownSegment === segment ? <>{children}</> : null;
}
