#pragma once

#include "game/debug/BaseCheatsContainer.h"
#include "game/features/FeatureUnlockInformation.h"

namespace critters {

class FeaturesUnlockService;

// Debug options to unlock features.
class FeaturesCheatsContainer : public BaseCheatsContainer {
public:
	FeaturesCheatsContainer(CheatServices& services, FeaturesUnlockService& featuresUnlockService)
		: BaseCheatsContainer(services), featuresUnlockService(featuresUnlockService) {}

	const char* name() const override { return "Features"; }
	std::vector<DebugOption> GetOptions() override;

private:
	void UnlockFeature();

	FeaturesUnlockService& featuresUnlockService;
	FeatureType featureToUnlock = FeatureType::Dungeons;
	bool skipFtueQueue = false;
};

} // namespace critters
