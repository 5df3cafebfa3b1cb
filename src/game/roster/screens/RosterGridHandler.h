#pragma once

#include "game/critters/OrderingMode.h"
#include "game/roster/screens/RosterGridData.h"
#include "game/ui/lists/IVirtualGridHandler.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/scene/Ref.h"

namespace critters {

class CharacterCardRecycler;
class CharacterCardViewController;
class IRosterReader;
class RosterService;
class ViewControllerFactory;
class VirtualVerticalGridScrollV2;

// Fills the roster's virtual grid: first the party, then the selected critter, then the others in the chosen order. A
// tap selects a critter and clears its "new" badge, but does not sort, so that cards do not move under the player's
// finger.
class RosterGridHandler final : public Owned, public IVirtualGridHandler, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;
	using PresentedCards = std::vector<std::pair<Critter, Ref<VirtualGridCellContainer>>>;

	BindableEvent<Critter> onCharacterSelected{true};

	RosterGridHandler(VirtualVerticalGridScrollV2& grid, ViewControllerFactory& viewControllerFactory,
		RosterService& rosterService, IRosterReader& rosterCache);

	// The selected critter may be null.
	void Initialize(Critter selected);
	void UpdateSorting(OrderingMode mode);
	// The cells in or near the viewport, in the order of the list. Empty until each shows its card, since those appear
	// one after another.
	PresentedCards GetPresentedCards() const;

	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override;
	void OnCellBecameInvisible(int index, VirtualGridCellContainer& container) override;
	void OnCellUpdate(int index, VirtualGridCellContainer& container) override;
	void Dispose() override;

private:
	void Append(const Critter& critter);
	void AddCharacter(const std::string& uniqueId);
	void SortData();
	void ShowEntry(CharacterCardViewController& card, const RosterGridData& entry) const;
	void OnCellSelected(int index);

	const Ref<VirtualVerticalGridScrollV2> grid;
	RosterService& rosterService;
	IRosterReader& rosterCache;
	const std::shared_ptr<CharacterCardRecycler> cards;

	std::vector<RosterGridData> data;
	OrderingMode currentOrderingMode = OrderingMode::Rank;
	Critter selectedCharacter;
	Disposables disposables;
};

} // namespace critters
