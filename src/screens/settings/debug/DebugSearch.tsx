import {
  SearchInput,
  SearchInputContainer,
  type TextInputProps,
} from '../../../components/text/TextInput';

export const DebugSearch = (
  props: Pick<TextInputProps, 'placeholder' | 'value' | 'onChangeText'>,
) => (
  <SearchInputContainer style={{ margin: 8, paddingHorizontal: 12 }}>
    <SearchInput {...props} />
  </SearchInputContainer>
);
