/** What both tabs of the chooser show and change. */
export interface ChooserProps {
  /** One of the offered colours, white for none, any other as "#" and six digits; empty until it is typed. */
  selectedColor: string;
  setSelectedColor: (color: string) => void;
  /** `TemplateCodes` */
  selectedTemplate: number;
  setSelectedTemplateCallback: (template: number) => void;
}
