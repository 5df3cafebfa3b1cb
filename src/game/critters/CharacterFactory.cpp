/*
 * Creates saved critters, wraps them in live handlers and repairs loaded ones. The creating
 * methods look up the species, make one skill for each slot of the slot table and pass both to the
 * CharacterInstance constructor, which fills in unique id, gender and rank; the tutorial methods
 * then overwrite gender, skills or both. Skills and slots are matched by index, so the order of
 * the skills matters throughout. Repair runs in a fixed order: the species first, because the
 * skill check depends on it, then skills, gender, equipment slots, and finally the state and rank
 * of each skill.
 */
#include "game/critters/CharacterFactory.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/CritterServices.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/logging/AppLogger.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/Defines.h"
#include "game/skills/CritterSkillSlotSystemRepository.h"

#include <array>

namespace critters {

namespace {

// The fixed active skills of the critters in the first tutorials.
struct FtueSkillSet {
	const char* species;
	std::array<const char*, 3> skills;
};
// Zero-based indexes into a critter's skills, paired by position with FtueSkillSet::skills. For
// the rat, fiery_impact goes to index 1, fire_fang to index 3 and inferno_blast to index 5.
constexpr std::array<std::size_t, 3> FtueSlots{1, 3, 5};
constexpr FtueSkillSet FtueSkillSets[] = {
	{"rat", {"fiery_impact", "fire_fang", "inferno_blast"}},
	{"hedgehog", {"leaf_throw", "spikesurge", "entangling_vines"}},
	{"axolotl", {"splash", "cold_jet", "dizzy_bubbles"}},
	{"camel", {"rock_smash", "rock_punch", "rockfall"}},
	{"chicken",
		{"chicken_mage_skill_1_light_none_uncommon", "chicken_mage_skill_2_light_none_uncommon",
			"chicken_mage_skill_3_light_none_uncommon"}},
	{"axolotl_camel", {"rubble_throw", "swift_recovery", "healing_brew"}},
	{"hedgehog_rat", {"bramble_hex", "swift_recovery", "healing_aroma"}},
	{"chicken_rat", {"flashstrike", "warming_heat", "luminous_bloom"}},
};

// A critter whose species is not in the table keeps its drawn skills. For a listed species, the
// skills must already exist up to index 5, because they are changed in place: only skill id and
// rank are set, while state, unlock level and pool stay as drawn.
void GiveFtueSkills(CharacterInstance& character) {
	for (const FtueSkillSet& set : FtueSkillSets) {
		if (character.informationId() != set.species) continue;
		for (std::size_t i = 0; i < FtueSlots.size(); ++i) {
			CharacterSkillInstance& skill = *character.skills().at(FtueSlots[i]);
			skill.SetSkillId(set.skills[i]);
			skill.SetSkillRank(0);
		}
	}
}

std::uint8_t UnlockLevelOf(const CritterSkillSlot& slot) { return static_cast<std::uint8_t>(slot.levelAvailable); }

// A slot is reached at exactly its unlock level: for unlock level 5, a critter of level 4 gets
// Locked and one of level 5 gets Available.
SkillInstanceState StateAt(std::uint8_t level, const CritterSkillSlot& slot) {
	return UnlockLevelOf(slot) > level ? SkillInstanceState::Locked : SkillInstanceState::Available;
}

std::shared_ptr<CharacterSkillInstance> NewSkill(std::string id, const CritterSkillSlot& slot, std::uint8_t level) {
	return std::make_shared<CharacterSkillInstance>(
		std::move(id), UnlockLevelOf(slot), StateAt(level, slot), 0, slot.type);
}

// Builds a new map instead of adding to the old one. That way missing slots get a null entry and
// an entry under Undefined disappears, while the items in real slots are carried over as the same
// objects.
void CompleteEquipmentSlots(CharacterInstance& character) {
	CharacterInstance::Items items;
	for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
		if (slot != EquipmentType::Undefined) items.Set(slot, character.items().ValueOr(slot, nullptr));
	}
	character.items() = std::move(items);
}

} // namespace

