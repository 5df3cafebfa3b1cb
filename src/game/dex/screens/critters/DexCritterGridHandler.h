#pragma once

#include "game/critters/OrderingMode.h"
#include "game/dex/screens/critters/DexSquareView.h"
#include "game/ui/lists/PooledGridHandler.h"

class CharacterRepository;
class VirtualVerticalGridScrollV2;

// Feeds the dex's grid of species: keeps them in the chosen order, fills the squares in view, and tells which square
// the player wants something of.
class DexCritterGridHandler final : public PooledGridHandler<DexSquareView> {
public:
	DexCritterGridHandler(Ref<VirtualVerticalGridScrollV2> grid, TemplateRef squareTemplate, IconCacheProvider& icons,
		const IDexReader& dexCache);

	// While the grid is active.
	void Initialize(const CharacterRepository& characterRepository, OrderingMode order);
	// Ties keep the order that they have now, and the list stays scrolled where it is.
	void UpdateSorting(OrderingMode order);
	void RefreshGrid();

	IEventBinder<Ref<DexSquareView>>& onShowMoreInfo() { return showMoreInfo; }
	IEventBinder<Ref<DexSquareView>>& onCollectReward() { return collectReward; }

private:
	void SortData(OrderingMode order);
	void SetupCell(int index, DexSquareView& square) override;
	void OnViewCreated(DexSquareView& square) override;

	const Ref<VirtualVerticalGridScrollV2> grid;
	IconCacheProvider& icons;
	const IDexReader& dexCache;
	std::vector<DexSquareView::Species> data;
	BindableEvent<Ref<DexSquareView>> showMoreInfo{true};
	BindableEvent<Ref<DexSquareView>> collectReward{true};
};
