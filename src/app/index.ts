// Texts, amounts and dates rely on these, so they come before everything else.
import '../i18n/polyfills';
import './fetchEngine';
import { startApp } from './startApp';

startApp();
