#pragma once

#include "game/critters/screens/cards/CharacterCardView.h"
#include "velmora/engine/ui/Slider.h"

namespace critters {

// A critter card with bars for health and experience. Their values are 0 to 1.
class AdvancedCharacterCardView final : public CharacterCardView {
public:
	Ref<Slider> hpBar;
	Ref<Slider> xpBar;

	void List(Members& m) override {
		CharacterCardView::List(m);
		m("hpBar", hpBar)("xpBar", xpBar);
	}
};

} // namespace critters
