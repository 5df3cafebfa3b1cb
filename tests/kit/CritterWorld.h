#pragma once

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/CritterServices.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/NewStatsHelper.h"
#include "game/critters/StatsMultiplierHandler.h"
#include "game/data/Economy.h"
#include "game/data/EconomyRepository.h"
#include "game/equipment/CharacterItemBalanceRepository.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentDictionary.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentResourcesManager.h"
#include "game/roster/IRosterReader.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/skills/CritterSkillSlotSystemRepository.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/SkillStatManager.h"
#include "game/wallet/IWalletReader.h"
#include "velmora/base/records/Record.h"

// A roster whose content the test sets directly.
class TestRoster : public IRosterReader {
public:
	Party party;
	std::vector<std::shared_ptr<NewCharacterHandler>> others; // outside the party
	mutable BindableEvent<> partyChanged;
	mutable BindableEvent<> rosterChanged;

	IEventBinder<>& partyChangedBinder() const override { return partyChanged; }
	std::shared_ptr<NewCharacterHandler> GetPartyMember(std::int32_t index) const override {
		return party.at(static_cast<std::size_t>(index));
	}
	Party GetParty() override { return party; }
	std::int32_t rosterSize() const override { return 0; }
	PartyIds partyMembers() const override { return {}; }
	IEventBinder<>& rosterChangedBinder() const override { return rosterChanged; }
	IEventBinder<>& charactersHealed() const override { return healed; }
	IEventBinder<std::uint8_t>& lockedPartySlotsChangedBinder() const override { return number; }
	IEventBinder<std::uint8_t>& rosterExpansionsBinder() const override { return number; }
	IEventBinder<std::string>& characterAddedBinder() const override { return added; }
	IEventBinder<std::shared_ptr<NewCharacterHandler>>& characterUpgradedBinder() const override { return upgraded; }
	std::shared_ptr<NewCharacterHandler> GetCharacterHandler(const std::string&) const override { return nullptr; }
	std::int32_t GetActivePartySize() const override { return 0; }
	std::uint8_t levelCap() const override { return 255; }
	bool CharacterIsInParty(const std::string&) const override { return false; }
	std::int32_t CharacterPartyIndex(const std::string&) const override { return -1; }
	const Characters& roster() const override { return characters; }
	std::vector<std::shared_ptr<NewCharacterHandler>> GetNonPartyRosterMembers(
		const NewCharacterHandler*) const override {
		return others;
	}
	std::shared_ptr<NewCharacterHandler> GetAnyAvailableCharacterToLevelUp() const override { return nullptr; }
	std::shared_ptr<NewCharacterHandler> GetAnyAvailableCharacterToRankUp(std::int32_t) const override {
		return nullptr;
	}
	PartyIds GetBestParty() const override { return {}; }
	OrderedSet<std::shared_ptr<NewCharacterHandler>>& healingCharacters() override { return healing; }
	const std::string& GetStartingCharacterId() const override { return added.value(); }

private:
	Characters characters;
	OrderedSet<std::shared_ptr<NewCharacterHandler>> healing;
	mutable BindableEvent<> healed;
	mutable BindableEvent<std::uint8_t> number;
	mutable BindableEvent<std::string> added;
	mutable BindableEvent<std::shared_ptr<NewCharacterHandler>> upgraded;
};

class TestWallet : public IWalletReader {
public:
	TestWallet() {
		for (const ItemType type : GetAllItemTypes()) {
			if (type == ItemType::Undefined) continue;
			amounts.Set(type, std::make_shared<BindableEvent<std::int64_t>>());
			binders.Set(type, amounts.At(type));
		}
	}
	void Set(ItemType type, std::int64_t amount) { amounts.At(type)->Set(amount); }
	const Binders& walletBinders() const override { return binders; }

private:
	OrderedMap<ItemType, std::shared_ptr<BindableEvent<std::int64_t>>> amounts;
	Binders binders;
};

