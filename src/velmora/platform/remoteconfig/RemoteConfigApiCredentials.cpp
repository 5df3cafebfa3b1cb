#include "velmora/platform/remoteconfig/RemoteConfigApiCredentials.h"

#include "velmora/platform/core/PlatformSettings.h"

namespace velmora {

namespace {

constexpr const char* User = "rcuser";

struct RemoteConfigSettings {
	std::string productionUrl;
	std::string productionPassword;
	std::string stagingUrl;
	std::string stagingPassword;

	void List(Members& m) {
		m("ProductionUrl", productionUrl)("ProductionPassword", productionPassword);
		m("StagingUrl", stagingUrl)("StagingPassword", stagingPassword);
	}
};

} // namespace

RemoteConfigApiCredentials RemoteConfigApiCredentials::DefaultCredentials(PlatformEnvironment environment) {
	const auto settings = PlatformSettings::Current().Section<RemoteConfigSettings>("RemoteConfig");
	if (environment == PlatformEnvironment::Production || environment == PlatformEnvironment::Alpha)
		return {settings.productionUrl, User, settings.productionPassword};
	return {settings.stagingUrl, User, settings.stagingPassword};
}

} // namespace velmora
