/*
 * Lays out the pages and headers in two parallel strips and animates them. SetupTabs places page
 * and header number n at n page widths, and MoveToPage slides both strips by the same distance the
 * other way, while the old page fades out and the new one fades in. The content stays hidden from
 * creation until Show is called.
 */
#include "game/store/screens/tabbed/StorePopupViewV2.h"

#include "game/ui/widgets/Copies.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/ui/ScrollView.h"

namespace critters {

namespace {

constexpr double FadeTime = 0.25; // seconds
constexpr double SlideTime = 0.5;

void PlaceAt(Object& object, float x) {
	Rectangle& rectangle = *object.transform().rectangle();
	rectangle.SetAnchoredPosition({x, rectangle.anchoredPosition().y});
}

// Replaces a fade that is still running.
void FadePage(Group& page, bool isShown) {
	page.SetBlocksTouches(isShown);
	Tweens::Kill(&page);
	// The new page waits until the old one has faded out: one fades from 0 to 0.25 seconds, the
	// other from 0.25 to 0.5, when the slide ends too. Touches switch over at once, without
	// waiting for the fades.
	FadeTo(page, isShown ? 1 : 0, FadeTime).SetDelay(isShown ? FadeTime : 0);
}

} // namespace

void StorePopupViewV2::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("storeContent", storeContent)("storeContentCanvasGroup", storeContentCanvasGroup);
	m("loadingOverlay", loadingOverlay)("tabView", tabView)("contentPages", contentPages);
	m("headersParent", headersParent)("headers", headers)("backgroundSprites", backgroundSprites);
}

void StorePopupViewV2::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	SetVisibility(*storeContentCanvasGroup, false);
}

void StorePopupViewV2::OnUpdate() {
	if (ticker.Tick()) tick.Trigger();
}

void StorePopupViewV2::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	showSequence.Kill();
	pageMoveSequence.Kill();
}

void StorePopupViewV2::SetupTabs(const std::vector<StoreTabType>& tabs) {
	for (std::size_t index = 0; index < tabs.size(); ++index) {
		if (index > 0) {
			contentPages.push_back(&AddCopy(*contentPages.front(), storeContent->object()));
			headers.push_back(&AddCopy(*headers.front(), headersParent->object()));
			SetVisibility(*contentPages.back(), false);
		}
		const float x = storeContent->width() * static_cast<float>(index);
		contentPages[index]->object().SetName(NameOf(tabs[index]) + "Page");
		PlaceAt(contentPages[index]->object(), x);
		PlaceAt(*headers[index], x);
		CustomizeHeader(*headers[index], tabs[index]);
	}
}

void StorePopupViewV2::CustomizeHeader(Object& header, StoreTabType tab) const {
	Localizer::ApplyLocalization(*header.FindInChildren<Label>(true), ToHeaderLocalizationKey(tab));
	// The list has no sprite for tab value 0, so value 1 takes the first one. Value 0 would wrap
	// around to a huge index, and at() would throw.
	header.FindInChildren<Image>(true)->SetSprite(backgroundSprites.at(static_cast<std::size_t>(tab) - 1));
}

Object& StorePopupViewV2::GetContentParent(int pageIndex) const {
	return contentPages.at(static_cast<std::size_t>(pageIndex))->object().Find<ScrollView>()->content->object();
}

void StorePopupViewV2::Show() {
	showSequence = FadeTo(*storeContentCanvasGroup, 1, FadeTime).WhenCompleted(WhileAlive(this, [this] {
		// Touches are accepted only once the fade has finished. The guard skips this if the view
		// is destroyed before then.
		storeContentCanvasGroup->SetBlocksTouches(true);
	}));
}

void StorePopupViewV2::MoveToPage(int pageIndex) {
	// The strip moves left to bring a later page into sight: page 2 needs minus two page widths.
	const float x = -storeContent->width() * static_cast<float>(pageIndex);
	pageMoveSequence.Kill();
	Sequence slide;
	for (const auto& strip : {storeContent, headersParent})
		slide.Insert(0, MoveAnchoredTo(*strip, Axis::X, x, SlideTime).SetEasing(Easing::InOutCubic));
	pageMoveSequence = slide;

	// The order matters when both are the same page, as when the store opens on page 0. The second
	// call then replaces the fade-out, and the page ends up visible.
	FadePage(*contentPages.at(static_cast<std::size_t>(activePage)), false);
	FadePage(*contentPages.at(static_cast<std::size_t>(pageIndex)), true);
	activePage = pageIndex;
}

} // namespace critters
