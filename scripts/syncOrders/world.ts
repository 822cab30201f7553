import type { RInvoice } from '../../src/models/database/records';
import type { File } from './memoryDriver';
import type { Change, Stored } from './server';

export interface Options {
  devices: number;
  /** Between two steps, in milliseconds. Below a second, edits fall into the time that a merged version is stamped with. */
  tick: number;
  /** Adds a step in which minutes pass. */
  waits: boolean;
  /** A client's payment counts as an edit of the document, as the backend makes it. */
  payEdits: boolean;
  /** How far the clocks of the devices are wrong, in milliseconds; each device knows it. */
  clocks: readonly number[];
  /** No more of these in one story. */
  most: Readonly<Record<string, number>>;
  /** The kinds of steps to take; all when not given. */
  only?: readonly string[];
}

export interface Device {
  file: File;
  /** How far its clock is wrong. */
  clock: number;
  /** A save on its way. */
  flight?: { changes: readonly Change[]; version: RInvoice };
  /** A save failed, and the same run tries again. */
  isTrying: boolean;
}

export type Made = readonly [value: string, seen: string];

/** All that decides how a story goes on. Never changed, so that stories share what they have in common. */
export interface World {
  time: number;
  devices: readonly Device[];
  server: Stored;
  /** What was written at each place, in order, with the value that its author saw. */
  made: Readonly<Record<string, readonly Made[]>>;
  /** How often each did what. */
  counts: Readonly<Record<string, number>>;
}

export const names = ['Phone', 'Tablet', 'Laptop'];
/** The one document. */
export const ID = 'd';
/** Stands for the value of what isn't there. */
export const NONE = 'none';
/** Of no matter to any merge. */
export const LONG_AGO = 1_500_000_000_000;

/** Of edits made within a second of each other, only those made in the knowledge of the others have to stay. */
export const isOrdered = ({ tick }: Options) => tick >= 1000;

export const later = (world: World, by: number): World => ({ ...world, time: world.time + by });

export const counted = (world: World, what: string): World => ({
  ...world,
  counts: { ...world.counts, [what]: (world.counts[what] ?? 0) + 1 },
});

export const withDevice = (world: World, index: number, device: Partial<Device>): World => ({
  ...world,
  devices: world.devices.map((each, at) => (at === index ? { ...each, ...device } : each)),
});
