#include "kit/SaveBuilder.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/features/FeatureUnlockRepository.h"
#include "game/rules/CharacterAge.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "game/save/storages/FtueStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/random/Random.h"

struct SaveBuilder::Progress {
	AreaIndex stage;
	int critters;
	int level;
	int rank;
	int relics;
	std::uint8_t lockedPartySlots;
	std::uint8_t rosterExpansions;
	std::int64_t coins;
	std::int64_t gems;
	std::int64_t consumables; // of each kind, including charms and dungeon tickets
};

void SaveBuilder::Fill(PreparedSave save) {
	switch (save) {
	case PreparedSave::Nothing: return;
	case PreparedSave::New: return ChooseStarter();
	case PreparedSave::AfterLessons: return Advance({{0, 1, 0}, 4, 8, 0, 3, 2, 0, 1'000, 50, 3});
	case PreparedSave::MiddleGame: return Advance({{0, 7, 2}, 30, 29, 2, 40, 0, 1, 50'000, 800, 10});
	case PreparedSave::EndGame: return Advance({{3, 10, 5}, 300, 59, 5, 2'000, 0, 20, 25'000'000, 12'000, 99});
	}
}

void SaveBuilder::Advance(const Progress& progress) {
	RosterStorage& roster = Load<RosterStorage>();
	roster.lockedPartySlots = progress.lockedPartySlots;
	roster.rosterExpansions = progress.rosterExpansions;
	ChooseStarter();
	Grow(*roster.characters.begin()->value, progress.level, progress.rank);
	FinishLessons();
	ReachStage(progress.stage);
	AddCritters(progress.critters - 1, progress.level, progress.rank);
	for (int relic = 0; relic < progress.relics; ++relic) AddRelic();
	for (const ItemType type : GetAllItemTypes()) {
		if (IsWalletItem(type)) SetAmount(type, progress.consumables);
	}
	SetAmount(ItemType::SoftCurrency, progress.coins);
	SetAmount(ItemType::HardCurrency, progress.gems);
}

void SaveBuilder::ChooseStarter(int index) {
	const auto critter = Get<CharacterFactory>().InstantiateStarterCharacter(static_cast<std::size_t>(index));
	critter->SetNew(false);
	Load<RosterStorage>().characters.Set(critter->uniqueId(), critter);
	Load<RosterStorage>().SetStartingCharacterId(critter->informationId());
	Load<PlayerStorage>().chosenStartingCharacter = static_cast<std::int8_t>(index);
	JoinParty(*critter);
	NoteInDex(*critter);
	SetAmount(ItemType::SoftCurrency, Get<Economy>().StartingCoins());
	SetAmount(ItemType::TamingCharm, Get<Economy>().StartingTamingCharms());
}

void SaveBuilder::FinishLessons() {
	FtueStorage& firstRun = Load<FtueStorage>();
	TutorialStorage& tutorials = Load<TutorialStorage>();
	for (const auto& [value, name] : DescribeEnum(TutorialType()).values()) {
		firstRun.ftueSteps.Set(static_cast<TutorialType>(value), TutorialStep::Done);
		tutorials.tutorials.Set(std::string(name), TutorialStorage::Completed);
	}
	for (const char* key : {"NewGame", "Capture", "EquipCapturedCharacter", "UnlockSkill", "Breed",
			 "BreedCharacterEquip", "XpConsumable", "CharacterRankUp", "DungeonIntro", "EquipGear", "UpgradeGear",
			 "UnlockStore", "ReachedArea2", "ReachedArea3", "BeatBoss1", "BeatBoss6", "Boss2Defeat", "Boss4",
			 "BeatLastBoss", "Boss5DefeatAndBreed", "FarmIntroduction", "ResumeAdventure"})
		tutorials.tutorials.Set(key, TutorialStorage::Completed);
	for (int boss = 1; boss <= 11; ++boss)
		tutorials.tutorials.Set("Boss" + std::to_string(boss) + "Intro", TutorialStorage::Completed);
	for (const auto& [type, feature] : Get<FeatureUnlockRepository>().features())
		tutorials.tutorials.Set("FeatureUnlock_" + NameOf(type), TutorialStorage::Completed);
	firstRun.ftueComplete = tutorials.ftueCompleted = true;
	tutorials.freeSkillPurchased = tutorials.freeBreeded = tutorials.firstCritterCaptured = true;
	tutorials.freeDungeonPlayed = tutorials.evolutionConsumablesClaimed = true;
}

void SaveBuilder::ReachStage(const AreaIndex& stage) {
	Load<PlayerStorage>().highestAchievedStage = Load<PlayerStorage>().currentStage = stage;
	for (const auto& [type, feature] : Get<FeatureUnlockRepository>().features()) {
		if (feature->unlockAreaIndex > stage) continue;
		Load<FeaturesUnlockStorage>().unlockedFeatures.Add(type);
		Load<FeaturesUnlockStorage>().collectedRewards.Add(type);
	}
}

void SaveBuilder::SetAmount(ItemType type, std::int64_t amount) {
	Load<InventoryStorage>().items.Set(type, std::min(amount, MaxValue(type)));
}

CharacterInstance& SaveBuilder::AddCritter(const std::string& species, int level, int rank) {
	const auto critter = Get<CharacterFactory>().InstantiateCharacter(species, RewardSource::Undefined);
	critter->SetNew(false);
	Load<RosterStorage>().characters.Set(critter->uniqueId(), critter);
	Grow(*critter, level, rank);
	JoinParty(*critter);
	return *critter;
}

void SaveBuilder::AddCritters(int count, int highestLevel, int highestRank) {
	auto species = ShuffleNew(Get<CharacterRepository>().characterInformationList);
	// Original species come before merged ones, as for a real player.
	std::ranges::stable_partition(species, [](const auto& each) { return each->ancestorsIds.size() < 2; });
	for (int i = 0; i < count; ++i) {
		const bool isInParty = i < static_cast<int>(Load<RosterStorage>().partyMembers.size());
		const int level = isInParty ? highestLevel : Random::Range(0, highestLevel + 1);
		const int rank = isInParty ? highestRank : Random::Range(0, highestRank + 1);
		AddCritter(species[static_cast<std::size_t>(i) % species.size()]->id, level, rank);
	}
}

void SaveBuilder::Grow(CharacterInstance& critter, int level, int rank) {
	critter.SetRank(std::max(critter.rank(), static_cast<std::uint8_t>(rank)));
	critter.SetLevel(std::min(static_cast<std::uint8_t>(level), Get<Economy>().MaxLevelPerRank(critter.rank())));
	NoteInDex(critter);
}

void SaveBuilder::NoteInDex(const CharacterInstance& critter) {
	const Rarity rarity = Get<CharacterRepository>().Item(critter.informationId()).rarity;
	CritterDexEntry& entry = *Load<CritterDexStorage>().GetEntry(critter.informationId());
	entry.discovered = entry.babyCaptured = true;
	entry.adultCaptured |= IsAdult(AgeByRank(rarity, critter.rank()));
}

void SaveBuilder::JoinParty(const CharacterInstance& critter) {
	RosterStorage& roster = Load<RosterStorage>();
	const auto end = roster.partyMembers.end() - roster.lockedPartySlots;
	const auto slot = std::find(roster.partyMembers.begin(), end, std::nullopt);
	if (slot != end) *slot = critter.uniqueId();
}

CharacterEquipmentInstance& SaveBuilder::AddRelic() {
	const auto relic = Get<EquipmentFactory>().CreateEquipmentInstanceForArea(
		Load<PlayerStorage>().highestAchievedStage, RewardSource::Undefined);
	relic->SetNew(false);
	Load<InventoryStorage>().equipments.Set(relic->uniqueId(), relic);
	return *relic;
}
