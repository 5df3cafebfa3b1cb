#include "velmora/engine/Log.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/economy/InitializeEconomy.h"
#include "velmora/platform/store/Store.h"

namespace velmora {

namespace {

void BuildStore(PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	if (!platform.analytics) {
		Log::Warning("StoreOptions was set but not all dependencies are initialized.");
		return build.WarnOfMissing("WithStore", "WithAnalytics");
	}
	const auto logger = build.ChildLogger()->WithPrefix("[Store]");
	const auto provider = Make<StoreProvider>(
		Make<StoreHandler>(build.networking()), StoreAnalyticsSender(platform.analytics, platform.threading));
	const auto store = Make<Store>(provider, logger);
	platform.store = store;
	platform.endings.others.Add(store);
	build.enabledServices.push_back(PlatformService::Store);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithStore(StoreOptions storeOptions) {
	options.store = std::make_shared<StoreOptions>(std::move(storeOptions));
	return AddStep(BuildStep::Store, &BuildStore).AddStep(BuildStep::Economy, &InitializeEconomy);
}

} // namespace velmora
