#include "velmora/platform/audiences/AudienceOptions.h"

#include "velmora/platform/core/PlatformSettings.h"

namespace velmora {

namespace {

struct AudienceSettings {
	std::string productionUrl;
	std::string stagingUrl;

	static AudienceSettings Read() { return PlatformSettings::Current().Section<AudienceSettings>("Audience"); }
	void List(Members& m) { m("ProductionUrl", productionUrl)("StagingUrl", stagingUrl); }
};

} // namespace

std::string AudienceOptions::KProductionUrl() { return AudienceSettings::Read().productionUrl; }

std::string AudienceOptions::KStagingUrl() { return AudienceSettings::Read().stagingUrl; }

} // namespace velmora
