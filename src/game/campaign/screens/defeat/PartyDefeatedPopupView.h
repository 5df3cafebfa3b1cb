#pragma once

#include "engine/text/Label.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "platform/localization/Localizer.h"

// Says in one sentence that the party has lost, and what to do about it.
class PartyDefeatedPopupView final : public BaseAnimatedPopupView {
public:
	// A player who knows dungeons is told of more ways to grow.
	void Setup(bool knowsDungeons) {
		Velmora::Localizer::ApplyLocalization(text, knowsDungeons ? "defeat_text_new" : "defeat_text");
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
