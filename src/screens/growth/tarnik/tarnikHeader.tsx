import { HeaderBackButton } from '../../../components/buttons';

export const tarnikHeader =
  (backLabel: string) =>
  ({ navigation }: { navigation: { goBack: () => void } }) => ({
    title: 'Velmora Tarnik',
    headerBackVisible: false,
    headerLeft: () => (
      <HeaderBackButton accessibilityLabel={backLabel} onPress={() => navigation.goBack()} />
    ),
  });
