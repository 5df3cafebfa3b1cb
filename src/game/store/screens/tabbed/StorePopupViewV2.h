#pragma once

#include "game/store/screens/Countdown.h"
#include "game/store/screens/tabbed/StoreV2TabView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// The view of the tabbed store: a tab bar, and a row of pages that slides horizontally, each with its own header. The
// template contains the first page and header, which are copied for the others.
class StorePopupViewV2 final : public BaseAnimatedPopupView {
public:
	Ref<Object> loadingOverlay;
	Ref<StoreV2TabView> tabView;

	// Creates a page and a header for each tab, in this order. Call it once, while the first page is still empty.
	void SetupTabs(const std::vector<StoreTabType>& tabs);
	Object& GetContentParent(int pageIndex) const;
	// Fades in the content and enables input.
	void Show();
	void MoveToPage(int pageIndex);
	// Raised once a second.
	IEventBinder<>& onTick() { return tick; }

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;
	void OnDestroyed() override;

private:
	void CustomizeHeader(Object& header, StoreTabType tab) const;

	Ref<Rectangle> storeContent; // as wide as one page
	Ref<Group> storeContentCanvasGroup;
	std::vector<Ref<Group>> contentPages;
	Ref<Rectangle> headersParent;
	std::vector<Ref<Object>> headers;
	std::vector<Sprite> backgroundSprites; // the headers' backgrounds, starting with that of Home

	int activePage = 0;
	Tween showSequence;
	Tween pageMoveSequence;
	SecondTicker ticker;
	BindableEvent<> tick;
};

} // namespace critters
