/*
 * Holds the widgets of the map screen and the island views created from a template. Setup fills in
 * the title and dropdown and then starts SetupIslands, whose task completes when the islands are
 * built or the build is superseded. Positions count from the top, whereas area indices count from
 * the bottom.
 */
#pragma once

#include "game/events/Signal.h"
#include "game/maps/screens/pickers/DifficultyDropdownView.h"
#include "game/maps/screens/world/AreaIslandView.h"
#include "game/maps/screens/world/IslandData.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/ScrollView.h"

namespace critters {

// The world map: islands in a zigzag column, starting with the first area at the bottom.
class WorldMapView final : public Component {
public:
	Signal<std::int32_t> onIslandSelected;
	Signal<std::int32_t> onDifficultyChanged;

	// The title and dropdown are set before this returns, and the returned task covers only the
	// islands.
	Task<> Setup(const std::string& title, std::vector<IslandData> islands,
		const DifficultyDropdownView::Difficulties& difficulties, std::int32_t currentDifficulty,
		std::int32_t maxDifficultyAvailable, CancellationToken cancellation);
	// Creates one island per frame, then scrolls to the selected one. A later call cancels an earlier one.
	Task<> SetupIslands(std::vector<IslandData> islands, CancellationToken cancellation);
	// position is counted from the top.
	void ScrollToIsland(std::int32_t position);
	// The farm land is area 0 and therefore the last position: with 5 islands, position 4.
	void ScrollToFarmLand() { ScrollToIsland(static_cast<std::int32_t>(allIslands.size()) - 1); }
	Vector2 GetScrollPosition() const { return scrollView->normalizedPosition(); }
	void SetScrollPosition(Vector2 position) { scrollView->SetNormalizedPosition(position); }
	void ToggleInput(bool enable) { canvasGroup->SetInteractable(enable); }
	void DeselectIslands();
	void Hide() { canvasGroup->SetAlpha(0); }

	// Null until the islands are created.
	Ref<UiButton> firstIslandButton() const { return allIslands.empty() ? nullptr : allIslands.front()->islandButton; }
	// While the first build runs, this is the button of the island created most recently.
	Ref<UiButton> lastIslandButton() const { return allIslands.empty() ? nullptr : allIslands.back()->islandButton; }
	Ref<UiButton> farmLandButton() const { return farmLandButton_; }
	bool isReady() const { return isReady_; }

	void List(Members& m) override;
	void OnCreated() override;

private:
	void AddIsland(const IslandData& data);

	Ref<Group> canvasGroup;
	Ref<Label> titleLabel;
	TemplateRef islandTemplate;
	Ref<Object> islandGroup;
	Ref<Rectangle> islandContent;
	Ref<ScrollView> scrollView;
	Ref<DifficultyDropdownView> difficultyDropdown;
	float spacingConstant = 350;
	// From top to bottom. The list grows during a build and is not shortened by a later one.
	std::vector<Ref<AreaIslandView>> allIslands;
	// Null until the island with area index 0 has been created, which happens last because the
	// column is built from the top.
	Ref<UiButton> farmLandButton_;
	// The number of the most recent SetupIslands call, which running builds compare with their
	// own.
	int latestBuild = 0;
	// Set at the end of the first build that isn't interrupted, and not reset by later builds.
	bool isReady_ = false;
};

} // namespace critters
