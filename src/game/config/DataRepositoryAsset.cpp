/*
 * Gathers the game's data repositories in one asset. List ties each to a name, and Prepare passes
 * the call on to the repositories one after another.
 */
#include "game/config/DataRepositoryAsset.h"

#include "velmora/base/records/Members.h"

namespace critters {

// The calls run in a fixed order, which differs from the order in List. A new repository that
// needs preparing must be added to both functions.
void DataRepositoryAsset::Prepare() {
	economyRepository.Prepare();
	characterSkills.Prepare();
	characterRepository.Prepare();
	affinityRepository.Prepare();
	enemyRepository.Prepare();
	characterItemRepository.Prepare();
	areaRepository.Prepare();
	difficultyRepository.Prepare();
	skillStatRepository.Prepare();
	critterSkillSlotSystemRepository.Prepare();
	audioConfig.Prepare();
	questsRepository.Prepare();
	dungeonsRepository.Prepare();
	badgeRepository.Prepare();
	featureUnlockRepository.Prepare();
	storeRepository.Prepare();
}

// The quoted names are separate from the field names, so renaming a field doesn't change them. The
// equipmentDictionary is listed here but takes no part in Prepare.
void DataRepositoryAsset::List(Members& m) {
	m("DungeonsRepository", dungeonsRepository)("AreaRepository", areaRepository)("BadgeRepository", badgeRepository);
	m("FeatureUnlockRepository", featureUnlockRepository)("StoreRepository", storeRepository);
	m("EconomyRepository", economyRepository)("CharacterSkills", characterSkills);
	m("CharacterRepository", characterRepository)("AffinityRepository", affinityRepository);
	m("EnemyRepository", enemyRepository)("CharacterItemRepository", characterItemRepository);
	m("DifficultyRepository", difficultyRepository)("QuestsRepository", questsRepository);
	m("SkillStatRepository", skillStatRepository);
	m("CritterSkillSlotSystemRepository", critterSkillSlotSystemRepository)("AudioConfig", audioConfig);
	m("EquipmentDictionary", equipmentDictionary);
}

} // namespace critters
