#include "game/dungeons/DungeonsRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void DungeonsRepository::Prepare() { FillLookup(dungeonConfigMap, dungeonConfigs, &DungeonConfig::id); }

bool DungeonsRepository::Contains(const DungeonLevelId& id) const {
	const auto dungeon = dungeonConfigMap.ValueOr(id.dungeonId, nullptr);
	if (!dungeon || id.difficulty < 0 || id.difficulty >= std::ssize(dungeon->difficulties)) return false;
	return DifficultyOf(id).IsLevelValid(id.level);
}

const DungeonDifficultyData& DungeonsRepository::DifficultyOf(const DungeonLevelId& id) const {
	return dungeonConfigMap.At(id.dungeonId)->difficulties.at(id.difficulty);
}

DungeonEntryFee DungeonsRepository::EntryFeeOf(const DungeonLevelId& id) const {
	return {dungeonConfigMap.At(id.dungeonId)->entryFeeType, DifficultyOf(id).levels.at(id.level).entryCost};
}

DungeonEntryFee DungeonsRepository::RunFeeOf(const DungeonLevelId& id, bool isFree) const {
	const DungeonEntryFee fee = EntryFeeOf(id);
	return {fee.currency, isFree ? 0 : fee.cost};
}

std::int32_t DungeonsRepository::LevelAfter(const DungeonLevelId& id) const {
	return DifficultyOf(id).IsLevelValid(id.level + 1) ? id.level + 1 : id.level;
}

void DungeonsRepository::List(Members& m) { m("DungeonConfigs", dungeonConfigs); }

} // namespace critters
