#pragma once

#include "game/store/screens/offers/BaseOfferView.h"

namespace critters {

// An offer that shows one critter in large, and the other rewards as cards next to it.
class CharacterPackOfferView final : public OfferView {
public:
	Ref<AsyncImage> characterImage;
	Ref<Label> descriptionText; // replaces the cards when there are none

	IEventBinder<>& onCharacterButtonPressed() { return characterButton->clicked(); }

	void List(Members& m) override {
		OfferView::List(m);
		m("characterImage", characterImage)("characterButton", characterButton)("descriptionText", descriptionText);
	}

private:
	Ref<UiButton> characterButton;
};

} // namespace critters