// A small set of game data with all services that live critters need. Stats grow by 1 per level at every rank, so at
// level 0 they are those in the data below. Change the data before creating the first critter.
class CritterWorld {
public:
	EconomyRepository economyData = FromJson<EconomyRepository>(R"({"SkillMaxRank": 4, "BreedCooldown": 3600,
		"SkillGenRarityWeight": 100, "SkillGenRoleWeight": 20, "AdultSizeMultiplier": 2, "BabySizeMultiplier": 1.5,
		"EnemySizeMultiplier": 3, "BossSizeMultiplier": 4,
		"XpCurvesByRank": [{"XPRequiredToLevelUpByLevel": [10, 20, 30, 40, 50, 60, 70, 80, 90]}],
		"ConsumableCosts": [{"Consumable": "XpConsumable2", "XpGain": 500}]})");
	CharacterRepository characters = FromJson<CharacterRepository>(R"({"StarterCharacters": ["chicken", "rat"],
		"CharacterInformationList": [
		{"Id": "rat", "Name": "Rat", "Rarity": 1, "Range": 1, "Role": 2, "Traits": 1, "Attack": 100, "Defense": 80, "Hp": 10,
			"CriticalChance": 15, "CriticalDamage": 50, "Accuracy": 10, "Resistance": 30, "Speed": 100,
			"SpeciesPassiveId": "sneak", "BaseSkillPool": ["tackle", "bite"], "SecondSkillPool": ["bite", "lost", "secret"],
			"ThirdSkillPool": ["howl"], "BabySprite": "rat.baby", "AdultSprite": "rat"},
		{"Id": "chicken", "Name": "Chicken", "Rarity": 3, "Range": 2, "Role": 4, "Traits": 32},
		{"Id": "axolotl", "Name": "Axolotl", "Rarity": 1, "Range": 2, "Role": 4, "Traits": 8}]})");
	CharacterSkillRepository skills = FromJson<CharacterSkillRepository>(R"({"SkillInformationList": [
		{"Id": "tackle", "Enabled": "yes", "CanBeLearned": "yes", "Rarity": "Common", "RangeAvailability": "Any",
			"RoleAvailability": "Any", "CooldownPerRank": ["10", "8", "6"], "Icon": {"Atlas": "a", "Sprite": "tackle"}},
		{"Id": "bite", "Enabled": "yes", "CanBeLearned": "yes", "Rarity": "Common", "RangeAvailability": "Melee",
			"RoleAvailability": "Any", "BonusStats": "Speed", "BonusStatsPerRank": ["1", "2", "5"],
			"Icon": {"Atlas": "a", "Sprite": "bite"}},
		{"Id": "howl", "Enabled": "yes", "CanBeLearned": "yes", "Rarity": "Rare", "RangeAvailability": "Any",
			"RoleAvailability": "Any", "BonusStats": "HP", "BonusStatsPerRank": ["10"],
			"Icon": {"Atlas": "a", "Sprite": "howl"}},
		{"Id": "secret", "Enabled": "yes", "Icon": {"Atlas": "a", "Sprite": "secret"}},
		{"Id": "sneak", "Enabled": "yes", "CanBeLearned": "yes", "SkillFlags": "IsPassive",
			"Icon": {"Atlas": "a", "Sprite": "sneak"}}],
		"CustomSkillPools": {"RoleSkillPools": [{"Role": 2, "Skills": ["tackle"]}],
			"TraitSkillPools": [{"Trait": 33, "Skills": ["howl", "bite"]}]}})");
	CritterSkillSlotSystemRepository skillSlots = FromJson<CritterSkillSlotSystemRepository>(R"({"SkillSlotsList": [
		{"slot": 0, "Type": 7, "levelAvailable": 0}, {"slot": 1, "Type": 1, "levelAvailable": 0},
		{"slot": 2, "Type": 5, "levelAvailable": 4}, {"slot": 3, "Type": 2, "levelAvailable": 8},
		{"slot": 4, "Type": 6, "levelAvailable": 13}, {"slot": 5, "Type": 3, "levelAvailable": 18}]})");
	SkillStatRepository skillStatData;
	CharacterItemBalanceRepository itemBalance;
	EquipmentDictionary equipmentData = FromJson<EquipmentDictionary>(R"({
		"sets": [{"setEffect": "AttackPercentage", "neededAmount": 2, "setValueChange": 10}],
		"equipmentIcons": [{"setEffect": "AttackPercentage"}]})");
	StatsMultiplierDictionary growth = FromJson<StatsMultiplierDictionary>(R"({"statsMultiplierData": [
		{"rank": 0, "coefA": 1e9, "coefB": 1}, {"rank": 1, "coefA": 1e9, "coefB": 1}, {"rank": 2, "coefA": 1e9, "coefB": 1},
		{"rank": 3, "coefA": 1e9, "coefB": 1}, {"rank": 4, "coefA": 1e9, "coefB": 1}, {"rank": 5, "coefA": 1e9, "coefB": 1}]})");
	TestRoster roster;
	TestWallet wallet;

	CharacterFactory& factory() { return services().factory; }
	const CritterServices& critterServices() { return services().critters; }

	std::shared_ptr<CharacterInstance> Saved(
		const std::string& species, std::uint8_t level = 0, std::uint8_t rank = 0) {
		auto saved = factory().InstantiateCharacter(species, RewardSource::Undefined);
		saved->SetRank(rank);
		saved->SetLevel(level);
		return saved;
	}
	std::shared_ptr<NewCharacterHandler> Live(
		const std::string& species, std::uint8_t level = 0, std::uint8_t rank = 0) {
		return factory().CreateCharacterHandlerFromInstance(Saved(species, level, rank));
	}

private:
	struct Services {
		explicit Services(CritterWorld& world)
			: economy(world.economyData),
			  skillStats(world.skillStatData),
			  balance(world.itemBalance),
			  icons(world.equipmentData),
			  equipmentInfo(icons, world.equipmentData),
			  multiplier(world.growth),
			  stats(balance, equipmentInfo, multiplier),
			  critters(economy, world.characters, world.skills, world.skillSlots, stats, equipmentInfo, skillStats,
				  world.roster, world.wallet),
			  factory(critters) {}

		Economy economy;
		SkillStatManager skillStats;
		EquipmentBalanceManager balance;
		EquipmentResourcesManager icons;
		EquipmentInfoManager equipmentInfo;
		StatsMultiplierHandler multiplier;
		NewStatsHelper stats;
		CritterServices critters;
		CharacterFactory factory;
	};

	Services& services() {
		if (!services_) {
			economyData.Prepare();
			characters.Prepare();
			skills.Prepare();
			skillSlots.Prepare();
			services_ = std::make_unique<Services>(*this);
		}
		return *services_;
	}

	std::unique_ptr<Services> services_;
};
