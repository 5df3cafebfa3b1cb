#pragma once

#include "game/critters/screens/cards/CharacterCardViewController.h"

#include <map>

class VirtualGridCellContainer;

// Supplies a virtual grid with critter cards. A card that scrolls out of view is used for the next that scrolls in, so
// only as many exist as can be seen. The grid's adapter calls Fill for a cell that comes into view, tells the card what
// to show, and calls Recycle when the cell has left. Taps go to the cell and from there to the grid. Disposing returns
// the views to the card pool.
class CharacterCardRecycler final : public Owned, public IDisposable {
public:
	using Card = CharacterCardViewController;
	using MakeCard = std::function<std::shared_ptr<Card>()>;

	// With cards from the pool.
	explicit CharacterCardRecycler(ViewControllerFactory& factory);
	// With cards of another kind, which come with their views.
	explicit CharacterCardRecycler(MakeCard makeCard) : makeCard(std::move(makeCard)) {}

	// Puts a card into the cell, with an entrance. It still shows whatever it showed last. Other content of the cell is
	// hidden and left to its owner.
	Card& Fill(VirtualGridCellContainer& cell);
	// Empties the cell. False, and nothing happens, when it holds no card.
	bool Recycle(VirtualGridCellContainer& cell);
	// Null when the cell is empty or holds something else.
	Card* CardIn(const VirtualGridCellContainer& cell) const;

	void Dispose() override;

private:
	std::shared_ptr<Card> Take();

	MakeCard makeCard;
	std::map<const Object*, std::shared_ptr<Card>> inUse; // by their view's object
	std::vector<std::shared_ptr<Card>> idle;
	Disposables disposables;
};
