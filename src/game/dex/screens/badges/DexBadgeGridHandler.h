#pragma once

#include "game/dex/screens/badges/DexBadgeCardView.h"
#include "game/ui/lists/PooledGridHandler.h"

namespace critters {

class BadgeRepository;
class IDexReader;
class VirtualVerticalGridScrollV2;

// Fills the dex's virtual grid of badges, in the order of the repository.
class DexBadgeGridHandler final : public PooledGridHandler<DexBadgeCardView> {
public:
	using Badge = std::shared_ptr<BadgeInformation>;

	DexBadgeGridHandler(Ref<VirtualVerticalGridScrollV2> grid, TemplateRef cardTemplate, IconCacheProvider& icons,
		const IDexReader& dexCache);

	// The grid must be active.
	void Initialize(const BadgeRepository& badgeRepository);
	void RefreshGrid();
	IEventBinder<Badge>& onBadgeCardClicked() { return badgeCardClicked; }

private:
	void SetupCell(int index, DexBadgeCardView& card) override;

	const Ref<VirtualVerticalGridScrollV2> grid;
	IconCacheProvider& icons;
	const IDexReader& dexCache;
	std::vector<Badge> data;
	BindableEvent<Badge> badgeCardClicked{true};
};

} // namespace critters
