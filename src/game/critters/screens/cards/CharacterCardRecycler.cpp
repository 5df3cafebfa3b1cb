/*
 * Reuses critter cards for the cells of a virtual grid, as loading a card is the costly part. Fill
 * puts a card into a cell, and Recycle takes it out and keeps it idle for the next Fill. Cards in
 * use are found by the content object of their cell.
 */
#include "game/critters/screens/cards/CharacterCardRecycler.h"

#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/lists/VirtualGridCellContainer.h"

namespace critters {

// The factory is captured by reference, so it must outlive the recycler.
CharacterCardRecycler::CharacterCardRecycler(ViewControllerFactory& factory)
	: makeCard([&factory] { return factory.CreateCharacterCard(); }) {}

CharacterCardRecycler::Card& CharacterCardRecycler::Fill(VirtualGridCellContainer& cell) {
	// Frees the cell's previous card first, so that Take can reuse it right away.
	Recycle(cell);
	const std::shared_ptr<Card> card = Take();
	Object* content = card->viewObject().get();
	inUse[content] = card;
	cell.SetContent(content, VirtualGridCellContainer::Motion::BounceAndFade);
	card->Enable();
	return *card;
}

std::shared_ptr<CharacterCardRecycler::Card> CharacterCardRecycler::Take() {
	while (!idle.empty()) {
		auto card = std::move(idle.back());
		idle.pop_back();
		// If the grid destroyed the cell, the idle card in it is destroyed as well.
		if (card->view) return card;
		card->Dispose();
	}
	auto card = makeCard();
	// Registered once, when created, so Dispose reaches the card whether it is idle or in use.
	disposables.Add(card);
	card->LoadSync();
	card->view->SetInteractable(false);
	return card;
}

bool CharacterCardRecycler::Recycle(VirtualGridCellContainer& cell) {
	// Extracting moves the entry out without copying; a cell without a card gives an empty handle.
	auto entry = inUse.extract(cell.content());
	if (!entry) return false;
	cell.SetContent(nullptr);
	entry.mapped()->Disable();
	idle.push_back(std::move(entry.mapped()));
	return true;
}

CharacterCardRecycler::Card* CharacterCardRecycler::CardIn(const VirtualGridCellContainer& cell) const {
	const auto entry = inUse.find(cell.content());
	return entry == inUse.end() ? nullptr : entry->second.get();
}

void CharacterCardRecycler::Dispose() {
	inUse.clear();
	idle.clear();
	disposables.Dispose();
}

} // namespace critters
