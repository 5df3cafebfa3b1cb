/*
 * Puts a copy of the plus sign halfway between neighboring cards of a row, once the grid has
 * placed them.
 */
#include "game/store/screens/offers/SimpleOfferView.h"

#include "game/ui/widgets/Copies.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

void SimpleOfferView::List(Members& m) {
	OfferView::List(m);
	m("plusSign", plusSign);
}

void SimpleOfferView::SetupPlusIcons() {
	// The midpoints below are taken from the cards' positions, so the layout has to be settled
	// first.
	contentGridParent->transform().rectangle()->SettleNow();
	// This is a copy of the list, so the signs added in the loop are not visited as cards.
	const std::vector<Object*> cards = contentGridParent->children();
	for (std::size_t index = 1; index < cards.size(); ++index) {
		// With three cards per row, index 3 starts the second row, so no sign goes between cards 2
		// and 3.
		if (index % CardsPerRow == 0) continue;
		const Vector3 between = (cards[index - 1]->transform().position() + cards[index]->transform().position()) *
			0.5f;
		AddCopy(*plusSign, *contentGridParent).transform().SetPosition(between);
	}
}

} // namespace critters
