/*
 * Keeps the mini map in step with the player's stage and party. Loading draws the current area and
 * binds to both changes. From then on each stage change updates the button and, if the stage is a
 * new one, moves the leader. currentMapArea holds the stage shown last and decides whether the map
 * has to be loaded again.
 */
#include "game/maps/screens/minimap/MiniMapViewController.h"

#include "game/campaign/AreaData.h"
#include "game/maps/screens/PartyLeader.h"
#include "game/maps/screens/dots/MiniMapDotView.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

Task<> MiniMapViewController::OnLoadComplete(CancellationToken) {
	currentMapArea = playerCache.currentStage();
	view->Setup(ArgsOf(currentMapArea), WhileAlive(this, [this] { ResumeAdventure(); }));
	// Placed before the binding below, whose immediate call then finds the stage unchanged and
	// updates just the button and the area's name.
	MoveLeader(currentMapArea, true);
	disposables.Add(playerCache.currentStageBinder().BindAndInvoke(this, &MiniMapViewController::OnStageChanged));
	disposables.Add(rosterReader.partyChangedBinder().BindAndInvoke(
		this, [this] { view->ChangePartyLeaderSprite(PartyLeader(rosterReader)); }));
	co_return;
}

MiniMapViewArgs MiniMapViewController::ArgsOf(const AreaIndex& stage) {
	using enum MiniMapDotState;
	const AreaData& area = areasManager.GetAreaData(stage);
	MiniMapViewArgs args;
	args.islandMapBackground = iconCacheProvider().GetIcon(area.miniMapSprite);
	for (std::int32_t i = 0; i < area.LevelCount(); ++i) {
		const bool isPassed = playerCache.highestAchievedStage() > AreaIndex(stage.difficulty, stage.area, i);
		// Points into the area's data without copying it, so that data must outlive the dots.
		args.dots.push_back({.levelData = &area.levels[i],
			.coordinate = area.levels[i].coordinate,
			.levelIndex = i,
			.state = isPassed ? done : todo});
	}
	args.portalDots = {{.coordinate = area.portalExit, .levelIndex = 0, .state = portalEntrance},
		{.coordinate = area.portalEntrance, .levelIndex = 1, .state = portalExit}};
	return args;
}

void MiniMapViewController::OnStageChanged(const AreaIndex& stage) {
	// Comes before the early return, so the button is also set when the stage is the one already
	// shown.
	UpdateLevelButton(stage);
	if (stage == currentMapArea) return;
	const bool isOtherArea = stage.area != currentMapArea.area;
	if (isOtherArea) view->LoadAreaMap(ArgsOf(stage));
	// Jumps to a stage in another area, because there is no path between two maps, and walks
	// within the same one.
	MoveLeader(stage, isOtherArea);
	// Stored last, since the comparisons above need the previous stage.
	currentMapArea = stage;
}

void MiniMapViewController::MoveLeader(const AreaIndex& stage, bool instantaneous) {
	view->MoveToCoordinate(areasManager.GetAreaData(stage).levels[stage.level].coordinate, stage.level, instantaneous);
}

// The button is hidden at the highest stage. The name shown belongs to the highest stage and not
// to the current one.
void MiniMapViewController::UpdateLevelButton(const AreaIndex& stage) {
	const AreaIndex& highest = playerCache.highestAchievedStage();
	view->ShowLevelButton(stage != highest);
	view->UpdateArea(areasManager.GetAreaData(highest).areaName, highest.level);
}

void MiniMapViewController::ResumeAdventure() {
	// Hidden at once, without waiting for the stage to change.
	view->ShowLevelButton(false);
	gameplayService.SelectStage(playerCache.highestAchievedStage(), disposeToken()).Forget();
}

} // namespace critters
