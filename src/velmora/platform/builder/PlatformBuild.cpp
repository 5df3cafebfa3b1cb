#include "velmora/platform/builder/PlatformBuild.h"

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

std::shared_ptr<IPlatformAccountManagerInternal> PlatformBuild::accountManager() const {
	return std::dynamic_pointer_cast<IPlatformAccountManagerInternal>(platform->account);
}

std::shared_ptr<IPlatformIdentificationInternal> PlatformBuild::identification() const {
	return std::dynamic_pointer_cast<IPlatformIdentificationInternal>(platform->identification);
}

std::shared_ptr<IPlatformNetworkingInternal> PlatformBuild::networking() const {
	return std::dynamic_pointer_cast<IPlatformNetworkingInternal>(platform->networkClient);
}

std::shared_ptr<IPlatformLogger> PlatformBuild::ChildLogger() const { return platform->logger->Extend(); }

void PlatformBuild::WarnOfMissing(std::string_view setter, std::string_view neededSetter) const {
	platform->logger->LogWarning("{0} has no effect without {1}", {}, {setter, neededSetter});
}

} // namespace velmora
