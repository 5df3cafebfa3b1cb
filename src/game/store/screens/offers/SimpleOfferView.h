#pragma once

#include "engine/ui/ScrollView.h"
#include "game/store/screens/offers/BaseOfferView.h"

// An offer whose rewards stand in rows of three, joined by plus signs.
class SimpleOfferView final : public OfferView {
public:
	static constexpr std::size_t CardsPerRow = 3;

	Ref<ScrollView> scrollRect;

	// Once the grid holds all its cards.
	void SetupPlusIcons();

	void List(Members& m) override;

private:
	Ref<Object> plusSign; // has no rectangle of its own, so that the grid does not place it
};
