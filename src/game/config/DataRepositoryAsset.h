#pragma once

#include "game/badges/BadgeRepository.h"
#include "game/campaign/AreaRepository.h"
#include "game/campaign/DifficultyRepository.h"
#include "game/campaign/EnemyRepository.h"
#include "game/critters/AffinitySystemRepository.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/EconomyRepository.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/equipment/CharacterItemBalanceRepository.h"
#include "game/equipment/EquipmentDictionary.h"
#include "game/features/FeatureUnlockRepository.h"
#include "game/quests/QuestsRepository.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/skills/CritterSkillSlotSystemRepository.h"
#include "game/skills/SkillStatRepository.h"
#include "game/sound/AudioConfig.h"
#include "game/store/StoreRepository.h"

namespace critters {

// All repositories of the game's data, read from one JSON file. It is loaded again at every start, so that merged
// remote values do not outlast a restart.
struct DataRepositoryAsset {
	DungeonsRepository dungeonsRepository;
	AreaRepository areaRepository;
	BadgeRepository badgeRepository;
	FeatureUnlockRepository featureUnlockRepository;
	StoreRepository storeRepository;
	EconomyRepository economyRepository;
	CharacterSkillRepository characterSkills;
	CharacterRepository characterRepository;
	AffinitySystemRepository affinityRepository;
	EnemyRepository enemyRepository;
	CharacterItemBalanceRepository characterItemRepository;
	DifficultyRepository difficultyRepository;
	QuestsRepository questsRepository;
	SkillStatRepository skillStatRepository;
	CritterSkillSlotSystemRepository critterSkillSlotSystemRepository;
	AudioConfig audioConfig;
	EquipmentDictionary equipmentDictionary;

	// Species whose names come from the configuration service. Translations must not replace them.
	OrderedSet<std::string> renamedSpeciesIds;

	// Builds the maps of all repositories. Call again after adding records.
	void Prepare();

	void List(Members& m);
};

} // namespace critters
