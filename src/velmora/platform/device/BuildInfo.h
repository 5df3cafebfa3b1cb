#pragma once

#include "velmora/platform/components/Singleton.h"

namespace velmora {

// Version and build data that the packaging writes into the app. The text starts with the line "[BuildInfo]", followed
// by lines of the form "key: value".
struct BuildInfoData {
	std::string appVersion;
	std::string buildNumber;
	std::string buildDate;
	bool isRetail = false;
	bool isEngineDevelopment = false;
	std::string companyName;
	std::string productName;
	std::string iPhoneBundleIdentifier;

	// Skips unknown keys and malformed lines. Throws FormatException when the first line is missing.
	static BuildInfoData Load(std::string_view content);
	std::string ToText() const;

private:
	void Set(std::string_view key, std::string_view value);
};

// Information about this build, loaded on first use, and the build number of the previous run.
class BuildInfo : public AutoCreateManager<BuildInfo> {
public:
	static constexpr const char* TypeName = "VQZ.Core.BuildInfo";

	// Empty when the app was not packaged.
	static std::optional<BuildInfoData> Data();
	static std::string BuildNumber() { return Data().value_or(BuildInfoData()).buildNumber; }
	static std::string AppVersion() { return Data().value_or(BuildInfoData()).appVersion; }
	static std::string LastRunBuildNumber();
	static void SetLastRunBuildNumber(std::string buildNumber);
	static bool HasBuildNumberChanged() { return Data() && BuildNumber() != LastRunBuildNumber(); }

	// Whether the game may show the build information on screen.
	static bool isShown() { return isShown_; }
	static void ShowBuildInfo() { isShown_ = true; }
	static void HideBuildInfo() { isShown_ = false; }

	void OnCreated() override;

private:
	static inline bool isShown_ = false;
	std::optional<BuildInfoData> data;
	std::string lastRunBuildNumber;
};

} // namespace velmora
