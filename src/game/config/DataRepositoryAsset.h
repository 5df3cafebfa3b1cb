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

// One complete set of the game's data. It is read from JSON whose members are the repositories, and read afresh at
// every start: remote values that were merged into it must not outlive a restart.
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

	// Species that the configuration service has given a name, which no shipped translation may replace.
	OrderedSet<std::string> renamedSpeciesIds;

	// Builds every look-up. It may be done again whenever records were added.
	void Prepare();

	void List(Members& m);
};
