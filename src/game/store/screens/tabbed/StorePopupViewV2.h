#pragma once

#include "engine/ui/Rectangle.h"
#include "game/store/screens/Countdown.h"
#include "game/store/screens/tabbed/StoreV2TabView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"

// The tabbed store: a tab bar above pages that lie side by side and slide, each under a header of its own. The template
// holds the first page and header; the others are copies.
class StorePopupViewV2 final : public BaseAnimatedPopupView {
public:
	Ref<Object> loadingOverlay;
	Ref<StoreV2TabView> tabView;

	// A page and a header for each, in this order. Call it once, while the first page is still empty.
	void SetupTabs(const std::vector<StoreTabType>& tabs);
	Object& GetContentParent(int pageIndex) const;
	// Fades the content in; it takes input from then on.
	void Show();
	void MoveToPage(int pageIndex);
	// Once a second.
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
	std::vector<Sprite> backgroundSprites; // of the headers, from Home on

	int activePage = 0;
	Tween showSequence;
	Tween pageMoveSequence;
	SecondTicker ticker;
	BindableEvent<> tick;
};
