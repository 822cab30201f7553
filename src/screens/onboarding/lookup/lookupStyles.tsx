import { StyleSheet } from 'react-native';
import { Icon } from '../../../components/icons';

export const SearchIcon = () => <Icon name="search1" size={15} color="#64748B" />;

export const lookupStyles = StyleSheet.create({
  // The text ends before the icon.
  input: { paddingRight: 30 },
  box: {
    backgroundColor: '#ffffff',
    borderWidth: 1,
    borderColor: '#d1d5db',
    borderBottomLeftRadius: 8,
    borderBottomRightRadius: 8,
    overflow: 'hidden',
    boxShadow: '0 4px 10px rgba(15, 23, 42, 0.14)',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 12,
  },
});
