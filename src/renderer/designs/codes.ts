import { TemplateCodes } from '../../domain/docTypes';

/** The designs that documents can be drawn in, for screens that offer them without drawing any. */
export const drawableTemplates = [TemplateCodes.STYLE_1] as const;
