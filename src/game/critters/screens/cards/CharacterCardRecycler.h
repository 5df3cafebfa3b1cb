#pragma once

#include "game/critters/screens/cards/CharacterCardViewController.h"

#include <map>

namespace critters {

class VirtualGridCellContainer;

// Recycles critter cards in a virtual grid: a card that scrolls out of view is reused for the next critter. The grid's
// adapter calls Fill when a cell becomes visible and then sets the card's critter; it calls Recycle when the cell has
// left the viewport. Taps are handled by the grid. Dispose returns the views to the card pool.
class CharacterCardRecycler final : public Owned, public IDisposable {
public:
	using Card = CharacterCardViewController;
	using MakeCard = std::function<std::shared_ptr<Card>()>;

	// Uses cards from the card pool.
	explicit CharacterCardRecycler(ViewControllerFactory& factory);
	// Uses cards that makeCard creates with a view of their own.
	explicit CharacterCardRecycler(MakeCard makeCard) : makeCard(std::move(makeCard)) {}

	// Puts a card into the cell and animates its entrance. The card still shows its previous critter. Other content of
	// the cell is hidden, but not destroyed.
	Card& Fill(VirtualGridCellContainer& cell);
	// Empties the cell. Returns false and does nothing if it contains no card.
	bool Recycle(VirtualGridCellContainer& cell);
	// Null if the cell contains no card.
	Card* CardIn(const VirtualGridCellContainer& cell) const;

	void Dispose() override;

private:
	std::shared_ptr<Card> Take();

	MakeCard makeCard;
	std::map<const Object*, std::shared_ptr<Card>> inUse; // by their view's object
	std::vector<std::shared_ptr<Card>> idle;
	Disposables disposables;
};

} // namespace critters
