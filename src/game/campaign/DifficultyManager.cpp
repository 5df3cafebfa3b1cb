/*
 * Answers questions about a stage's difficulty from the repository's records. Multipliers and
 * bonuses are read directly, while equipment rolls first choose a loot table through DropTypeOf
 * and then draw an index from its weights. The constructor prepares the repository, since the
 * queries by id rely on its lookup.
 */
#include "game/campaign/DifficultyManager.h"

#include "game/campaign/AreaIndex.h"
#include "game/campaign/DifficultyRepository.h"
#include "game/tables/PercentTable.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

namespace {

AreaLevelType DropTypeOf(const AreaIndex& stage) {
	// The boss flag takes precedence over the level. Levels count from 0, so LastLevel, which is
	// 6, means the seventh.
	if (stage.bossStage) return AreaLevelType::Boss;
	return stage.level >= AreaIndex::LastLevel ? AreaLevelType::Level7 : AreaLevelType::Level1to6;
}

} // namespace

DifficultyManager::DifficultyManager(DifficultyRepository& repository) : repository(repository) {
	repository.Prepare();
}

const DifficultyData& DifficultyManager::GetDifficulty(std::int32_t id) const {
	return *repository.difficulties.At(id);
}

const std::vector<std::shared_ptr<DifficultyData>>& DifficultyManager::GetDifficulties() const {
	return repository.difficultyList;
}

bool DifficultyManager::IsLastDifficulty(std::int32_t difficulty) const {
	// The maximum of an empty range is undefined, hence this check. The highest id decides, not
	// the position in the list.
	if (repository.difficultyList.empty()) throw InvalidOperationException("There are no difficulties");
	return difficulty == std::ranges::max(repository.difficultyList, {}, [](const auto& each) { return each->id; })->id;
}

float DifficultyManager::GetXpMultiplier(const AreaIndex& stage) const {
	return GetDifficulty(stage.difficulty).xpMultiplier;
}

float DifficultyManager::GetCoinsMultiplier(const AreaIndex& stage) const {
	return GetDifficulty(stage.difficulty).coinsMultiplier;
}

std::int32_t DifficultyManager::GetEnemyBonusLevel(const AreaIndex& stage) const {
	return GetEnemyBonusLevel(stage.difficulty);
}

std::int32_t DifficultyManager::GetEnemyBonusLevel(std::int32_t difficulty) const {
	return GetDifficulty(difficulty).enemyBonusLevel;
}

std::uint8_t DifficultyManager::GetEnemyBonusRank(const AreaIndex& stage) const {
	return GetEnemyBonusRank(stage.difficulty);
}

std::uint8_t DifficultyManager::GetEnemyBonusRank(std::int32_t difficulty) const {
	// The table's value must lie within 0 to 255, or the cast changes it.
	return static_cast<std::uint8_t>(GetDifficulty(difficulty).enemyBonusRank);
}

Rarity DifficultyManager::GetEquipmentRarity(const AreaIndex& stage) const {
	const std::int32_t index = DrawIndex(GetDifficulty(stage.difficulty).RarityDrop(DropTypeOf(stage)));
	// Rarity values start one above the table's index, so index 2 becomes the value 3. A negative
	// draw gives Common.
	return index < 0 ? Rarity::Common : static_cast<Rarity>(index + 1);
}

std::uint8_t DifficultyManager::GetEquipmentRank(const AreaIndex& stage) const {
	const std::int32_t index = DrawIndex(GetDifficulty(stage.difficulty).RankDrop(DropTypeOf(stage)));
	// A rank equals its index, and a negative draw becomes rank 0.
	return static_cast<std::uint8_t>(std::max(index, 0));
}

std::pair<std::int32_t, std::int32_t> DifficultyManager::GetMinAndMaxRarity(
	std::int32_t difficulty, AreaLevelType type) const {
	const std::shared_ptr<DifficultyData>* data = repository.difficulties.Find(difficulty);
	if (!data) return {0, 0};
	std::pair<std::int32_t, std::int32_t> range{-1, -1};
	const Array<std::int32_t>& weights = (*data)->RarityDrop(type);
	for (std::int32_t index = 0; index < static_cast<std::int32_t>(weights.size()); ++index) {
		// The first hit sets both ends, and later hits move only the upper one: the weights 0, 70,
		// 30, 0 give (1, 2).
		if (weights[static_cast<std::size_t>(index)] > 0) range = {range.first < 0 ? index : range.first, index};
	}
	return range;
}

std::string DifficultyManager::GetEquipmentRarityRangeString(std::int32_t difficulty) const {
	if (!repository.difficulties.Contains(difficulty)) return "";
	const auto [lowest, highest] = GetMinAndMaxRarity(difficulty, AreaLevelType::Level1to6);
	// Turns indices into rarity values, so (1, 2) is shown as "2 - 3".
	return Format("{0} - {1}", lowest + 1, highest + 1);
}

} // namespace critters
