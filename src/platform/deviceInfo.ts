import * as Application from "expo-application";
import * as Device from "expo-device";
import { getLocales } from "expo-localization";
import { Platform } from "react-native";

// The same names that app.json gives the builds; a browser has no bundle to ask.
const BUNDLE_ID = "app.fennimar";
const APP_NAME = "Fennimar";

export const getBundleId = (): string => Application.applicationId ?? BUNDLE_ID;
export const getAppName = (): string => Application.applicationName ?? APP_NAME;
export const getDeviceLocale = (): string =>
	getLocales()[0]?.languageTag ?? "en-US";
export const getSystemVersion = (): string =>
	Device.osVersion ?? String(Platform.Version ?? "");
export const getManufacturer = (): string => Device.manufacturer ?? "";
export const getModel = (): string => Device.modelName ?? "";
export const getBrand = (): string => Device.brand ?? "";

/** Android only, such as "2026-11-05"; empty where the phone doesn't tell. */
export function getSecurityPatch(): string {
	const constants = Platform.constants as
		| { SecurityPatch?: unknown }
		| undefined;
	return typeof constants?.SecurityPatch === "string"
		? constants.SecurityPatch
		: "";
}
