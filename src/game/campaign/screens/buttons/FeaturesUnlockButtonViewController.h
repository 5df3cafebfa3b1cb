#pragma once

#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/campaign/screens/buttons/BaseGameplayButtonViewController.h"
#include "game/features/FeatureUnlockInformation.h"

namespace critters {

class FeaturesUnlockService;

// Opens the preview of upcoming features. It shows a notification while a feature's reward can be collected, and
// disappears when everything is unlocked and collected.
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

} // namespace critters
