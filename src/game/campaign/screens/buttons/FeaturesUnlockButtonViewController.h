#pragma once

#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/campaign/screens/buttons/BaseGameplayButtonViewController.h"
#include "game/features/FeatureUnlockInformation.h"

class FeaturesUnlockService;

// Opens the preview of the features to come. It calls while a feature's reward can be collected, and goes when all
// features are unlocked and their rewards collected.
class FeaturesUnlockButtonViewController final : public BaseGameplayButtonViewController<FeaturesUnlockButtonView> {
public:
	explicit FeaturesUnlockButtonViewController(ViewControllerContext& context);

private:
	void BindState() override;
	void OnButtonPressed() override;
	bool CheckFeatureEnabled(FeatureType featureType) const;
	void UpdateButtonVisibility();

	FeaturesUnlockService& featuresUnlockService = Inject();
};