// The services are kept by reference, so they must outlive the factory.
CharacterFactory::CharacterFactory(const CritterServices& services)
	: services(services), skillDraw(services.economy, services.skillRepository) {}

std::shared_ptr<NewCharacterHandler> CharacterFactory::CreateCharacterHandlerFromInstance(
	std::shared_ptr<ICharacterInstance> characterInstance) const {
	return Make<NewCharacterHandler>(std::move(characterInstance), services);
}

std::shared_ptr<NewCharacterHandler> CharacterFactory::CreateCharacterHandlerFromInstanceAndInformation(
	std::shared_ptr<ICharacterInstance> characterInstance,
	std::shared_ptr<const CharacterInformation> information) const {
	return Make<NewCharacterHandler>(std::move(characterInstance), services, std::move(information));
}

const CharacterInformation& CharacterFactory::SpeciesOf(const std::string& characterId) const {
	return services.characterRepository.Item(characterId);
}

CharacterInstance::Skills CharacterFactory::DrawCharacterSkills(const CharacterInformation& species) const {
	CharacterInstance::Skills skills;
	SkillDraw::ExcludedSkills drawn;
	for (std::int32_t i = 0; i < services.skillSlots.GetNumberOfSkillSlots(); ++i) {
		const CritterSkillSlot& slot = *services.skillSlots.skillSlots.At(i);
		// Both skills and drawn grow with each pass, so a draw is given everything chosen for the
		// earlier slots. Level 0 means that a slot with an unlock level above 0 starts locked.
		skills.push_back(NewSkill(skillDraw.DrawCharacterSkill(species, skills, slot.type, drawn), slot, 0));
		drawn.Add(skills.back()->skillId());
	}
	return skills;
}

std::shared_ptr<CharacterInstance> CharacterFactory::InstantiateCharacter(const std::string& characterId,
	RewardSource source, const ICharacterInstance* /*parentA*/, const ICharacterInstance* /*parentB*/) {
	const CharacterInformation& species = SpeciesOf(characterId);
	return std::make_shared<CharacterInstance>(species, source, DrawCharacterSkills(species));
}

// The given skill ids are not checked against the species' pools. The unique id and gender passed
// in replace the ones that the constructor generates.
std::shared_ptr<CharacterInstance> CharacterFactory::InstantiateCharacterWithSkillsSet(const std::string& characterId,
	RewardSource source, std::vector<std::string>& skillIds, const std::string& uniqueId, Gender gender) {
	const CharacterInformation& species = SpeciesOf(characterId);
	CharacterInstance::Skills skills;
	for (std::int32_t i = 0; i < services.skillSlots.GetNumberOfSkillSlots(); ++i) {
		const CritterSkillSlot& slot = *services.skillSlots.skillSlots.At(i);
		// A reference, not a copy: an empty id is replaced by the drawn one in the caller's list
		// too. The list needs at least one entry for each slot, otherwise at() throws.
		std::string& id = skillIds.at(static_cast<std::size_t>(i));
		if (id.empty()) id = skillDraw.DrawCharacterSkill(species, skills, slot.type, {});
		skills.push_back(NewSkill(id, slot, 0));
	}
	auto character = std::make_shared<CharacterInstance>(species, source, std::move(skills));
	character->SetUniqueId(uniqueId);
	character->SetGender(gender);
	return character;
}

std::shared_ptr<CharacterInstance> CharacterFactory::InstantiateStarterCharacter(std::size_t index) {
	auto character = InstantiateCharacter(
		services.characterRepository.starterCharacters.at(index), RewardSource::NewGame);
	character->SetGender(Gender::Male);
	GiveFtueSkills(*character);
	return character;
}

