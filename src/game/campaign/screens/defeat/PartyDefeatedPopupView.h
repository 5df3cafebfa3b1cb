#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// A short text that tells that the battle is lost and what to do next.
class PartyDefeatedPopupView final : public BaseAnimatedPopupView {
public:
	// The text for players who know dungeons mentions more ways to improve.
	void Setup(bool knowsDungeons) {
		Localizer::ApplyLocalization(text, knowsDungeons ? "defeat_text_new" : "defeat_text");
	}
	IEventBinder<>& onCloseButtonPressed() { return closeButton->clicked(); }

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("closeButton", closeButton)("text", text);
	}

private:
	Ref<UiButton> closeButton;
	Ref<Label> text;
};

} // namespace critters
