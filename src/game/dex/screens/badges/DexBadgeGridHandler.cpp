/*
 * Connects the list of badges with a virtual grid that knows its cells only by index. The index
 * leads to the badge in both directions: SetupCell uses it to fill a card, and a tap uses it to
 * raise an event with the badge.
 */
#include "game/dex/screens/badges/DexBadgeGridHandler.h"

#include "game/badges/BadgeRepository.h"
#include "game/dex/IDexReader.h"
#include "game/events/SoundEvents.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

namespace critters {

namespace {

constexpr Vector2 CellSize{176, 182};
constexpr Vector2 Spacing{10, 26};
constexpr Vector2 MinPadding{20, 40};
constexpr int DelayInFrames = 1;

} // namespace

DexBadgeGridHandler::DexBadgeGridHandler(Ref<VirtualVerticalGridScrollV2> grid, TemplateRef cardTemplate,
	IconCacheProvider& icons, const IDexReader& dexCache)
	: PooledGridHandler(std::move(cardTemplate), Motion::None), grid(grid), icons(icons), dexCache(dexCache) {}

void DexBadgeGridHandler::Initialize(const BadgeRepository& badgeRepository) {
	// Must come before the grid is initialized, which takes its cell count from this list.
	data = badgeRepository.badgeInformationList;
	grid->onCellTapped().Bind(this, [this](int index) {
		PlayUISoundEvent::Trigger(UiSound::Click);
		badgeCardClicked.Set(data[static_cast<std::size_t>(index)]);
	});
	grid->Initialize(
		WeakFrom(this), static_cast<int>(data.size()), CellSize, Spacing, MinPadding, DelayInFrames, Motion::None);
}

void DexBadgeGridHandler::RefreshGrid() { grid->RefreshVisibleCells(UpdateType::Immediate); }

void DexBadgeGridHandler::SetupCell(int index, DexBadgeCardView& card) {
	const BadgeInformation& badge = *data[static_cast<std::size_t>(index)];
	// The entry is read at every setup, so RefreshGrid is enough to show a new score.
	card.Setup(badge, *dexCache.GetBadgeEntry(badge.id), icons);
}

} // namespace critters
