export interface TarnikWebViewProps {
  url: string;
  script?: string;
}
