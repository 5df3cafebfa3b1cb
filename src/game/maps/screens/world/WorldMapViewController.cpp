/*
 * Turns the campaign's areas and the player's progress into the island data that the base class
 * hands to the view. An area is represented by its first stage at the displayed difficulty, and
 * comparing this stage with the player's current and highest stages decides its colour, state,
 * completion and banner text.
 */
#include "game/maps/screens/world/WorldMapViewController.h"

#include "game/badges/BadgeRepository.h"
#include "game/campaign/CampaignCompletion.h"
#include "game/logging/AppLogger.h"
#include "game/rules/CharacterAge.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {
// Level 0 stands for the whole area, so two stages of one area and difficulty give equal results.
AreaIndex FirstStageOf(const AreaIndex& stage) { return {stage.difficulty, stage.area, 0}; }
} // namespace

std::string WorldMapViewController::title() const { return Localizer::Localize("world_map_popup_title").text(); }

DifficultyDropdownView::Difficulties WorldMapViewController::FetchDifficultiesData() {
	// Until difficulty 1 has been reached there is nothing to choose, and the empty list hides the
	// dropdown.
	if (playerCache.highestAchievedStage().difficulty < 1) return {};
	return difficultyManager.GetDifficulties();
}

void WorldMapViewController::HandleDifficultySelected(std::int32_t newDifficulty) {
	// Must come before ShowIslands, which fetches the islands for this difficulty.
	currentDifficulty = newDifficulty;
	const Vector2 position = view->GetScrollPosition();
	ShowIslands().Forget();
	view->SetScrollPosition(position);
}

std::vector<IslandData> WorldMapViewController::FetchIslandsData(std::int32_t difficulty) {
	std::vector<IslandData> result;
	// The size before each push_back is the area's position, so at difficulty 1 the third area
	// gets {1, 2, 0}. This expects the areas in the order of their indices.
	for (const auto& area : areasManager.GetAllAreas())
		result.push_back(IslandOf(*area, {difficulty, static_cast<std::int32_t>(result.size()), 0}));
	return result;
}

IslandData WorldMapViewController::IslandOf(const AreaData& area, const AreaIndex& firstStage) {
	const AreaIndex& highest = playerCache.highestAchievedStage();
	// With a highest stage of {0, 3, 5}, area 2 is completed, since {0, 2, 0} is below {0, 3, 0}.
	// Area 3 isn't below itself and counts as completed only once the campaign is complete.
	IslandData island{.index = area.index,
		.islandTint = area.tint,
		.bannerColor = LockedBannerColor,
		.bannerSpriteBGColor = equipmentInfoManager.GetSetColor(area.gearType),
		.bannerText = BannerTextOf(area, firstStage),
		.islandSpriteProvider = iconCacheProvider().GetIcon(area.islandMenuSpriteAddress),
		.bannerSpriteProvider = iconCacheProvider().GetSetIcon(area.gearType),
		.state = IslandState::Locked,
		.cells = CrittersOf(area),
		.isCompleted = firstStage < FirstStageOf(highest) || IsCampaignComplete(badgeRepository, dexReader)};
	// Checked first, since the current area would usually pass the next test too. At a difficulty
	// other than the player's current one, no island is Selected.
	if (firstStage == FirstStageOf(playerCache.currentStage())) {
		island.state = IslandState::Selected;
		island.bannerColor = CurrentBannerColor;
	} else if (firstStage <= highest) {
		island.state = IslandState::Available;
		island.bannerColor = AvailableBannerColor;
	}
	return island;
}

std::string WorldMapViewController::BannerTextOf(const AreaData& area, const AreaIndex& firstStage) const {
	const AreaIndex& highest = playerCache.highestAchievedStage();
	const std::string name = Localizer::Localize(area.areaName).text();
	// Only the area of the highest stage, at that stage's difficulty, shows a percentage.
	if (firstStage != FirstStageOf(highest)) return name;
	// Levels count from 0, so the highest level equals the number of levels before it: level 5 of
	// 20 gives 25%. A complete campaign gives 100%. The casts prevent an integer division, which
	// would yield 0.
	const std::int32_t passed = IsCampaignComplete(badgeRepository, dexReader) ? area.LevelCount() : highest.level;
	return Format("{0} {1:0}%", name, static_cast<float>(passed) / static_cast<float>(area.LevelCount()) * 100);
}

std::vector<IslandViewCellData> WorldMapViewController::CrittersOf(const AreaData& area) {
	std::vector<IslandViewCellData> cells;
	for (const std::string& id : area.GetAllCapturableCrittersId()) {
		// An unknown id is logged and skipped, so one bad entry doesn't keep the area's other
		// critters off the map.
		if (!characterRepository.characters.Contains(id)) {
			AppLogger::Error("Critter " + id + " not found in character repository, cannot display on world map");
			continue;
		}
		cells.push_back({.spriteProvider = iconCacheProvider().GetCharacterIcon(id, CharacterAge::Baby),
			.isDiscovered = dexReader.IsCaught(id, CharacterAge::Baby)});
	}
	return cells;
}

} // namespace critters
