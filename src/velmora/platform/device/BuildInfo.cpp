/*
 * Converts the packaged build description between text and BuildInfoData. When the manager is
 * created, it loads the shipped BuildInfo.txt, logs it, and replaces the build number stored in
 * the preferences with the current one, keeping the earlier number in memory. The static accessors
 * read from the instance and return empty values when there is none.
 */
#include "velmora/platform/device/BuildInfo.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Preferences.h"

namespace velmora {

namespace {

constexpr const char* Heading = "[BuildInfo]";
constexpr const char* LastRunKey = "LastRunBuildNumber";

struct TextEntry {
	const char* key;
	std::string BuildInfoData::* field;
};
// Set assigns through these member pointers; the two bool keys are handled apart because they need
// parsing.
constexpr TextEntry TextEntries[] = {
	{"AppVersion", &BuildInfoData::appVersion},
	{"BuildNumber", &BuildInfoData::buildNumber},
	{"BuildDate", &BuildInfoData::buildDate},
	{"CompanyName", &BuildInfoData::companyName},
	{"ProductName", &BuildInfoData::productName},
	{"iPhoneBundleIdentifier", &BuildInfoData::iPhoneBundleIdentifier},
};

} // namespace

BuildInfoData BuildInfoData::Load(std::string_view content) {
	// Carriage returns go first, as the heading must match its line exactly.
	const std::vector<std::string> lines = Split(Replace(content, "\r", ""), "\n");
	if (lines.front() != Heading) throw FormatException("Not a BuildInfo");
	BuildInfoData data;
	for (const std::string& line : lines) {
		// Only the first colon splits the line, so "BuildDate: 10:30" gives the value "10:30". The
		// heading has no colon and is skipped.
		const std::size_t colon = line.find(':');
		if (colon != line.npos) data.Set(line.substr(0, colon), Trim(std::string_view(line).substr(colon + 1)));
	}
	return data;
}

void BuildInfoData::Set(std::string_view key, std::string_view value) {
	if (key == "IsRetail") isRetail = Parse<bool>(value);
	if (key == "IsEngineDevelopment") isEngineDevelopment = Parse<bool>(value);
	for (const TextEntry& entry : TextEntries) {
		if (key == entry.key) this->*entry.field = value;
	}
}

std::string BuildInfoData::ToText() const {
	return Format("{0}\nAppVersion: {1}\nBuildNumber: {2}\nBuildDate: {3}\nIsRetail: {4}\nIsEngineDevelopment: {5}\n"
				  "CompanyName: {6}\nProductName: {7}\niPhoneBundleIdentifier: {8}\n",
		Heading, appVersion, buildNumber, buildDate, isRetail, isEngineDevelopment, companyName, productName,
		iPhoneBundleIdentifier);
}

void BuildInfo::OnCreated() {
	ManagerOf::OnCreated();
	ShowBuildInfo();
	const std::string path = Files::Join(Folders::Current().shipped, "BuildInfo.txt");
	if (!Files::Exists(path)) return;
	data = BuildInfoData::Load(Files::ReadAllText(path));
	Log::Information(data->ToText());
	// Must be read before the current number overwrites it below, otherwise HasBuildNumberChanged
	// would find no difference after an update.
	lastRunBuildNumber = Preferences::Current().GetText(LastRunKey);
	Log::Information("Last run build number: " + lastRunBuildNumber);
	Preferences::Current().SetText(LastRunKey, data->buildNumber);
	Preferences::Current().TrySave();
}

std::optional<BuildInfoData> BuildInfo::Data() {
	const BuildInfo* info = Instance();
	return info ? info->data : std::nullopt;
}

std::string BuildInfo::LastRunBuildNumber() {
	const BuildInfo* info = Instance();
	return info ? info->lastRunBuildNumber : std::string();
}

void BuildInfo::SetLastRunBuildNumber(std::string buildNumber) {
	if (BuildInfo* info = Instance()) info->lastRunBuildNumber = std::move(buildNumber);
}

} // namespace velmora
