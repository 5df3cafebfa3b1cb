#pragma once

#include "game/critters/OrderingMode.h"
#include "game/critters/screens/cards/CardLayout.h"
#include "game/features/IUIStateReader.h"
#include "game/training/screens/offerings/SortableUpgradeOffering.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

class CharacterCardRecycler;
class CharacterCardViewController;
class ConsumableCell;
class IBrokerReader;
class IconCacheProvider;
class IRosterReader;
class IUpgradeSelectionHandler;
class RosterService;
class ViewControllerFactory;

// Fills the virtual grid of the training popup. In selection mode it lists the roster, and a tap selects the critter to
// train. On a tab it lists what that tab accepts, with an entry for each critter and for as many units of a consumable
// as there are slots, and a tap is passed to the tab.
class CharacterUpgradeGridHandler final : public Owned, public IVirtualGridHandler, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	CharacterUpgradeGridHandler(Ref<VirtualVerticalGridScrollV2> grid, ViewControllerFactory& viewControllerFactory,
		RosterService& rosterService, IRosterReader& rosterCache, IBrokerReader& brokerReader, IconCacheProvider& icons,
		TemplateRef consumableCellTemplate);

	void Initialize(Critter selectedCharacter);
	// Undefined, without a handler, starts selection mode.
	void SetTab(UpgradeTab tab, IUpgradeSelectionHandler* handler);
	// The tab that opens next. Selection mode highlights the critters that can use it, and lists them first.
	void SetTargetTab(UpgradeTab tab);
	void UpdateSorting(OrderingMode orderingMode);
	// Has the same effect as a tap on the offering's cell. Does nothing when it is not listed.
	void SelectOffering(UpgradeOffering offering);
	void UnselectCharacter() { selectedCharacter = nullptr; }

	// Raised with the selected critter, or null when the player has deselected it.
	IEventBinder<Critter>& onTargetCharacterSelected() { return targetCharacterSelected; }

	// The visible cells whose offering passes the test, in the order of the list.
	struct ShownCell {
		const UpgradeOffering& offering;
		VirtualGridCellContainer& cell;
	};
	std::vector<ShownCell> FindCells(const std::function<bool(const UpgradeOffering&)>& test) const;

	void Dispose() override;

private:
	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override;
	void OnCellBecameInvisible(int index, VirtualGridCellContainer& container) override;
	void OnCellUpdate(int index, VirtualGridCellContainer& container) override;

	void UpdateData();
	bool Lists(const NewCharacterHandler& critter) const;
	bool Lists(ItemType item) const;
	void AddIfListed(const Critter& critter);
	void OnCharacterAdded(const std::string& uniqueId);
	void SortData();
	void OnCellTapped(int index);

	// Null when the index is out of range, and after disposal.
	const UpgradeOffering* OfferingAt(int index) const;
	bool IsOffered(const UpgradeOffering& offering) const;
	CardLayout LayoutFor(const UpgradeOffering& offering) const;
	void FillCard(CharacterCardViewController& card, const UpgradeOffering& offering) const;
	void FillConsumable(ConsumableCell& cell, const UpgradeOffering& offering) const;
	ConsumableCell& TakeConsumableCell();
	int count() const { return static_cast<int>(data.size()); }

	const Ref<VirtualVerticalGridScrollV2> grid;
	RosterService& rosterService;
	IRosterReader& rosterCache;
	IBrokerReader& brokerReader;
	IconCacheProvider& icons;
	const TemplateRef consumableCellTemplate;
	const std::shared_ptr<CharacterCardRecycler> cards;
	std::vector<Ref<ConsumableCell>> recycledConsumableCells;

	std::vector<SortableUpgradeOffering> data;
	IUpgradeSelectionHandler* selectionHandler = nullptr;
	Critter selectedCharacter;
	UpgradeTab currentTab = UpgradeTab::Undefined;
	UpgradeTab targetTab = UpgradeTab::Level;
	OrderingMode currentOrderingMode = OrderingMode::Rank;
	BindableEvent<Critter> targetCharacterSelected{true};
	Disposables disposables;
};

} // namespace critters
