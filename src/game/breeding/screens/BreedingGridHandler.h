#pragma once

#include "game/critters/screens/cards/CharacterGridData.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"

#include <array>

namespace critters {

class CharacterCardRecycler;
class CharacterCardViewController;
class IRosterReader;
class ViewControllerFactory;

// Fills the breeding screen's virtual grid with the roster and keeps the two selected parents. It locks the cards of
// critters that cannot be the second parent.
class BreedingGridHandler final : public Owned, public IVirtualGridHandler, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using Parents = std::array<Critter, 2>; // left and right; null until chosen
	enum class SelectionError { Unknown, SameGender, InCooldown };

	BreedingGridHandler(Ref<VirtualVerticalGridScrollV2> grid, ViewControllerFactory& viewControllerFactory,
		IRosterReader& rosterCache, OrderingMode orderingMode);

	void Initialize();
	// The selected parents are always listed first.
	void UpdateSorting(OrderingMode orderingMode);
	const Parents& parents() const { return parents_; }
	void ResetSelection(std::size_t side) { SetParent(side, nullptr); }

	// Raised with the side whose parent has changed.
	IEventBinder<std::size_t>& onParentChanged() { return parentChanged; }
	IEventBinder<SelectionError>& onSelectionError() { return selectionError; }

	// Empties the grid but keeps the selected parents.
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
	// The side on which the critter is selected, or the number of sides when it is not. Null finds a free side.
	std::size_t SideOf(const Critter& critter) const;
	bool IsParent(const Critter& critter) const { return SideOf(critter) < parents_.size(); }
	bool SharesGenderWithParent(const NewCharacterHandler& critter) const;
	// Null when the index is out of range.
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

} // namespace critters
