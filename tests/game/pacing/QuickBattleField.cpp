#include "game/pacing/QuickBattleField.h"

#include "game/battle/fighters/IEnemyManager.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/skills/CharacterSkillRepository.h"
#include "velmora/base/random/Random.h"

namespace {

constexpr int Starters = 3;

} // namespace

QuickBattleField::QuickBattleField(std::uint64_t seed) : BattleField(static_cast<int>(seed % Starters)) {
	Random::Seed(seed);
	// Writing the save every five seconds would take longer than all the battles.
	Get<DataPersistenceService>().saveEnabled = false;
	screens->providesHealthBars = false;
	CharacterSkillRepository& skills = Get<CharacterSkillRepository>();
	skills.precastMap.Clear();
	for (const auto& skill : skills.skillInformationList)
		skill->hitSound = skill->anticipationSound = skill->castVFXPrefab = skill->hitVFXPrefab = {};
}

QuickBattleField::~QuickBattleField() {
	for (const auto& [id, enemy] : keptEnemies) enemy->Dispose();
}

void QuickBattleField::KeepLoaded(const Team& enemies) {
	for (const Critter& enemy : enemies) {
		if (enemy->isCapturable || keptEnemies.contains(enemy->id())) continue;
		EnemyAreaData entry;
		entry.critterId = enemy->id();
		keptEnemies[enemy->id()] = Get<IEnemyManager>().CreateEnemyCharacterData(entry, {}, nullptr, true);
	}
}
