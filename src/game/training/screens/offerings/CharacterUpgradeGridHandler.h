#pragma once

#include "base/events/BindableEvent.h"
#include "base/events/Disposables.h"
#include "engine/scene/TemplateRef.h"
#include "game/critters/OrderingMode.h"
#include "game/critters/screens/cards/CardLayout.h"
#include "game/features/IUIStateReader.h"
#include "game/training/screens/offerings/SortableUpgradeOffering.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

class CharacterCardRecycler;
class CharacterCardViewController;
class ConsumableCell;
class IBrokerReader;
class IconCacheProvider;
class IRosterReader;
class IUpgradeSelectionHandler;
class RosterService;
class ViewControllerFactory;

// The adapter of the training popup's grid. In selection mode it lists the roster, and a tap picks the critter to
// train. With a tab it lists what that tab takes, one entry for each critter and each unit of a consumable, and a tap
// goes to the tab.
class CharacterUpgradeGridHandler final : public Owned, public IVirtualGridHandler, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	CharacterUpgradeGridHandler(Ref<VirtualVerticalGridScrollV2> grid, ViewControllerFactory& viewControllerFactory,
		RosterService& rosterService, IRosterReader& rosterCache, IBrokerReader& brokerReader, IconCacheProvider& icons,
		TemplateRef consumableCellTemplate);

	void Initialize(Critter selectedCharacter);
	// Undefined, without a handler, is selection mode.
	void SetTab(UpgradeTab tab, IUpgradeSelectionHandler* handler);
	// The tab that will open next. Selection mode marks and favours the critters that can use it.
	void SetTargetTab(UpgradeTab tab);
	void UpdateSorting(OrderingMode orderingMode);
	// As a tap on its cell does. An offering that is not listed is ignored.
	void SelectOffering(UpgradeOffering offering);
	void UnselectCharacter() { selectedCharacter = nullptr; }

	// The critter that was picked, or null when the player has dropped it.
	IEventBinder<Critter>& onTargetCharacterSelected() { return targetCharacterSelected; }

	// The cells that have content and whose offering passes the test, in the order of the list.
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

	// Null outside the list, and after disposal.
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
