#pragma once

#include "engine/tasks/Task.h"
#include "engine/ui/ScrollView.h"
#include "game/store/screens/list/StoreSectionView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"

// The list store: all sections below each other. The list stays invisible until the controller has filled it.
class StoreView final : public BaseAnimatedPopupView {
public:
	static StoreSectionInfo GetSectionInfo(StoreSection section);

	// Below the others. Null, and nothing is added, without products.
	Ref<StoreSectionView> SetupSection(StoreSection section, const StoreSectionView::Products& products,
		StoreSectionCallbacks callbacks, std::int64_t refreshCost);
	// Null for a section that is not shown.
	Ref<StoreSectionView> GetSectionView(StoreSection section) const { return sections.ValueOr(section, nullptr); }
	void ClearSections();
	void RefreshSections();

	void ShowLoading() { loadingIndicator->SetActive(true); }
	void HideLoading() { loadingIndicator->SetActive(false); }
	// Fades the list in or out.
	void SwitchScroll(bool active);
	void ScrollToStartingSection();
	void ScrollToEnd() { ScrollTo(0); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	// From 1 at the top to 0 at the bottom.
	void ScrollTo(float position);

	Ref<ScrollView> scrollView;
	Ref<Group> scrollGroup;
	TemplateRef sectionTemplate;
	Ref<Object> loadingIndicator;
	float startingPosition = 1;

	OrderedMap<StoreSection, Ref<StoreSectionView>> sections;
	Tween scrollFade;
};
