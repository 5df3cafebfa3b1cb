#pragma once

#include "game/critters/OrderingMode.h"
#include "game/dex/screens/critters/DexSquareView.h"
#include "game/ui/lists/PooledGridHandler.h"

namespace critters {

class CharacterRepository;
class VirtualVerticalGridScrollV2;

// Fills the dex's virtual grid of species, sorts it, and raises an event when the player taps a square.
class DexCritterGridHandler final : public PooledGridHandler<DexSquareView> {
public:
	DexCritterGridHandler(Ref<VirtualVerticalGridScrollV2> grid, TemplateRef squareTemplate, IconCacheProvider& icons,
		const IDexReader& dexCache);

	// The grid must be active.
	void Initialize(const CharacterRepository& characterRepository, OrderingMode order);
	// A stable sort: species that compare equal keep their order. The scroll position is kept.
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

} // namespace critters
