#pragma once

#include "platform/components/Singleton.h"

namespace Velmora {

// What the packaging of the app writes down about itself: the line "[BuildInfo]", then one "key: value" a line.
struct BuildInfoData {
	std::string appVersion;
	std::string buildNumber;
	std::string buildDate;
	bool isRetail = false;
	bool isEngineDevelopment = false;
	std::string companyName;
	std::string productName;
	std::string iPhoneBundleIdentifier;

	// Unknown keys and other lines are skipped. Throws a FormatException when the text is something else.
	static BuildInfoData Load(std::string_view content);
	std::string ToText() const;

private:
	void Set(std::string_view key, std::string_view value);
};

// The build that runs, read when it is first asked for, and the one that ran before it.
class BuildInfo : public AutoCreateManager<BuildInfo> {
public:
	static constexpr const char* TypeName = "VQZ.Core.BuildInfo";

	// Absent when the app was not packaged.
	static std::optional<BuildInfoData> Data();
	static std::string BuildNumber() { return Data().value_or(BuildInfoData()).buildNumber; }
	static std::string AppVersion() { return Data().value_or(BuildInfoData()).appVersion; }
	static std::string LastRunBuildNumber();
	static void SetLastRunBuildNumber(std::string buildNumber);
	static bool HasBuildNumberChanged() { return Data() && BuildNumber() != LastRunBuildNumber(); }

	// Whether it may stand on the screen.
	static bool isShown() { return isShown_; }
	static void ShowBuildInfo() { isShown_ = true; }
	static void HideBuildInfo() { isShown_ = false; }

	void OnCreated() override;

private:
	static inline bool isShown_ = false;
	std::optional<BuildInfoData> data;
	std::string lastRunBuildNumber;
};

} // namespace Velmora
