#pragma once

#include "game/store/screens/offers/BaseOfferView.h"

// An offer with one critter shown large, and the other rewards as cards beside it.
class CharacterPackOfferView final : public OfferView {
public:
	Ref<AsyncImage> characterImage;
	Ref<Label> descriptionText; // takes the place of the cards when there are none

	IEventBinder<>& onCharacterButtonPressed() { return characterButton->clicked(); }

	void List(Members& m) override {
		OfferView::List(m);
		m("characterImage", characterImage)("characterButton", characterButton)("descriptionText", descriptionText);
	}

private:
	Ref<UiButton> characterButton;
};
