import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { Platform, useWindowDimensions, type View } from 'react-native';
import { appMessages } from '../../i18n/messages';
import { type SearchModel, searchStore } from '../../stores/searchStore';
import { Button } from '../buttons/Button';
import { HeaderButton } from '../buttons/headerButtons';
import { NavigationIcon } from '../icons/Icon';
import { SearchRow } from '../rows/sections';
import { SearchInput, SearchInputContainer, type TextInputHandle } from '../text/TextInput';

/** A list's search: an icon in the header that opens into a row with the query. */
export const SearchButton = observer(function SearchButton({
  searchModel,
  isBesideBack = false,
}: {
  searchModel: SearchModel;
  /** The open row leaves room for a back button; other buttons it may cover. */
  isBesideBack?: boolean;
}) {
  const intl = useIntl();
  const { width } = useWindowDimensions();
  const input = useRef<TextInputHandle>(null);
  const button = useRef<ComponentRef<typeof View>>(null);
  const { show, query } = searchStore.search[searchModel];
  const wasShown = useRef(show);

  // In browsers the keyboard would lose its place with the row.
  useEffect(() => {
    if (Platform.OS === 'web' && wasShown.current && !show) button.current?.focus();
    wasShown.current = show;
  }, [show]);

  // The query marks the list as searched in, so it comes last when opening and first when closing.
  const open = () => {
    searchStore.toggleShowSearch(searchModel);
    searchStore.changeSearchQuery(searchModel, '');
  };
  const close = () => {
    searchStore.changeSearchQuery(searchModel, '');
    searchStore.toggleShowSearch(searchModel);
    input.current?.blur();
  };

  const leaveByEscape = (event: { nativeEvent: { key: string }; preventDefault(): void }) => {
    if (event.nativeEvent.key !== 'Escape') return;
    // The screen would leave too.
    event.preventDefault();
    close();
  };

  if (!show) {
    return (
      <HeaderButton
        ref={button}
        iconName="search"
        accessibilityLabel="Search"
        testID="searchButton"
        onPress={open}
      />
    );
  }
  return (
    <SearchRow testID="searchRow">
      <SearchInputContainer style={{ width: width - (isBesideBack ? 108 : 56) }}>
        <NavigationIcon
          name="search"
          size={14}
          type="placeholder"
          style={{ marginHorizontal: 6 }}
        />
        <SearchInput
          ref={input}
          accessibilityLabel="Search input field"
          testID="searchInputField"
          placeholder={intl.formatMessage(appMessages.search)}
          autoFocus
          autoCorrect={false}
          autoCapitalize="none"
          value={query}
          onChangeText={text => searchStore.changeSearchQuery(searchModel, text)}
          onKeyPress={leaveByEscape}
          onBlur={() => searchStore.stopSearching(searchModel)}
        />
      </SearchInputContainer>
      <Button
        compact
        hitSlop={10}
        accessibilityLabel="Search close button"
        testID="searchCloseButton"
        onPress={close}
        // As wide as a finger needs, with the icon beside the text all the same.
        style={{ margin: 6, minWidth: 38, justifyContent: 'flex-start' }}
      >
        <NavigationIcon name="remove-circle-filled" size={18} type="placeholder" />
      </Button>
    </SearchRow>
  );
});
