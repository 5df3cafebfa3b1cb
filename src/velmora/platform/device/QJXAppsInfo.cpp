#include "velmora/platform/device/QJXAppsInfo.h"

#include "velmora/platform/device/QJXProjectIds.h"

#include <algorithm>

namespace velmora {

namespace {

VelmoraApp AppOf(const std::string& projectId, std::vector<std::string> furtherSchemes = {}) {
	furtherSchemes.insert(furtherSchemes.begin(), projectId);
	return {.bundleId = "com.velmora." + projectId,
		.packageName = "com.velmora.android." + projectId,
		.projectId = projectId,
		.urlSchemes = std::make_shared<Array<std::string>>(std::move(furtherSchemes))};
}

template<class Test>
const VelmoraApp* FindApp(Test test) {
	const auto& apps = QJXAppsInfo::All();
	const auto found = std::ranges::find_if(apps, test);
	return found == apps.end() ? nullptr : &*found;
}

} // namespace

const std::vector<VelmoraApp>& QJXAppsInfo::All() {
	static const std::vector<VelmoraApp> apps = {
		AppOf(QJXProjectIds::Ostrapel),
		AppOf(QJXProjectIds::Quendimo, {"quendimo-game"}),
		AppOf(QJXProjectIds::Marravic),
		AppOf(QJXProjectIds::Felivant),
		AppOf(QJXProjectIds::Durnabel, {"durnabel-game", "durnabel-invite"}),
		AppOf(QJXProjectIds::Pimmero),
		AppOf(QJXProjectIds::Skarvot),
		AppOf(QJXProjectIds::Lumarin, {"lumarin-game"}),
		AppOf(QJXProjectIds::Tolvessa),
		AppOf(QJXProjectIds::Brindelo),
		AppOf(QJXProjectIds::Havitroc),
		AppOf(QJXProjectIds::Zanteril, {"zanteril-invite"}),
		AppOf(QJXProjectIds::Corvimel),
	};
	return apps;
}

const VelmoraApp* QJXAppsInfo::AppByProjectId(std::string_view projectId) {
	return FindApp([&](const VelmoraApp& app) { return app.projectId == projectId; });
}

const VelmoraApp* QJXAppsInfo::AppByBundleId(std::string_view bundleId) {
	return FindApp([&](const VelmoraApp& app) { return app.bundleId == bundleId; });
}

const VelmoraApp* QJXAppsInfo::AppByPackageName(std::string_view packageName) {
	return FindApp([&](const VelmoraApp& app) { return app.packageName == packageName; });
}

const VelmoraApp* QJXAppsInfo::AppByScheme(std::string_view scheme) {
	return FindApp(
		[&](const VelmoraApp& app) { return std::ranges::find(*app.urlSchemes, scheme) != app.urlSchemes->end(); });
}

} // namespace velmora
