import { beforeAll, describe, it } from 'vitest';
import { RInvoice, realm } from '../../src/models/database';
import {
  createInvoiceClientMap,
  getInvoiceListData,
} from '../../src/screens/documents/list/listData';
import { listTabs, type ListTab } from '../../src/screens/documents/list/tabs';
import { engines, openFilled } from './engines';
import { generateData } from '../lib/generateData';
import { measure } from './measure';

const { documents } = generateData({ items: 50 });

describe.each(engines)('document lists, %s engine', (engine, storage) => {
  beforeAll(() => openFilled(storage, { documents }));

  const goal = engine === 'Node' ? 50 : 150;
  let edits = 0;
  /** An unchanged list is remembered. */
  const editOne = () => {
    edits += 1;
    const document = documents[edits * 50] as RInvoice;
    realm().write(writer => writer.upsert(RInvoice, { ...document, title: `Edit ${edits}` }));
  };

  it.each(Object.keys(listTabs) as ListTab[])('%s', async tab => {
    const { getDocuments } = listTabs[tab];
    const open = (query: string) => () => {
      editOne();
      return getInvoiceListData(getDocuments(), query, tab);
    };
    await measure(`${engine}: ${tab}`, goal, open(''));
    await measure(`${engine}: ${tab}, searched`, goal, open('smith'));
    await measure(`${engine}: ${tab}, client names`, goal, () => {
      editOne();
      return createInvoiceClientMap(getDocuments());
    });
  });
});
