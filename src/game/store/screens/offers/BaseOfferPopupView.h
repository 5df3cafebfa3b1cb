#pragma once

#include "game/store/screens/Countdown.h"
#include "game/store/screens/offers/CharacterPackOfferView.h"
#include "game/store/screens/offers/SimpleOfferView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"

namespace critters {

// A popup that contains an offer.
template<std::derived_from<OfferView> TOffer>
class BaseOfferPopupView : public BaseAnimatedPopupView {
public:
	Ref<TOffer> offerView;

	IEventBinder<>& onClose() { return closeButton->clicked(); }
	// Raised once a second.
	IEventBinder<>& onTick() { return tick; }

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("offerView", offerView)("closeButton", closeButton);
	}
	void OnUpdate() override {
		if (ticker.Tick()) tick.Trigger();
	}

private:
	Ref<UiButton> closeButton;
	SecondTicker ticker;
	BindableEvent<> tick;
};

// Separate classes, since a popup's template is found by the name of its view class.
class SimpleOfferPopupView final : public BaseOfferPopupView<SimpleOfferView> {};
class CharacterPackOfferPopupView final : public BaseOfferPopupView<CharacterPackOfferView> {};

} // namespace critters
