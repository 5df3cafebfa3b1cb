#pragma once

#include "game/data/FeatureUnlockInformation.h"
#include "game/debug/BaseCheatsContainer.h"

class IFeaturesUnlockService;

class FeaturesCheatsContainer : public BaseCheatsContainer {
public:
	FeaturesCheatsContainer(CheatServices& services, IFeaturesUnlockService& featuresUnlockService)
		: BaseCheatsContainer(services), featuresUnlockService(featuresUnlockService) {}

	const char* name() const override { return "Features"; }
	std::vector<DebugOption> GetOptions() override;

private:
	void UnlockFeature();

	IFeaturesUnlockService& featuresUnlockService;
	FeatureType featureToUnlock = FeatureType::Dungeons;
	bool skipFtueQueue = false;
};
