/*
 * Collects the data of one stage from the managers and hands it to the popup's view once that has
 * loaded. The enemies come from the level's waves, the critters from the whole area. Travelling
 * only closes the popup and raises a signal.
 */
#include "game/maps/screens/region/LevelSelectPopupViewController.h"

#include "game/maps/screens/region/LevelEquipmentPreview.h"
#include "game/rules/CharacterAge.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "velmora/base/events/WhileAlive.h"

namespace critters {

Task<> LevelSelectPopupViewController::OnLoadComplete(CancellationToken) {
	const AreaData& area = areasManager.GetAreaData(areaIndex);
	const LevelData& level = area.levels[areaIndex.level];
	// The casts cut off fractions, so an hourly drop of 12.7 is shown as 12.
	const LevelSelectPopupViewArgs args{.area = &area,
		.levelIndex = areaIndex.level,
		.state = GetDotState(playerCache.highestAchievedStage(), areaIndex, false),
		.coinsDrop = static_cast<std::int32_t>(area.coinsPerHourAfk * difficultyManager.GetCoinsMultiplier(areaIndex)),
		.xpDrop = static_cast<std::int32_t>(area.xpPerHourAfk * difficultyManager.GetXpMultiplier(areaIndex)),
		.equipmentInfoArgs = LevelEquipmentPreview(
			area, level, areaIndex.difficulty, equipmentInfoManager, iconCacheProvider()),
		.enemiesArgs = EnemiesOf(level),
		.crittersArgs = CrittersOf(area)};
	view->Setup(args, WhileAlive(this, [this] { Travel(); }), WhileAlive(this, [this] { Close(); }));
	co_return;
}

LevelSelectPopupViewController::Icons LevelSelectPopupViewController::EnemiesOf(const LevelData& level) {
	const std::int32_t bonusLevel = difficultyManager.GetEnemyBonusLevel(areaIndex);
	Icons icons;
	for (const WaveData& wave : level.waves) {
		for (const EnemyCountData& group : wave.enemyCountDatas) {
			const EnemyAreaData& enemy = group.enemyAreaData;
			// One icon per group, so an enemy that appears in two waves is listed twice. Level 4
			// with a bonus of 10 gives 14, and the view shows 15. Enemies always count as
			// discovered.
			icons.push_back({iconCacheProvider().GetEnemyIcon(enemy.critterId), enemy.level + bonusLevel, true});
		}
	}
	return icons;
}

LevelSelectPopupViewController::Icons LevelSelectPopupViewController::CrittersOf(const AreaData& area) {
	Icons icons;
	for (const std::string& id : area.GetAllCapturableCrittersId()) {
		// Wild critters have no level of their own here, so they get 0. Those not caught yet as
		// babies are marked as undiscovered.
		icons.push_back({iconCacheProvider().GetCharacterIcon(id, CharacterAge::Baby), 0,
			dexReader.IsCaught(id, CharacterAge::Baby)});
	}
	return icons;
}

void LevelSelectPopupViewController::Travel() {
	// The popup is told to close before the listeners hear of the choice.
	Close();
	onLevelSelected.Trigger();
}

} // namespace critters
