import { defineMessages } from './defineMessages';

/** The saved items. */
export const itemMessages = defineMessages({
  itemListTitle: {
    id: 'item.itemListTitle',
    defaultMessage: 'Items',
  },
  emptyList: {
    id: 'item.emptyList',
    defaultMessage:
      'Here you can manage a list of products or services that you repeatedly invoice for',
  },
  emptySearchListMessage: {
    id: 'item.emptySearchListMessage',
    defaultMessage: "No item names match your search ''{query}''",
  },
  deleteItemMessageGeneric: {
    id: 'item.deleteItemMessageGeneric',
    defaultMessage: 'Are you sure you want to delete this Item?',
  },
  discountAmountLabel: {
    id: 'item.discountAmountLabel',
    defaultMessage: 'Discount Amount',
  },
  saveItem: {
    id: 'item.saveItem',
    defaultMessage: 'Save to "My Items"',
  },
  itemDescription: {
    id: 'item.itemDescription',
    defaultMessage: 'Manage products and services you often invoice for',
  },
});
