#pragma once

#include "game/features/screens/FeaturesUnlockPreviewPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class AreasManager;
class FeaturesUnlockService;

// Lists the game's features with the stage at which each opens, and collects the reward of those that have. Waiting
// rewards come first, then what is still locked. The order stays while the popup is open.
class FeaturesUnlockPreviewPopupViewController final
	: public AnimatedPopupViewController<FeaturesUnlockPreviewPopupView> {
public:
	explicit FeaturesUnlockPreviewPopupViewController(ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; }

	void LoadAndDisplayFeatures();
	FeatureUnlockViewData CreateViewData(const FeatureUnlockInformation& feature);
	void HandleFeatureCollectPressed(const FeatureUnlockPreviewCell::CollectPress& press);
	void OnFeatureUnlocked(FeatureType featureType);

	FeaturesUnlockService& featuresUnlockService = Inject();
	const AreasManager& areasManager = Inject();
};
