import { Env } from '../../config/env';
import { registerScreens } from '../../navigation/screenRegistry';
import {
  PaymentMethodSelectorScreen,
  paymentMethodSelectorNavigationOptions,
} from '../payments/methods/PaymentMethodSelectorScreen';
import { AboutScreen, aboutNavigationOptions } from './AboutScreen';
import {
  PaymentInstructionsScreen,
  paymentInstructionsNavigationOptions,
} from '../payments/settings/PaymentInstructionsScreen';
import { BusinessInfoScreen, businessInfoNavigationOptions } from './BusinessInfoScreen';
import {
  ConsumerFinancingScreen,
  consumerFinancingScreenNavigationOptions,
} from './ConsumerFinancingScreen';
import { AsyncStorageNavigationOptions, AsyncStorageScreen } from './debug/AsyncStorageScreen';
import { FlagsNavigationOptions, FlagsScreen } from './debug/FlagsScreen';
import { ParseSettingsScreen, parseSettingsNavigationOptions } from './debug/ParseSettingsScreen';
import { DefaultEmailScreen, defaultEmailNavigationOptions } from './DefaultEmailScreen';
import { DefaultNotesScreen, defaultNotesNavigationOptions } from './DefaultNotesScreen';
import { InvoiceNumberScreen, invoiceNumberNavigationOptions } from './InvoiceNumberScreen';
import { InvoiceTaxesScreen, invoiceTaxesNavigationOptions } from './InvoiceTaxesScreen';
import { LocaleScreen, localeNavigationOptions } from './LocaleScreen';
import { RenameFieldsScreen, renameFieldsNavigationOptions } from './RenameFieldsScreen';
import { SettingsScreen, settingsNavigationOptions } from './SettingsScreen';

export const registerSettingsScreens = (): void =>
  registerScreens({
    AboutScreen: { screen: AboutScreen, options: aboutNavigationOptions },
    ConsumerFinancingScreen: {
      screen: ConsumerFinancingScreen,
      options: consumerFinancingScreenNavigationOptions,
    },
    // Nobody gets to these in a release, by whatever road.
    ...(Env.IS_STAGING && {
      AsyncStorageScreen: { screen: AsyncStorageScreen, options: AsyncStorageNavigationOptions },
      FlagsScreen: { screen: FlagsScreen, options: FlagsNavigationOptions },
      ParseSettingsScreen: {
        screen: ParseSettingsScreen,
        options: parseSettingsNavigationOptions,
      },
    }),
    SettingsScreen: { screen: SettingsScreen, options: settingsNavigationOptions },
    BusinessInfoScreen: { screen: BusinessInfoScreen, options: businessInfoNavigationOptions },
    PaymentMethodSelectorScreen: {
      screen: PaymentMethodSelectorScreen,
      options: paymentMethodSelectorNavigationOptions,
    },
    PaymentInstructionsScreen: {
      screen: PaymentInstructionsScreen,
      options: paymentInstructionsNavigationOptions,
    },
    InvoiceTaxesScreen: { screen: InvoiceTaxesScreen, options: invoiceTaxesNavigationOptions },
    InvoiceNumberScreen: { screen: InvoiceNumberScreen, options: invoiceNumberNavigationOptions },
    RenameFieldsScreen: { screen: RenameFieldsScreen, options: renameFieldsNavigationOptions },
    LocaleScreen: { screen: LocaleScreen, options: localeNavigationOptions },
    DefaultEmailScreen: { screen: DefaultEmailScreen, options: defaultEmailNavigationOptions },
    DefaultNotesScreen: { screen: DefaultNotesScreen, options: defaultNotesNavigationOptions },
  });
