import { AppTheme } from '../../../assets/theme/themes';
import { templatesByCode } from '../../../renderer/designs';

/** The basic designs that documents can be drawn in. */
export const basicDesigns = AppTheme.templatePicker.filter(code => templatesByCode[code]);
