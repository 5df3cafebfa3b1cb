#pragma once

#include "game/features/screens/FeatureUnlockPreviewCell.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/TemplateRef.h"

#include <map>

namespace velmora {
class ScrollView;
}

namespace critters {

// A scrolling list with one row for each feature.
class FeaturesUnlockPreviewPopupView final : public BaseAnimatedPopupView {
public:
	Ref<UiButton> closeButton;

	void Setup(const std::vector<FeatureUnlockViewData>& features);
	// Both do nothing when the feature is not listed.
	void UpdateFeatureCell(const FeatureUnlockViewData& feature);
	void SetFeatureCollectedState(FeatureType featureType);
	void ScrollToTop();

	IEventBinder<FeatureUnlockPreviewCell::CollectPress>& onFeatureCollectPressed() { return featureCollectPressed; }
	IEventBinder<FeatureType>& onFeatureGoPressed() { return featureGoPressed; }

	void List(Members& m) override;

private:
	Ref<ScrollView> scrollRect;
	Ref<Object> contentContainer;
	TemplateRef featureCellTemplate;
	std::map<FeatureType, Ref<FeatureUnlockPreviewCell>> featureCells;
	BindableEvent<FeatureUnlockPreviewCell::CollectPress> featureCollectPressed{true};
	BindableEvent<FeatureType> featureGoPressed{true};
};

} // namespace critters
