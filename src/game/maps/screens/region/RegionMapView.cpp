/*
 * Draws one area at one difficulty and reports taps and difficulty changes as signals. The two
 * portal dots are made once on creation, while Setup fills the level dots for the area and then
 * places both kinds. The party leader is placed last, because its position is read from a level
 * dot.
 */
#include "game/maps/screens/region/RegionMapView.h"

#include "game/maps/screens/FillCells.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr float MapScale = 2; // scale from the data's coordinates to the map's

// Scales the position to the size of the map: if PlaceOnMap gives (30, -10), the dot goes to (60,
// -20).
void PlaceDot(MiniMapDotView& dot, const MiniMapDotViewArgs& args) {
	dot.object().transform().rectangle()->SetAnchoredPosition(PlaceOnMap(args.coordinate) * MapScale);
	dot.Setup(args);
}

} // namespace

void RegionMapView::List(Members& m) {
	m("characterIcon", characterIcon)("islandMapBackground", islandMapBackground)("areaName", areaName);
	m("setIcon", setIcon)("setIconBg", setIconBg)("setName", setName)("setStars", setStars)("setBonus", setBonus);
	m("difficultyDropdown", difficultyDropdown)("dotTemplate", dotTemplate)("mapDotsHolder", mapDotsHolder);
	m("characterOffsetY", characterOffsetY);
}

void RegionMapView::OnCreated() {
	difficultyDropdown->onDropdownChange.Bind(
		this, [this](int difficulty) { onDifficultyChanged.Trigger(difficulty); });
	// Index 0 is the entrance and index 1 the exit. SetupPortalDots relies on this order.
	FillCells(portalDots, 2, dotTemplate, *mapDotsHolder, [](MiniMapDotView& dot, std::int32_t i) {
		dot.object().SetName(i == 0 ? "Minimap Dot Portal Entrance" : "Minimap Dot Portal Exit");
	});
}

void RegionMapView::SetupDifficultyDropdown(std::int32_t currentDifficulty, std::int32_t highestAchievedDifficulty,
	const DifficultyDropdownView::Difficulties& difficulties) {
	// A player who has only reached difficulty 0 has nothing to choose, so the dropdown is hidden.
	difficultyDropdown->object().SetActive(highestAchievedDifficulty > 0);
	difficultyDropdown->Setup(currentDifficulty, difficulties, highestAchievedDifficulty);
}

void RegionMapView::Setup(const RegionMapArgs& args) {
	Localizer::ApplyLocalization(areaName, args.areaData->areaName);
	islandMapBackground->SetProvider(args.mapProvider);
	SetupSetInformation(args);
	SetupLevelDots(args);
	SetupPortalDots(args);
}

void RegionMapView::SetupSetInformation(const RegionMapArgs& args) {
	Localizer::ApplyLocalization(setName, ToLocalizationNameKey(args.areaData->gearType));
	Localizer::ApplyLocalization(setBonus, args.setEffectBonus);
	setStars->SetText(args.equipmentRange);
	setIcon->SetProvider(args.equipmentIconProvider);
	setIconBg->SetTint(args.equipmentSetColor);
}

void RegionMapView::SetupLevelDots(const RegionMapArgs& args) {
	const AreaData& area = *args.areaData;
	FillCells(spawnedDots, area.levels.size(), dotTemplate, *mapDotsHolder, [this](MiniMapDotView& dot, int level) {
		dot.object().SetName(Format("Minimap Dot Level {0}", level));
		// The handler captures only the level's index. The listener adds the area and the
		// difficulty, so the same dot works for whichever area is shown.
		dot.pressed.Bind(this, [this, level] { onLevelClicked.Trigger(level); });
	});
	// Needs one entry in equipmentInfoArgs per level, as the index is not checked.
	for (std::int32_t i = 0; i < area.LevelCount(); ++i) {
		PlaceDot(*spawnedDots[i],
			{.levelData = &area.levels[i],
				.coordinate = area.levels[i].coordinate,
				.levelIndex = i,
				.areaIndex = area.index,
				.difficulty = args.selectedDifficulty,
				.state = GetDotState(args.highestAchievedStage, {args.selectedDifficulty, area.index, i}, false),
				.isButtonEnabled = true,
				.equipmentInfoArgs = args.equipmentInfoArgs[i]});
		// Overwritten on each pass, so it ends as the dot of the highest level: index 9 in an area
		// with 10 levels.
		finalLevelDot_ = spawnedDots[i]->levelButton;
	}
}

// Portals have no level data. The index passed as the level only tells entrance (0) from exit (1),
// and the last argument of GetDotState is true for them.
void RegionMapView::SetupPortalDots(const RegionMapArgs& args) {
	const AreaData& area = *args.areaData;
	for (std::int32_t i = 0; i < std::ssize(portalDots); ++i) {
		PlaceDot(*portalDots[i],
			{.coordinate = i == 0 ? area.portalEntrance : area.portalExit,
				.areaIndex = area.index,
				.difficulty = args.selectedDifficulty,
				.state = GetDotState(args.highestAchievedStage, {args.selectedDifficulty, area.index, i}, true)});
	}
}

void RegionMapView::UpdatePartyLeader(bool show, std::int32_t level) {
	Object& leader = characterIcon->object();
	leader.SetActive(show);
	leader.transform().SetScale(MapScale);
	// The level is not used while the leader is hidden, so it may then belong to another area with
	// more levels. Otherwise it must be the index of a dot that Setup has already filled.
	if (!show) return;
	// Leader and marks have the same parent, so local positions can be used. World positions are wrong while the popup
	// moves or has no size.
	const Vector2 dot = spawnedDots[level]->object().transform().rectangle()->anchoredPosition();
	leader.transform().rectangle()->SetAnchoredPosition(dot + Vector2(0, characterOffsetY));
}

} // namespace critters
