import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard, View } from 'react-native';
import { offerDeletion } from '../../components/actionSheet';
import { HeaderBackButton } from '../../components/buttons';
import { Fab } from '../../components/floating';
import { SearchButton, SearchedList, useSearchedRecords } from '../../components/lists';
import { itemMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { type RItem, removeObjectPrototype } from '../../models/database';
import { defaultItem, getAllItems, getFilteredItems, getItemByRemoteId } from '../../models/items';
import type { RouteParams, ScreenProps } from '../../navigation/routes';
import { getSettingsButton } from '../../navigation/settingsButton';
import { type ListForm, withOrigin } from '../../navigation/unfinishedForm';
import { useReturningForm } from '../../navigation/useUnfinishedForm';
import { SearchModel, searchStore } from '../../stores/searchStore';
import { ItemList } from './ItemList';
import type { EditedItem } from './itemForm';
import { onChangeItem, onDeleteItem } from './itemActions';

type Props = ScreenProps<'ItemListScreen'>;

export const itemListNavigationOptions = ({ navigation, route: { params } }: Props) => {
  const isAboveOthers = Boolean(params?.addToInvoice || params?.comeFromSettings);
  return {
    title: staticIntl.formatMessage(itemMessages.itemListTitle),
    headerBackVisible: false,
    headerLeft: () =>
      isAboveOthers ? (
        <HeaderBackButton accessibilityLabel="Items back" onPress={() => navigation.goBack()} />
      ) : (
        getSettingsButton(navigation)
      ),
    headerRight: () => <SearchButton searchModel={SearchModel.Item} isBesideBack={isAboveOthers} />,
  };
};

/** The catalogue: to look after it, or to take a line of a document from it. */
export const ItemListScreen = observer(function ItemListScreen({ navigation, route }: Props) {
  const intl = useIntl();
  const { keys, query, isEmpty } = useSearchedRecords(
    SearchModel.Item,
    getAllItems,
    getFilteredItems,
  );
  const { addToInvoice = false, onSelectItem } = route.params ?? {};

  const handlers = useMemo(() => {
    const onDelete = async (remoteId: string, goBack: boolean) => {
      const isDeleted = await onDeleteItem(remoteId, intl);
      // The editor lies above this screen.
      if (isDeleted && goBack && !navigation.isFocused()) navigation.goBack();
    };
    const edit = (item: RItem, origin?: ListForm) => {
      const params: RouteParams['ItemScreen'] = {
        item: removeObjectPrototype(item),
        newItem: false,
        onSubmit: onChangeItem,
        onDelete,
      };
      navigation.navigate('ItemScreen', withOrigin(params, origin));
    };
    return {
      onDelete,
      edit,
      press(item: RItem) {
        // A second tap, while the list slides away, must not close the line too.
        if (!navigation.isFocused()) return;
        if (addToInvoice && onSelectItem) {
          onSelectItem(item);
          searchStore.changeSearchQuery(SearchModel.Item, '');
          searchStore.setShowSearch(SearchModel.Item, false);
          Keyboard.dismiss();
          navigation.goBack();
          return;
        }
        edit(item);
      },
      async longPress({ remoteId, code }: RItem) {
        if (await offerDeletion(code, intl)) await onDelete(remoteId, false);
      },
    };
  }, [navigation, intl, addToInvoice, onSelectItem]);

  const add = (item: EditedItem = defaultItem(), origin?: ListForm) => {
    // A tap on the button beside one on a row must not put another item under the open editor.
    if (!navigation.isFocused()) return;
    const params: RouteParams['ItemScreen'] = {
      item,
      newItem: true,
      onSubmit: onChangeItem,
      onDelete: handlers.onDelete,
    };
    navigation.navigate('ItemScreen', withOrigin(params, origin));
  };

  useReturningForm(form => {
    const item = getItemByRemoteId(form.remoteId);
    if (item) handlers.edit(item, form);
    else add({ ...defaultItem(), remoteId: form.remoteId }, form);
  });

  return (
    <View style={{ flex: 1 }}>
      <SearchedList
        isEmpty={isEmpty}
        emptyText={intl.formatMessage(itemMessages.emptyList)}
        emptyIcon="items"
        hasMatches={keys.length > 0}
        noMatchText={intl.formatMessage(itemMessages.emptySearchListMessage, { query })}
      >
        <ItemList itemListData={keys} onPress={handlers.press} onLongPress={handlers.longPress} />
      </SearchedList>
      {addToInvoice ? null : (
        <Fab iconName="add" accessibilityLabel="New item" onPress={() => add()} />
      )}
    </View>
  );
});
