#include "game/debug/CrittersCheatsContainer.h"

#include "game/campaign/AreaIndex.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/dex/IDexWriter.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentHelper.h"
#include "game/equipment/IEquipmentsWriter.h"
#include "game/logging/AppLogger.h"
#include "game/requests/BackendBroker.h"
#include "game/roster/IRosterWriter.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/Defines.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/skills/SkillDraw.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/RandomChoice.h"

#include <algorithm>

namespace critters {

namespace {

std::shared_ptr<CharacterSkillInstance> BoughtSkill(const std::string& skillId, std::int32_t rank, SkillPool pool) {
	return std::make_shared<CharacterSkillInstance>(
		skillId, 0, SkillInstanceState::Available, static_cast<std::uint8_t>(rank), pool);
}

const CharacterInformation& DrawSpecies(
	const CharacterRepository& repository, const std::function<bool(const CharacterInformation&)>& suits) {
	std::vector<std::shared_ptr<CharacterInformation>> candidates;
	for (const auto& [id, species] : repository.characters) {
		if (suits(*species)) candidates.push_back(species);
	}
	if (candidates.empty()) throw InvalidOperationException("There is no such species");
	return *Choose(candidates);
}

EquipmentSet::SetEffect DreamSet(CharacterRole role) {
	switch (role) {
	case CharacterRole::Tank: return EquipmentSet::SetEffect::DefensePercentage;
	case CharacterRole::Support: return EquipmentSet::SetEffect::CooldownReduction;
	default: return EquipmentSet::SetEffect::AttackPercentage;
	}
}

} // namespace

std::vector<DebugOption> CrittersCheatsContainer::GetOptions() {
	return {
		DebugOption::Value("Level", "Level", level),
		DebugOption::Value("Level", "CritterPartyIndex", critterPartyIndex),
		DebugOption::Action("Level", "SetTargetCreatureToLevel", [this] { SetTargetCreatureToLevel(); }),
		DebugOption::Action("Level", "SetAllCreatureToLevel",
			[this] { ChangeAll([this](CharacterInstance& critter) { SetLevel(critter, level); }); }),
		DebugOption::Action("Level", "SetAllCreatureToMaxLevel", [this] { SetAllCreatureToMaxLevel(); }),
		DebugOption::Action("Level", "IncreaseSkillsLevelsByOne", [this] { IncreaseSkillsLevelsByOne(); }),
		DebugOption::Value("Gen", "Amount", amount),
		DebugOption::Value("Gen", "Rarity", rarity),
		DebugOption::Action("Gen", "AddCritterToRosterFromRarity", [this] { AddCritterToRosterFromRarity(); }),
		DebugOption::Value("Gen", "CritterId", critterId),
		DebugOption::Action("Gen", "AddCritterToRosterFromId", [this] { AddCritterToRosterFromId(); }),
		DebugOption::Action("Gen", "GenAllCritters", [this] { GenAllCritters(); }),
		DebugOption::Action("Gen", "ResetBreedingCooldowns",
			[this] { ChangeAll([](CharacterInstance& critter) { critter.SetLastBreed(0); }); }),
		DebugOption::Value("Skills", "SkillIndex", skillIndex),
		DebugOption::Value("Skills", "SkillId", skillId),
		DebugOption::Value("Skills", "SkillRank", skillRank),
		DebugOption::Action("Skills", "SetSkill", [this] { SetSkill(); }),
		DebugOption::Action("", "TestTutorialBug", [this] { TestTutorialBug(); }),
		DebugOption::Action("", "DreamTeam", [this] { DreamTeam(); }),
	};
}

void CrittersCheatsContainer::ChangeLive(const std::string& uniqueId, const Change& change) {
	const Critter instance = services.roster.GetMemberInstance(uniqueId);
	if (!instance) return;
	change(*instance);
	services.roster.GetCharacterHandler(uniqueId)->TriggerCharacterInstanceChanged();
}

void CrittersCheatsContainer::ChangeBoth(const std::string& uniqueId, const Change& change) {
	change(*rosterStorage->characters.At(uniqueId));
	ChangeLive(uniqueId, change);
}

void CrittersCheatsContainer::ChangeAll(const Change& change) {
	for (const auto& [uniqueId, critter] : rosterStorage->characters) ChangeBoth(uniqueId, change);
	Save();
}

void CrittersCheatsContainer::SetLevel(CharacterInstance& critter, std::int32_t wished) const {
	const std::int32_t highest = economy.MaxLevelPerRank(critter.rank());
	critter.SetLevel(static_cast<std::uint8_t>(std::clamp(wished, 0, highest)));
}

std::string CrittersCheatsContainer::FirstPartyMember() const {
	return services.roster.GetPartyMembersInstances().at(0)->uniqueId();
}

void CrittersCheatsContainer::SetTargetCreatureToLevel() {
	std::int32_t position = 0;
	for (const auto& [uniqueId, critter] : rosterStorage->characters) {
		if (position++ != critterPartyIndex) continue;
		ChangeBoth(uniqueId, [this](CharacterInstance& each) { SetLevel(each, level); });
		return Save();
	}
}

void CrittersCheatsContainer::SetAllCreatureToMaxLevel() {
	ChangeAll([this](CharacterInstance& critter) { SetLevel(critter, economy.MaxLevelPerRank(critter.rank())); });
}

void CrittersCheatsContainer::IncreaseSkillsLevelsByOne() {
	ChangeAll([](CharacterInstance& critter) {
		for (const auto& skill : critter.skills()) {
			if (skill && skill->skillRank() < Defines::MaxSkillRank) skill->SetSkillRank(skill->skillRank() + 1);
		}
	});
}

CrittersCheatsContainer::Critter CrittersCheatsContainer::Create(const CharacterInformation& species) const {
	return characterFactory.InstantiateCharacter(species.id, RewardSource::Cheats);
}

// Both brokers add a copy.
void CrittersCheatsContainer::AddCritter(const CharacterInstance& critter) {
	const std::string& id = critter.informationId();
	const Rarity itsRarity = characterRepository.Item(id).rarity;
	const CharacterAge age = AgeByRank(itsRarity, critter.rank());
	const bool isNew = services.critterDex.AddCritter(id, age, itsRarity, economy);
	services.backendBroker.TryAddCharacter(critter, isNew, RewardSource::Cheats);
	services.broker.TryAddCharacter(critter, isNew, RewardSource::Cheats);
	const auto entry = critterDexStorage->GetEntry(id);
	if (IsAdult(age))
		entry->adultCaptured = true;
	else
		entry->babyCaptured = true;
}

void CrittersCheatsContainer::AddCritterToRosterFromRarity() {
	for (std::int32_t i = 0; i < amount; ++i) {
		AddCritter(*Create(DrawSpecies(
			characterRepository, [this](const CharacterInformation& species) { return species.rarity == rarity; })));
	}
	Save();
}

void CrittersCheatsContainer::AddCritterToRosterFromId() {
	if (rarity != Rarity::Undefined) AddCritter(*Create(characterRepository.Item(critterId)));
	Save();
}

void CrittersCheatsContainer::GenAllCritters() {
	for (const auto& [id, species] : characterRepository.characters) {
		AddCritter(*Create(*species));
		const Critter adult = Create(*species);
		adult->UpgradeRank();
		AddCritter(*adult);
	}
	Save();
}

void CrittersCheatsContainer::SetSkill() {
	if (skillIndex < 0) return;
	if (!skillRepository.skills.Contains(skillId)) return AppLogger::Warn("There is no skill \"" + skillId + "\"");
	const std::string uniqueId = FirstPartyMember();
	CharacterInstance& saved = *rosterStorage->characters.At(uniqueId);
	// Only a skill from the slot's own pool survives the next start.
	const SkillPool pool = saved.skills().at(static_cast<std::size_t>(skillIndex))->learnedFrom();
	const CharacterInformation& species = characterRepository.Item(saved.informationId());
	if (!SkillDraw(economy, skillRepository).IsSkillInPool(species, skillId, pool))
		AppLogger::Warn(skillId + " does not suit " + species.id + ", so the next start replaces it");
	const Change learn = [this, pool](CharacterInstance& critter) {
		critter.skills().at(static_cast<std::size_t>(skillIndex)) = BoughtSkill(skillId, skillRank, pool);
	};
	learn(saved);
	// Done inside the change, so that listeners already see the new skill.
	ChangeLive(uniqueId, [&](CharacterInstance& critter) {
		learn(critter);
		services.roster.GetCharacterHandler(uniqueId)->ReloadSkills();
	});
	Save();
}

void CrittersCheatsContainer::TestTutorialBug() {
	ChangeBoth(FirstPartyMember(),
		[this](CharacterInstance& critter) { SetLevel(critter, economy.MaxLevelPerRank(critter.rank())); });
	const auto item = equipmentFactory.CreateEquipmentInstanceForArea({}, RewardSource::Cheats);
	inventory->equipments.Set(item->uniqueId(), item);
	services.equipments.Add(std::make_shared<CharacterEquipmentInstance>(*item));
	Save();
}

void CrittersCheatsContainer::DreamTeam() {
	services.roster.SetLockedPartySlots(0);
	rosterStorage->lockedPartySlots = 0;
	using enum CharacterRole;
	std::vector<Critter> team;
	for (const CharacterRole role : {Tank, Fighter, Fighter, Mage, Support}) team.push_back(CreateDreamMember(role));
	for (const Critter& member : team) {
		member->UpgradeRank();
		TeachBestSkills(*member);
		services.broker.TryAddCharacter(*member, false, RewardSource::Cheats);
		services.backendBroker.TryAddCharacter(*member, false, RewardSource::Cheats);
	}
	SetAllCreatureToMaxLevel();
	std::vector<std::string> party;
	for (const Critter& member : team) party.push_back(member->uniqueId());
	std::ranges::copy(party, rosterStorage->partyMembers.begin());
	services.roster.SetParty(party);
	Save();
}

CrittersCheatsContainer::Critter CrittersCheatsContainer::CreateDreamMember(CharacterRole role) const {
	const Critter member = Create(DrawSpecies(characterRepository, [role](const CharacterInformation& species) {
		return species.rarity == Rarity::Legendary && species.role == role;
	}));
	for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
		if (slot == EquipmentType::Undefined) continue;
		const auto item = std::make_shared<CharacterEquipmentInstance>(
			DreamSet(role), Defines::MaxEquipmentRank, Rarity::Legendary, slot, RewardSource::Store);
		while (item->level() < Defines::MaxEquipmentLevel) Upgrade(*item);
		member->items().Set(slot, item);
	}
	return member;
}

// Chooses the rarest skill of each slot's own pool, since the next start replaces any other.
void CrittersCheatsContainer::TeachBestSkills(CharacterInstance& critter) const {
	const CharacterInformation& species = characterRepository.Item(critter.informationId());
	const SkillDraw skillDraw(economy, skillRepository);
	OrderedSet<std::string> taught;
	for (auto& slot : critter.skills()) {
		const SkillPool pool = slot->learnedFrom();
		std::shared_ptr<CharacterSkillInformation> best;
		for (const auto& [id, skill] : skillRepository.skills) {
			if (!skill->canBeLearned || taught.Contains(id) || !skillDraw.IsSkillInPool(species, id, pool)) continue;
			if (!best || skill->rarity > best->rarity) best = skill;
		}
		slot = BoughtSkill(best ? best->id : slot->skillId(), Defines::MaxSkillRank, pool);
		taught.Add(slot->skillId());
	}
}

} // namespace critters
