#pragma once

#include "game/store/screens/StoreSectionBoard.h"
#include "game/store/screens/list/StoreCellItemView.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

// The callbacks of a section in the list store.
struct StoreSectionCallbacks {
	using CellAction = std::function<void(Ref<StoreCellItemView> cell)>;
	using SectionAction = std::function<void(StoreSection section)>;

	CellAction onBuy;
	CellAction onUnlock;
	// Called for each new cell whose product can be claimed again later.
	CellAction scheduleRefresh;
	// Separate from onExpired, so that a countdown can never spend the player's gems.
	SectionAction onRefresh;
	SectionAction onExpired; // called once a second until the finish time is extended
};

// A section of the list store, with a cell for each product. Rotating sections show a countdown to their finish time.
class StoreSectionView final : public StoreSectionBoard {
public:
	using Products = std::vector<ProductPresentationArgs>;

	Ref<Object> walletParent;

	void SetupSection(const StoreSectionInfo& info, const Products& products, StoreSectionCallbacks newCallbacks,
		std::int64_t refreshCost);
	// Replaces all cells.
	void RefreshSection(const Products& newProducts);
	void SetFinishTime(std::optional<DateTime> time);
	// Updates the layout of all cells.
	void RefreshShopSection();

	void List(Members& m) override;
	void OnUpdate() override;

private:
	void CreateShopCell(const ProductPresentationArgs& productArgs);

	TemplateRef shopCellSingleItemTemplate;
	TemplateRef shopCell3ItemTemplate;
	TemplateRef shopCellMultipleItemsTemplate;

	StoreSection section{};
	StoreSectionCallbacks callbacks;
	std::vector<Ref<StoreCellItemView>> shopCellItems;
	std::optional<DateTime> finishTime;
	SecondTicker ticker;
};

} // namespace critters
