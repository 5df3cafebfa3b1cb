#pragma once

#include "game/features/screens/FeatureUnlockFtuePopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class UIPointsOfInterest;
struct FeatureUnlockInformation;

// Announces a feature that has just opened, and on closing shows where it can be found from now on.
class FeatureUnlockFtuePopupViewController final : public AnimatedPopupViewController<FeatureUnlockFtuePopupView> {
public:
	FeatureUnlockFtuePopupViewController(
		std::shared_ptr<FeatureUnlockInformation> featureInfo, ViewControllerContext& context);

	// The icon's flight comes first, once however often this is called. Without a place to fly to, it is dismissed.
	Task<> CloseAsync(CancellationToken cancellation) override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; }
	void HandleClose();

	const UIPointsOfInterest& uiPointsOfInterest = Inject();
	const std::shared_ptr<FeatureUnlockInformation> featureInfo;
	bool isLeaving = false;
};
