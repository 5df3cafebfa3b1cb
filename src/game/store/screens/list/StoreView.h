#pragma once

#include "game/store/screens/list/StoreSectionView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/ui/ScrollView.h"

namespace critters {

// The list store: one scrolling list of all sections. It is invisible until the controller has filled it. Off as
// shipped.
class StoreView final : public BaseAnimatedPopupView {
public:
	static StoreSectionInfo GetSectionInfo(StoreSection section);

	// Appends a section. Without products, it adds nothing and returns null.
	Ref<StoreSectionView> SetupSection(StoreSection section, const StoreSectionView::Products& products,
		StoreSectionCallbacks callbacks, std::int64_t refreshCost);
	// Null when the section is not shown.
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
	// The position is 1 at the top and 0 at the bottom.
	void ScrollTo(float position);

	Ref<ScrollView> scrollView;
	Ref<Group> scrollGroup;
	TemplateRef sectionTemplate;
	Ref<Object> loadingIndicator;
	float startingPosition = 1;

	OrderedMap<StoreSection, Ref<StoreSectionView>> sections;
	Tween scrollFade;
};

} // namespace critters
