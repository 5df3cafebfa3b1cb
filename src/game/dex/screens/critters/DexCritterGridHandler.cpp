/*
 * Keeps the species in a sorted list and fills the squares of a virtual grid from it by index.
 * Squares are reused for other species while the list scrolls, so the state is read from the dex
 * at each setup, and events carry the square and not a fixed species.
 */
#include "game/dex/screens/critters/DexCritterGridHandler.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/events/SoundEvents.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

#include <algorithm>

namespace critters {

namespace {

constexpr Vector2 CellSize{310, 250};
constexpr Vector2 Spacing{10, 10};
constexpr Vector2 MinPadding{20, 40};
constexpr int DelayInFrames = 1;

} // namespace

DexCritterGridHandler::DexCritterGridHandler(Ref<VirtualVerticalGridScrollV2> grid, TemplateRef squareTemplate,
	IconCacheProvider& icons, const IDexReader& dexCache)
	: PooledGridHandler(std::move(squareTemplate), Motion::Bounce), grid(grid), icons(icons), dexCache(dexCache) {}

void DexCritterGridHandler::Initialize(const CharacterRepository& characterRepository, OrderingMode order) {
	grid->onCellTapped().Bind(this, [this](int index) {
		PlayUISoundEvent::Trigger(UiSound::Click);
		// The tapped container may hold no square, and then only the click sound is played.
		if (DexSquareView* square = ViewIn(grid->GetCellContainer(index))) square->Press();
	});
	// The list is filled and sorted before the grid starts, because the grid asks for cells by
	// index. Species are appended, so a second call would list them twice.
	for (const auto& [id, species] : characterRepository.characters) data.push_back(species);
	SortData(order);
	grid->Initialize(
		WeakFrom(this), static_cast<int>(data.size()), CellSize, Spacing, MinPadding, DelayInFrames, Motion::Bounce);
}

void DexCritterGridHandler::UpdateSorting(OrderingMode order) {
	SortData(order);
	RefreshGrid();
}

void DexCritterGridHandler::RefreshGrid() { grid->RefreshVisibleCells(UpdateType::Immediate); }

void DexCritterGridHandler::SortData(OrderingMode order) {
	if (order != OrderingMode::HasRewardToCollect && order != OrderingMode::Known) {
		std::ranges::stable_sort(data, {}, &CharacterInformation::dexNumber);
		return;
	}
	// Moves the matching species to the front and keeps the order inside both groups. If 2 and 4
	// are known, 1, 2, 3, 4 becomes 2, 4, 1, 3. It starts from the current order, so an earlier
	// sorting still shows within the groups.
	std::ranges::stable_partition(data, [&](const DexSquareView::Species& species) {
		const DexEntryState state = GetCharacterStates(dexCache, species->id);
		return order == OrderingMode::Known ? state.isDiscovered() : state.hasRewardToCollect();
	});
}

void DexCritterGridHandler::SetupCell(int index, DexSquareView& square) {
	const DexSquareView::Species& species = data[static_cast<std::size_t>(index)];
	// The raw area pointer comes from a temporary, so the square may use it only during this call.
	square.LayoutWithCharacterData(species, GetCharacterStates(dexCache, species->id),
		dexCache.GetCharacterFoundArea(species->id).get(), icons, false);
}

void DexCritterGridHandler::OnViewCreated(DexSquareView& square) {
	// Bound once for each square, not at each setup, which would add a binding every time the
	// square is reused.
	square.onCollectReward().Bind(this, [this, &square] { collectReward.Set(&square); });
	square.onShowMoreInfo().Bind(this, [this, &square] { showMoreInfo.Set(&square); });
}

} // namespace critters
