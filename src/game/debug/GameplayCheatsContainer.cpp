#include "game/debug/GameplayCheatsContainer.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/logging/AppLogger.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/save/storages/PlayerStorage.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/scene/World.h"

#include <algorithm>

namespace critters {

namespace {

std::int32_t TimeScale() { return CutToWhole(Clock().timeScale); }
void SetTimeScale(const std::int32_t& scale) { Clock().timeScale = scale; }

// Includes inactive fighters.
std::vector<CharacterWalk*> Fighters(bool allies) {
	std::vector<CharacterWalk*> fighters = World::Current().FindAll<CharacterWalk>(true);
	std::erase_if(fighters, [allies](const CharacterWalk* fighter) { return fighter->ally() != allies; });
	return fighters;
}
void SetImmortal(bool allies, bool isImmortal) {
	for (CharacterWalk* fighter : Fighters(allies)) fighter->isImmortal = isImmortal;
}
void KillAll(bool allies) {
	for (CharacterWalk* fighter : Fighters(allies)) fighter->Die();
}

} // namespace

std::vector<DebugOption> GameplayCheatsContainer::GetOptions() {
	return {
		DebugOption::Property<std::int32_t>("Speed", "TimeScale", TimeScale, SetTimeScale),
		DebugOption::Action("Battle", "MakeEnemiesImmortal", [] { SetImmortal(false, true); }),
		DebugOption::Property<bool>(
			"Battle", "PlayerInvincible", [this] { return playerInvincible; },
			[this](bool invincible) { SetPlayerInvincible(invincible); }),
		DebugOption::Action("Battle", "KillAllAllies", [] { KillAll(true); }),
		DebugOption::Action("Battle", "KillAllEnemies", [] { KillAll(false); }),
		DebugOption::Action("Battle", "ReviveTeam", [this] { ReviveTeam(); }),
		DebugOption::Value("Progression", "Difficulty", difficulty),
		DebugOption::Value("Progression", "Area", area),
		DebugOption::Value("Progression", "Level", level),
		DebugOption::Action("Progression", "SetMaxStage", [this] { SetMaxStage(); }),
		DebugOption::Action("Progression", "SetSelectedLevel", [this] { SetSelectedLevel(); }),
	};
}

void GameplayCheatsContainer::SetPlayerInvincible(bool invincible) {
	playerInvincible = invincible;
	SetImmortal(true, invincible);
}

void GameplayCheatsContainer::ReviveTeam() {
	if (auto* battle = World::Current().Find<GameStateController>()) battle->ReviveTeam();
}

AreaIndex GameplayCheatsContainer::stage() const { return {difficulty, area, level}; }

void GameplayCheatsContainer::SetMaxStage() {
	// A save at any other stage could not be opened again.
	const AreaIndex last(AreaIndex::LastDifficulty, AreaIndex::LastArea, AreaIndex::LastLevel);
	if (std::min({difficulty, area, level}) < 0 || difficulty > last.difficulty || area > last.area ||
		level > last.level)
		return AppLogger::Warn("There is no stage " + stage().ToText() + "; the last one is " + last.ToText());
	playerStorage->highestAchievedStage = stage();
	playerStorage->currentStage = stage();
	Log::Information(playerStorage->highestAchievedStage.ToAnalyticsString());
	Log::Information(playerStorage->currentStage.ToAnalyticsString());
	playerStorage->progressInLatestArea = 0;
	Save();
	services.player.SetHighestAchievedStage(stage());
	services.player.SetProgressInLatestStage(0);
	RestartGame();
}

void GameplayCheatsContainer::SetSelectedLevel() { gameplayService->SelectStage(stage(), {}).Forget(); }

} // namespace critters
