/*
 * Draws small components on a fresh in-memory store and saves records under them, to see when the
 * hooks draw again. Saves go through `act`, so that React handles the updates they cause before
 * the test goes on.
 */
import { act, render, screen } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import { contains, RClient, realm, useRecord, useResults } from './index';
import { openTestDatabase } from './testing';

beforeEach(() => void openTestDatabase());

const save = (remoteId: string, billingName: string) =>
  act(async () => {
    realm().write(w =>
      w.upsert(RClient, { remoteId, billingName, updated: new Date(), deleted: false }),
    );
  });

function Names({ search }: { search: string }) {
  const clients = useResults(realm().all(RClient).filtered(contains('billingName', search)));
  const first = useRecord(RClient, '1');
  return <p>{`${first?.billingName}: ${clients.map(client => client.billingName).join(' ')}`}</p>;
}

it('draws again when what is shown changes, and follows another question', async () => {
  await save('1', 'Ann');
  const { rerender } = render(<Names search="ann" />);
  await screen.findByText('Ann: Ann');
  await save('2', 'Joanna');
  await save('3', 'Bob');
  await screen.findByText('Ann: Ann Joanna');
  rerender(<Names search="b" />);
  await screen.findByText('Ann: Bob');
  // Renaming changes the answers of both hooks: `Barb` now contains `b`, in whatever case, and
  // record 1 also fills the part before the colon.
  await save('1', 'Barb');
  await screen.findByText('Barb: Barb Bob');
});

it('rests while nobody looks, and catches up afterwards', async () => {
  let drawn = 0;
  function Count({ isSeen }: { isSeen: boolean }) {
    drawn += 1;
    return <p>{`${useResults(realm().all(RClient), isSeen).length} clients`}</p>;
  }
  const { rerender } = render(<Count isSeen={false} />);
  await save('1', 'Ann');
  expect(drawn).toBe(1);
  rerender(<Count isSeen />);
  // Read at once, without waiting: the query is live, so the drawing that resumes watching already
  // counts Ann.
  screen.getByText('1 clients');
  await save('2', 'Bob');
  await screen.findByText('2 clients');
});
