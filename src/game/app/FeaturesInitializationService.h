#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

#include <vector>

namespace velmora {
class IPlatformIdentification;
}

namespace critters {

// Initializes all features in the order of their registration, and reports the first session of each day.
class FeaturesInitializationService : public BaseService {
public:
	FeaturesInitializationService(ServiceContext& context, std::vector<std::shared_ptr<IInitializableFeature>> features,
		IPlatformIdentification& platId)
		: BaseService("FeaturesInitializationService", context),
		  initializableFeatures(std::move(features)),
		  platId(platId) {}

	void Initialize();

private:
	void EvaluateSessionEvents();

	const std::vector<std::shared_ptr<IInitializableFeature>> initializableFeatures;
	IPlatformIdentification& platId;
};

} // namespace critters
