/*
 * Builds the list of feature cells and forwards their presses, so that a listener binds to the
 * popup once instead of to each cell. Setup rebuilds all cells; the update methods then find a
 * single cell by its feature type.
 */
#include "game/features/screens/FeaturesUnlockPreviewPopupView.h"

#include "velmora/engine/ui/ScrollView.h"

namespace critters {

void FeaturesUnlockPreviewPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("closeButton", closeButton)("scrollRect", scrollRect)("contentContainer", contentContainer);
	m("featureCellTemplate", featureCellTemplate);
}

void FeaturesUnlockPreviewPopupView::Setup(const std::vector<FeatureUnlockViewData>& features) {
	// The lookup is emptied along with the container, so it keeps no cell of the previous list.
	featureCells.clear();
	contentContainer->Clear();
	for (const FeatureUnlockViewData& feature : features) {
		auto* cell = featureCellTemplate.Instantiate(contentContainer.get()).Find<FeatureUnlockPreviewCell>();
		cell->Setup(feature);
		cell->onCollectPressed().Bind(this, [this](const auto& press) { featureCollectPressed.Set(press); });
		cell->onGoPressed().Bind(this, [this](FeatureType type) { featureGoPressed.Set(type); });
		// Feature types should be unique in the list. With a duplicate, both rows appear, but only
		// the later one can be updated.
		featureCells[feature.featureType] = cell;
	}
	ScrollToTop();
}

void FeaturesUnlockPreviewPopupView::UpdateFeatureCell(const FeatureUnlockViewData& feature) {
	if (const auto cell = featureCells[feature.featureType]) cell->Setup(feature);
}

void FeaturesUnlockPreviewPopupView::SetFeatureCollectedState(FeatureType featureType) {
	const auto cell = featureCells[featureType];
	if (!cell) return;
	// The state changes before the shine plays, so the row already shows its checkmark during the
	// effect.
	cell->SetCollectedState();
	cell->PlayCollectAnimation();
}

void FeaturesUnlockPreviewPopupView::ScrollToTop() { scrollRect->SetVerticalNormalizedPosition(1); }

} // namespace critters
