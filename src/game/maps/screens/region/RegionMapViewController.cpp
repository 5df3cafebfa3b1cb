/*
 * Connects the map of an area to the game's data. PresentArea remembers the stage, builds the args
 * and fills the view. The view's signals come back here: a new difficulty shows the same area
 * again, and a tapped level opens a popup whose travel signal is passed on with the full stage.
 */
#include "game/maps/screens/region/RegionMapViewController.h"

#include "game/equipment/EquipmentSet.h"
#include "game/maps/screens/PartyLeader.h"
#include "game/maps/screens/region/LevelEquipmentPreview.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

Task<> RegionMapViewController::OnLoadComplete(CancellationToken) {
	// Invoked at once as well, so the leader has a picture before the party first changes.
	disposables.Add(rosterReader.partyChangedBinder().BindAndInvoke(
		this, [this] { view->ChangePartyLeaderSprite(PartyLeader(rosterReader)); }));
	disposables.Add(view->onDifficultyChanged.Bind(this, &RegionMapViewController::ChangeDifficulty));
	disposables.Add(view->onLevelClicked.Bind(this, &RegionMapViewController::DescribeLevel));
	co_return;
}

void RegionMapViewController::OnDispose() {
	// The popup comes from the factory and is not part of this view, so it has to be dismissed
	// separately.
	if (levelSelectPopup) levelSelectPopup->Dismiss();
}

void RegionMapViewController::PresentArea(const AreaIndex& stage) {
	// Kept because the view reports only a difficulty or a level, and the rest of the stage is
	// taken from here.
	presentedAreaIndex = stage;
	view->SetupDifficultyDropdown(
		stage.difficulty, playerCache.highestAchievedStage().difficulty, difficultyManager.GetDifficulties());
	view->Setup(ArgsOf(areasManager.GetAreaData(stage), stage.difficulty));
	const AreaIndex& current = playerCache.currentStage();
	// The leader appears only on the map where the party is. If the current stage has difficulty
	// 1, area 3 and level 4, it stands on level 4 of that area at difficulty 1, but is hidden at
	// difficulty 0.
	view->UpdatePartyLeader(stage.difficulty == current.difficulty && stage.area == current.area, current.level);
}

RegionMapArgs RegionMapViewController::ArgsOf(const AreaData& area, std::int32_t difficulty) {
	// The area's gear type must belong to a known set, as the result is dereferenced.
	const EquipmentSet& set = *equipmentInfoManager.GetSetByEffect(area.gearType);
	IconCacheProvider& icons = iconCacheProvider();
	RegionMapArgs args{.areaData = &area,
		.highestAchievedStage = playerCache.highestAchievedStage(),
		.selectedDifficulty = difficulty,
		.setEffectBonus = Localizer::Localize("bonus_effect_short_phrase", Format("+{0}", set.setValueChange),
			Localizer::Localize(ToLocalizationDescriptionKey(area.gearType))),
		.equipmentIconProvider = icons.GetSetIcon(area.gearType),
		.equipmentSetColor = set.setColor,
		.equipmentRange = difficultyManager.GetEquipmentRarityRangeString(difficulty),
		.mapProvider = icons.GetIcon(area.miniMapSprite)};
	// Added in the order of the levels, because the view looks them up by level index.
	for (const LevelData& level : area.levels)
		args.equipmentInfoArgs.push_back(LevelEquipmentPreview(area, level, difficulty, equipmentInfoManager, icons));
	return args;
}

void RegionMapViewController::ChangeDifficulty(std::int32_t difficulty) {
	onDifficultyChanged.Trigger(difficulty);
	PresentArea({difficulty, presentedAreaIndex.area, presentedAreaIndex.level});
}

void RegionMapViewController::DescribeLevel(std::int32_t level) {
	const AreaIndex stage(presentedAreaIndex.difficulty, presentedAreaIndex.area, level);
	levelSelectPopup = std::dynamic_pointer_cast<LevelSelectPopupViewController>(
		popupFactory.CreateLevelSelectPopup(stage, PopupFactory::DetailPresentation));
	// The stage is captured by value, so the signal names the level that was tapped even if
	// another area is presented later.
	levelSelectPopup->onLevelSelected.Bind(this, [this, stage] { onStageSelected.Trigger(stage); });
}

} // namespace critters
