export * from "./filters";
export { foldText } from "./foldText";
export * from "./records";
export type { RecordType } from "./schema";
export type {
	Draft,
	PulledRecord,
	RecordStore,
	Results,
	SortOrder,
	Writer,
} from "./types";
