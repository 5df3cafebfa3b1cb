#pragma once

#include "base/events/BindableEvent.h"
#include "base/events/Disposables.h"
#include "game/critters/screens/cards/CharacterGridData.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

#include <array>

class CharacterCardRecycler;
class CharacterCardViewController;
class IRosterReader;
class ViewControllerFactory;

// The adapter of the nest's grid. It lists the roster, keeps the two parents that are chosen, and locks the cards of
// those who cannot be the other one.
class BreedingGridHandler final : public Owned, public IVirtualGridHandler, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Parents = std::array<Critter, 2>; // left and right; null until chosen
	enum class SelectionError { Unknown, SameGender, InCooldown };

	BreedingGridHandler(Ref<VirtualVerticalGridScrollV2> grid, ViewControllerFactory& viewControllerFactory,
		IRosterReader& rosterCache, OrderingMode orderingMode);

	void Initialize();
	// The parents come first.
	void UpdateSorting(OrderingMode orderingMode);
	const Parents& parents() const { return parents_; }
	void ResetSelection(std::size_t side) { SetParent(side, nullptr); }

	// With the side whose parent was chosen or put back.
	IEventBinder<std::size_t>& onParentChanged() { return parentChanged; }
	IEventBinder<SelectionError>& onSelectionError() { return selectionError; }

	// Empties the grid. The parents stay.
	void Dispose() override;

private:
	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override;
	void OnCellBecameInvisible(int index, VirtualGridCellContainer& container) override;
	void OnCellUpdate(int index, VirtualGridCellContainer& container) override;

	void SortData();
	void AddCharacter(const std::string& uniqueId);
	void OnCellSelected(int index);
	void SetParent(std::size_t side, Critter critter);
	void SetupCard(CharacterCardViewController& card, const Critter& critter) const;
	// The number of sides when it has none. Null finds a free side.
	std::size_t SideOf(const Critter& critter) const;
	bool IsParent(const Critter& critter) const { return SideOf(critter) < parents_.size(); }
	bool SharesGenderWithParent(const NewCharacterHandler& critter) const;
	// Null outside the list.
	Critter CritterAt(int index) const;

	const Ref<VirtualVerticalGridScrollV2> grid;
	IRosterReader& rosterCache;
	const std::shared_ptr<CharacterCardRecycler> cards;
	std::vector<CharacterGridData> data;
	OrderingMode currentOrderingMode;
	Parents parents_;
	BindableEvent<std::size_t> parentChanged{true};
	BindableEvent<SelectionError> selectionError{true};
	Disposables disposables;
};
