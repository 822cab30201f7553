import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoaderOverlay } from '../../components/banners';
import { Html } from '../../components/Html';
import { late } from '../../components/late';
import { Colors } from '../../components/theme';
import { localeStore } from '../../i18n/localeStore';
import { invoiceMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import type { getTemplateHTML } from '../../renderer';

interface Props {
  themeTemplate: number;
  themeColor?: string;
  scale?: number;
  logoUrl?: string;
  isNested?: boolean;
  /** The page can be seen. */
  onShown?: () => void;
}

interface PageProps extends Props {
  draw: typeof getTemplateHTML;
}

const TemplatePage = observer((props: PageProps) => {
  const { themeTemplate, themeColor, scale, logoUrl, isNested, onShown, draw } = props;
  const { numberLocale: locale, currency } = localeStore;
  const [shownPage, setShownPage] = useState('');
  const html = useMemo(
    () =>
      draw({
        locale,
        currencyCode: currency,
        themeTemplate,
        themeColor: themeColor || Colors.grey._0,
        scale,
        logoUrl,
      }),
    [locale, currency, themeTemplate, themeColor, scale, logoUrl, draw],
  );
  return (
    <View style={styles.fill}>
      <Html
        html={html}
        isNested={isNested}
        accessibilityLabel={staticIntl.formatMessage(invoiceMessages.preview)}
        isScaledByPage={scale !== undefined}
        testID="templateStylePreviewWebView"
        onLoadEnd={() => {
          setShownPage(html);
          onShown?.();
        }}
      />
      {shownPage === html ? null : <LoaderOverlay />}
    </View>
  );
});

/** The sample invoice in a design, as a live page. */
export const TemplateWebview = late<Props>(
  async () => {
    const { getTemplateHTML } = await import('../../renderer');
    return props => <TemplatePage {...props} draw={getTemplateHTML} />;
  },
  () => <LoaderOverlay />,
);

const MOMENT = 300;

/** For screens that lead to the designs: gets ready what draws them once the screen itself has been drawn. */
export function prepareDesigns(): () => void {
  const timer = setTimeout(TemplateWebview.prepare, MOMENT);
  return () => clearTimeout(timer);
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
