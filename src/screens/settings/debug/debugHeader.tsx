import { HeaderBackButton } from '../../../components/buttons';

interface Header {
  title: string;
  backLabel: string;
}

export const debugHeader =
  ({ title, backLabel }: Header) =>
  ({ navigation }: { navigation: { goBack(): void } }) => ({
    title,
    headerBackVisible: false,
    headerLeft: () => (
      <HeaderBackButton accessibilityLabel={backLabel} onPress={() => navigation.goBack()} />
    ),
  });