std::shared_ptr<CharacterInstance> CharacterFactory::CreateFTUECapturableCritter() {
	const std::shared_ptr<NewCharacterHandler> friendOfPlayer = services.roster.GetPartyMember(0);
	// Without a first party member this is false, and the player meets the rat.
	const bool isMelee = friendOfPlayer && friendOfPlayer->information().range == CharacterRange::Melee;
	auto character = InstantiateCharacter(isMelee ? "axolotl" : "rat", RewardSource::CharacterCapture);
	// Replaces the random gender, so that this critter is the opposite of the starter, which is
	// set to male.
	character->SetGender(Gender::Female);
	GiveFtueSkills(*character);
	return character;
}

std::shared_ptr<CharacterInstance> CharacterFactory::InstantiateFTUEBreedingCharacter(const std::string& characterId) {
	auto character = InstantiateCharacter(characterId, RewardSource::CharacterBreeding);
	GiveFtueSkills(*character);
	return character;
}

// Changes the critter in place. The skill check may leave slots locked that the critter has
// reached by now, so the last loop looks at the states once more.
void CharacterFactory::ValidateCharacterInstance(
	const std::shared_ptr<CharacterInstance>& character, Critters& roster, Critters& unknownCharacters) const {
	const auto* species = services.characterRepository.characters.Find(character->informationId());
	if (!species) {
		// Storing comes before removing, so that the critter is held by one of the two maps
		// throughout.
		unknownCharacters.Set(character->uniqueId(), character);
		roster.Remove(character->uniqueId());
		return;
	}
	ReRollIllegalSkills(*character, **species);
	if (character->gender() == Gender::Undefined) character->SetGender(RandomGender());
	CompleteEquipmentSlots(*character);
	// No entry is null here, because ReRollIllegalSkills has put a skill into each slot.
	for (const std::shared_ptr<CharacterSkillInstance>& skill : character->skills()) {
		// This catches slots whose unlock level the critter has already reached: a locked skill
		// with unlock level 5 becomes purchasable on a critter of level 7.
		if (!skill->IsUnlocked() && skill->unlockedLevel() <= character->level()) skill->SetAsPurchasable();
		if (skill->skillRank() > Defines::MaxSkillRank) skill->SetSkillRank(Defines::MaxSkillRank);
	}
}

void CharacterFactory::ReRollIllegalSkills(CharacterInstance& character, const CharacterInformation& species) const {
	CharacterInstance::Skills& skills = character.skills();
	// Surplus skills at the end are cut off, and missing ones become null entries, which the loop
	// below fills.
	skills.resize(static_cast<std::size_t>(services.skillSlots.GetNumberOfSkillSlots()));
	SkillDraw::ExcludedSkills drawn;
	for (std::size_t i = 0; i < skills.size(); ++i) {
		const CritterSkillSlot& slot = *services.skillSlots.skillSlots.At(static_cast<std::int32_t>(i));
		std::shared_ptr<CharacterSkillInstance>& skill = skills[i];
		if (!skill) {
			skill = NewSkill(skillDraw.DrawCharacterSkill(species, skills, slot.type, drawn), slot, character.level());
			drawn.Add(skill->skillId());
			continue;
		}
		// A species may have no skills for this slot type. Its skill is then expected to come from
		// the Random pool; without this fallback it would be judged against an empty pool.
		const SkillPool pool = skillDraw.IsPoolEmpty(species, slot.type) ? SkillPool::Random : slot.type;
		// Both conditions are needed: a skill that is in the right pool is still replaced if its
		// record names another pool.
		if (skill->learnedFrom() == pool && skillDraw.IsSkillInPool(species, skill->skillId(), pool)) continue;
		AppLogger::BreadCrumb("[Reroll] Active skill " + skill->skillId() + " is not valid for " + species.name +
			" or the skill is not from the correct pool, rerolling");
		// A purchased skill slot stays purchased.
		const SkillInstanceState state = skill->state() == SkillInstanceState::Available
			? SkillInstanceState::Available
			: StateAt(character.level(), slot);
		// The draw finishes before Relearn changes the record, so the old skill is still in skills
		// while the new one is chosen.
		skill->Relearn(skillDraw.DrawCharacterSkill(species, skills, pool, drawn), pool, state, UnlockLevelOf(slot));
		drawn.Add(skill->skillId());
	}
}

} // namespace critters
