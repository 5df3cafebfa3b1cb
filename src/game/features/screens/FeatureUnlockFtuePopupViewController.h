#pragma once

#include "game/features/screens/FeatureUnlockFtuePopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class UIPointsOfInterest;
struct FeatureUnlockInformation;

// Announces a feature that has just been unlocked. On closing, it shows the player where to find the feature.
class FeatureUnlockFtuePopupViewController final : public AnimatedPopupViewController<FeatureUnlockFtuePopupView> {
public:
	NAMED(FeatureUnlockFtuePopupViewController);
	FeatureUnlockFtuePopupViewController(
		std::shared_ptr<FeatureUnlockInformation> featureInfo, ViewControllerContext& context);

	// Waits for the icon's flight, which plays only once. Without a target for the flight, the popup closes at once.
	Task<> CloseAsync(CancellationToken cancellation) override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; }
	void HandleClose();

	const UIPointsOfInterest& uiPointsOfInterest = Inject();
	const std::shared_ptr<FeatureUnlockInformation> featureInfo;
	bool isLeaving = false;
};

} // namespace critters
