import { AppTheme } from '../../assets/theme/themes';
import { drawableTemplates } from '../../renderer/designs/codes';

const drawable: readonly number[] = drawableTemplates;

/** The basic designs that documents can be drawn in. */
export const basicDesigns = AppTheme.templatePicker.filter(code => drawable.includes(code));
