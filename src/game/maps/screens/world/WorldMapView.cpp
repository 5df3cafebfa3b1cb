/*
 * Builds the column of islands over several frames and forwards presses and dropdown changes as
 * signals. Island views are kept and set up again by later builds.
 */
#include "game/maps/screens/world/WorldMapView.h"

#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr float ZigZag = 100;
}

void WorldMapView::List(Members& m) {
	m("canvasGroup", canvasGroup)("titleLabel", titleLabel)("islandTemplate", islandTemplate);
	m("islandGroup", islandGroup)("islandContent", islandContent)("scrollView", scrollView);
	m("difficultyDropdown", difficultyDropdown)("spacingConstant", spacingConstant);
}

void WorldMapView::OnCreated() {
	difficultyDropdown->onDropdownChange.Bind(
		this, [this](int difficulty) { onDifficultyChanged.Trigger(difficulty); });
}

Task<> WorldMapView::Setup(const std::string& title, std::vector<IslandData> islands,
	const DifficultyDropdownView::Difficulties& difficulties, std::int32_t currentDifficulty,
	std::int32_t maxDifficultyAvailable, CancellationToken cancellation) {
	titleLabel->SetText(title);
	difficultyDropdown->Setup(currentDifficulty, difficulties, maxDifficultyAvailable);
	return SetupIslands(std::move(islands), std::move(cancellation));
}

Task<> WorldMapView::SetupIslands(std::vector<IslandData> islands, CancellationToken cancellation) {
	// Each call takes a new number, so a build that wakes up after a newer call sees the
	// difference and stops.
	const int build = ++latestBuild;
	// Areas 0, 1, 2 become 2, 1, 0, which puts area 0 at the bottom. If no island is Selected,
	// currentIsland stays 0, the top.
	std::ranges::reverse(islands);
	std::int32_t currentIsland = 0;
	for (std::int32_t i = 0; i < std::ssize(islands); ++i) {
		// A view is created only when no earlier build left one at this position.
		if (i == std::ssize(allIslands)) AddIsland(islands[i]);
		if (islands[i].state == IslandState::Selected) currentIsland = i;
		allIslands[i]->Setup(islands[i]);
		co_await NextFrame(cancellation);
		// During the awaited frame the view may have been destroyed or another build started.
		if (!exists() || build != latestBuild) co_return;
	}
	ScrollToIsland(currentIsland);
	isReady_ = true;
}

void WorldMapView::AddIsland(const IslandData& data) {
	AreaIslandView& island = *islandTemplate.Instantiate(islandGroup.get()).Find<AreaIslandView>();
	island.onIslandSelected.Bind(this, [this](int index) { onIslandSelected.Trigger(index); });
	// The size is read before push_back: the first island moves by 100, the second by -100.
	island.MoveBy({allIslands.size() % 2 == 0 ? ZigZag : -ZigZag, 0});
	if (data.index == 0) farmLandButton_ = island.islandButton;
	allIslands.push_back(&island);
}

void WorldMapView::ScrollToIsland(std::int32_t position) {
	islandContent->SettleNow();
	// With a spacing of 350, position 2 gives an offset of 700.
	islandContent->SetAnchoredPosition({0, spacingConstant * static_cast<float>(position)});
}

void WorldMapView::DeselectIslands() {
	for (const auto& island : allIslands) island->Unselect();
}

} // namespace critters
