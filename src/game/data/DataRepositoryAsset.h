#pragma once

#include "game/data/AffinitySystemRepository.h"
#include "game/data/AreaRepository.h"
#include "game/data/AudioConfig.h"
#include "game/data/BadgeRepository.h"
#include "game/data/CharacterItemBalanceRepository.h"
#include "game/data/CharacterRepository.h"
#include "game/data/CharacterSkillRepository.h"
#include "game/data/CritterSkillSlotSystemRepository.h"
#include "game/data/DifficultyRepository.h"
#include "game/data/DungeonsRepository.h"
#include "game/data/EconomyRepository.h"
#include "game/data/EnemyRepository.h"
#include "game/data/EquipmentDictionary.h"
#include "game/data/FeatureUnlockRepository.h"
#include "game/data/QuestsRepository.h"
#include "game/data/SkillStatRepository.h"
#include "game/data/StoreRepository.h"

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

	// Builds every look-up. It may be done again whenever records were added.
	void Prepare();

	void List(Members& m);
};
