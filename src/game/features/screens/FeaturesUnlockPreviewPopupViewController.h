#pragma once

#include "game/features/screens/FeaturesUnlockPreviewPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class AreasManager;
class FeaturesUnlockService;

// Lists the game's features with the stages that unlock them, and collects their rewards. Features with an uncollected
// reward come first, then the locked ones. The order does not change while the popup is open.
class FeaturesUnlockPreviewPopupViewController final
	: public AnimatedPopupViewController<FeaturesUnlockPreviewPopupView> {
public:
	NAMED(FeaturesUnlockPreviewPopupViewController);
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

} // namespace critters
