#include "game/store/screens/list/StoreView.h"

#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {
constexpr double FadeTime = 0.5; // seconds
}

void StoreView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("scrollView", scrollView)("scrollGroup", scrollGroup)("sectionTemplate", sectionTemplate);
	m("loadingIndicator", loadingIndicator)("startingPosition", startingPosition);
}

void StoreView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	scrollGroup->SetAlpha(0);
}

void StoreView::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	scrollFade.Kill();
}

StoreSectionInfo StoreView::GetSectionInfo(StoreSection section) {
	return StoreSectionInfo::Of(
		section, section == StoreSection::SpecialBundle ? CellLayout::Large : CellLayout::Small);
}

Ref<StoreSectionView> StoreView::SetupSection(StoreSection section, const StoreSectionView::Products& products,
	StoreSectionCallbacks callbacks, std::int64_t refreshCost) {
	if (products.empty()) return nullptr;
	const Ref<StoreSectionView> view = sectionTemplate.Instantiate(&scrollView->content->object())
										   .Find<StoreSectionView>();
	view->SetupSection(GetSectionInfo(section), products, std::move(callbacks), refreshCost);
	sections.Set(section, view);
	return view;
}

void StoreView::ClearSections() {
	for (const auto& [section, view] : sections) view->object().Destroy();
	sections.Clear();
}

void StoreView::RefreshSections() {
	for (const auto& [section, view] : sections) view->RefreshShopSection();
}

void StoreView::SwitchScroll(bool active) {
	scrollFade.Kill();
	scrollFade = FadeTo(*scrollGroup, active ? 1 : 0, FadeTime);
}

void StoreView::ScrollToStartingSection() {
	if (startingPosition != 1) ScrollTo(startingPosition);
}

void StoreView::ScrollTo(float position) {
	scrollView->content->SettleNow();
	scrollView->Stop();
	scrollView->SetVerticalNormalizedPosition(position);
}

} // namespace critters
