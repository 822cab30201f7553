import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoaderOverlay } from '../../../components/banners';
import { Html } from '../../../components/Html';
import { Colors } from '../../../components/theme';
import { localeStore } from '../../../i18n/localeStore';
import { getTemplateHTML } from '../../../renderer';

interface Props {
  themeTemplate: number;
  themeColor?: string;
  scale?: number;
  logoUrl?: string;
}

/** The sample invoice in a design, as a live page. */
export const TemplateWebview = observer(({ themeTemplate, themeColor, scale, logoUrl }: Props) => {
  const { locale, currency } = localeStore;
  const [shownPage, setShownPage] = useState('');
  const html = useMemo(
    () =>
      getTemplateHTML({
        locale,
        currencyCode: currency,
        themeTemplate,
        themeColor: themeColor || Colors.grey._0,
        scale,
        logoUrl,
      }),
    [locale, currency, themeTemplate, themeColor, scale, logoUrl],
  );
  return (
    <View style={styles.fill}>
      <Html
        html={html}
        isScaledByPage={scale !== undefined}
        testID="templateStylePreviewWebView"
        onLoadEnd={() => setShownPage(html)}
      />
      {shownPage === html ? null : <LoaderOverlay />}
    </View>
  );
});

const styles = StyleSheet.create({ fill: { flex: 1 } });
