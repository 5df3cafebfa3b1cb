/*
 * Implements the saved records of critters, skills and equipment: creating them with new unique
 * ids, copying them, and advancing a critter's level. The constructors that take an interface copy
 * field by field and keep the unique id, so a copy stands for the same critter or item. Experience
 * enters through AddXp, which calls LevelUp for each level gained, and LevelUp in turn opens the
 * skills whose unlock level is reached. The List methods name the fields of each record.
 */
#include "game/critters/CharacterInstance.h"

#include "game/critters/CharacterInformation.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/skills/CharacterSkillRepository.h"
#include "velmora/base/Guid.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

#include <tuple>

namespace critters {

// The level stays at 0. The main effect is passed on when the secondary effects are generated, so
// mainEffect_ must stay declared before secondaryEffects_: members are initialized in the order of
// their declaration.
CharacterEquipmentInstance::CharacterEquipmentInstance(
	EquipmentSet::SetEffect set, std::uint8_t rank, Rarity rarity, EquipmentType equipmentType, RewardSource source)
	: uniqueId_(Guid::New().ToText()),
	  itemId_(Format("{0}_{1}_{2}_{3}", set, equipmentType, rarity, rank)),
	  set_(set),
	  rank_(rank),
	  isNew_(true),
	  rarity_(rarity),
	  equipmentType_(equipmentType),
	  mainEffect_(EquipmentFactory::GetRandomMainEffect(equipmentType)),
	  secondaryEffects_(EquipmentFactory::GenerateSecondaryEffects(equipmentType, rarity, mainEffect_)),
	  source_(source) {}

CharacterEquipmentInstance::CharacterEquipmentInstance(const ICharacterEquipmentInstance& source)
	: uniqueId_(source.uniqueId()),
	  itemId_(source.itemId()),
	  set_(source.set()),
	  rank_(source.rank()),
	  level_(source.level()),
	  isNew_(source.isNew()),
	  rarity_(source.rarity()),
	  equipmentType_(source.equipmentType()),
	  mainEffect_(source.mainEffect()),
	  source_(source.source()) {
	// The interface only hands out pointers to the source's effects, so each one is copied by
	// value to make this item independent of the source.
	for (const ICharacterItemEffectInstance* effect : source.secondaryEffects()) {
		secondaryEffects_.emplace_back(*effect);
	}
}

// The pointers lead into this item's own list. They must not be used after the item is gone or its
// effects are added, removed or reallocated.
std::vector<const ICharacterItemEffectInstance*> CharacterEquipmentInstance::secondaryEffects() const {
	std::vector<const ICharacterItemEffectInstance*> effects;
	for (const CharacterItemEffectInstance& effect : secondaryEffects_) effects.push_back(&effect);
	return effects;
}

// Only the kind of effect changes; its level and unlocked flag stay. Slots count from 0.
void CharacterEquipmentInstance::SetSecondaryEffect(std::size_t slot, CharacterItemEffect effect) {
	if (slot < secondaryEffects_.size()) secondaryEffects_[slot].SetEffect(effect);
}

CharacterSkillInstance::CharacterSkillInstance(
	std::string skillId, std::uint8_t unlockedLevel, SkillInstanceState state, std::uint8_t rank, SkillPool learnedFrom)
	: uniqueId_(Guid::New().ToText()),
	  skillId_(std::move(skillId)),
	  skillRank_(rank),
	  unlockedLevel_(unlockedLevel),
	  state_(state),
	  learnedFrom_(learnedFrom) {}

CharacterSkillInstance::CharacterSkillInstance(const ICharacterSkillInstance& source)
	: uniqueId_(source.uniqueId()),
	  skillId_(source.skillId()),
	  skillRank_(source.skillRank()),
	  unlockedLevel_(source.unlockedLevel()),
	  state_(source.state()),
	  learnedFrom_(source.learnedFrom()) {}

std::shared_ptr<const CharacterSkillInformation> CharacterSkillInstance::GetInformation(
	const CharacterSkillRepository& repository) const {
	return repository.skills.ValueOr(skillId_, nullptr);
}

// The unique id stays as well, so the record remains the same skill entry with new content.
void CharacterSkillInstance::Relearn(
	std::string skillId, SkillPool learnedFrom, SkillInstanceState state, std::uint8_t unlockedLevel) {
	skillId_ = std::move(skillId);
	learnedFrom_ = learnedFrom;
	state_ = state;
	unlockedLevel_ = unlockedLevel;
}

bool CharacterSkillInstanceOrderComparer::operator()(
	const ICharacterSkillInstance& left, const ICharacterSkillInstance& right) const {
	const auto keys = [](const ICharacterSkillInstance& skill) {
		// Tuples compare from left to right, so the unlock level matters only within the same
		// pool, and the id only if both are equal. The string view avoids copying the id, and is
		// valid because both skills outlive the comparison.
		return std::tuple(skill.learnedFrom(), skill.unlockedLevel(), std::string_view(skill.skillId()));
	};
	return keys(left) < keys(right);
}

// Never returns Undefined, so ValidateCharacterInstance can use that value to recognize a critter
// without a gender.
Gender RandomGender() { return Random::Range(0, 2) == 0 ? Gender::Male : Gender::Female; }

CharacterInstance::CharacterInstance(const CharacterInformation& information, RewardSource source, Skills skills)
	: uniqueId_(Guid::New().ToText()),
	  informationId_(information.id),
	  rank_(StartingRank(information.rarity)),
	  gender_(RandomGender()),
	  isNew_(true),
	  source_(source),
	  skills_(std::move(skills)) {
	// Runs after the skills have been moved in, so null entries passed by the caller are gone
	// before anyone reads them.
	OrderSkills();
	for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
		if (slot != EquipmentType::Undefined) items_.Set(slot, nullptr);
	}
}

CharacterInstance::CharacterInstance(const ICharacterInstance& source)
	: starterCharacter_(source.starterCharacter()),
	  uniqueId_(source.uniqueId()),
	  informationId_(source.informationId()),
	  highestLevel_(source.highestLevel()),
	  rank_(source.rank()),
	  level_(source.level()),
	  xp_(source.xp()),
	  gender_(source.gender()),
	  breedCount_(source.breedCount()),
	  lastBreed_(source.lastBreed()),
	  isNew_(source.isNew()),
	  isSeen_(source.isSeen()),
	  isLocked_(source.isLocked()),
	  source_(source.source()) {
	// Null skills are dropped, so later skills can have a lower index in the copy than in the
	// source. Empty equipment slots below are kept as null entries instead.
	for (const std::shared_ptr<ICharacterSkillInstance>& skill : source.characterSkills()) {
		if (skill) skills_.push_back(std::make_shared<CharacterSkillInstance>(*skill));
	}
	for (const auto& [slot, item] : source.characterEquipment()) {
		items_.Set(slot, item ? std::make_shared<CharacterEquipmentInstance>(*item) : nullptr);
	}
}

CharacterInstance& CharacterInstance::operator=(const CharacterInstance& source) {
	CopyFrom(*this, source);
	// Gives an assigned critter the same guarantee as a copied one: no null skills.
	OrderSkills();
	return *this;
}

// The list is new, but its pointers share the critter's own skills, so later changes to a skill
// are visible through it. The same holds for the items in characterEquipment.
std::vector<std::shared_ptr<ICharacterSkillInstance>> CharacterInstance::characterSkills() const {
	return {skills_.begin(), skills_.end()};
}

ICharacterInstance::Equipment CharacterInstance::characterEquipment() const {
	Equipment equipment;
	for (const auto& [slot, item] : items_) equipment.Set(slot, item);
	return equipment;
}

// The skills are not touched: those already unlocked stay so although the level returns to 0.
void CharacterInstance::UpgradeRank() {
	++rank_;
	level_ = 0;
	xp_ = 0;
}

bool CharacterInstance::AddXp(std::int64_t amount, const Economy& economy, std::uint8_t levelCap) {
	std::int64_t required = economy.XpRequiredForLevel(rank_, level_);
	// With 90 points, 100 required and 20 gained at the cap, the sum of 110 would reach the next
	// level, so experience is set to 99 and nothing more is added. A smaller gain, such as 5, is
	// added normally.
	if (levelCap != 0 && level_ >= levelCap && SafeAdd(xp_, amount) >= required) {
		xp_ = SafeSubtract(required, 1);
		amount = 0;
	}
	xp_ = SafeAdd(xp_, amount);
	bool leveledUp = false;
	// A requirement of 0 would loop endlessly.
	while (xp_ >= required && required > 0) {
		if (level_ >= economy.MaxLevelPerRank(rank_)) {
			// At the last level, surplus experience is lost.
			xp_ %= required;
			break;
		}
		// The requirement is paid and then read again, because it depends on the level. With 250
		// points and requirements of 100, 120 and 150, the critter rises two levels: 250 falls to
		// 150, then to 30, which is less than 150.
		xp_ -= required;
		LevelUp();
		leveledUp = true;
		required = economy.XpRequiredForLevel(rank_, level_);
	}
	return leveledUp;
}

void CharacterInstance::LevelUp() {
	++level_;
	for (const std::shared_ptr<CharacterSkillInstance>& skill : skills_) {
		// Skills that are already unlocked are skipped, because SetAsPurchasable would turn a
		// purchased skill back into one for sale.
		if (skill && !skill->IsUnlocked() && skill->unlockedLevel() <= level_) skill->SetAsPurchasable();
	}
}

// Experience is kept. Lowering the level does not lock skills again, since LevelUp only ever opens
// them.
void CharacterInstance::SetLevel(std::uint8_t level) {
	level_ = 0;
	while (level_ < level) LevelUp();
}

// Nothing is sorted: the remaining skills keep their order and close the gaps, so their indexes
// can change.
void CharacterInstance::OrderSkills() { std::erase(skills_, nullptr); }

void CharacterItemEffectInstance::List(Members& m) {
	m("Effect", effect_).OmitDefault()("EffectLevel", effectLevel_).OmitDefault()("Unlocked", unlocked_).OmitDefault();
}

void CharacterEquipmentInstance::List(Members& m) {
	m("UniqueId", uniqueId_)("ItemId", itemId_)("Set", set_).OmitDefault()("Rank", rank_).OmitDefault();
	m("Level", level_).OmitDefault()("IsNew", isNew_).OmitDefault()("Rarity", rarity_).OmitDefault();
	m("EquipmentType", equipmentType_).OmitDefault()("MainEffect", mainEffect_).OmitDefault();
	m("SecondaryEffects", secondaryEffects_)("Source", source_).OmitDefault();
}

void CharacterSkillInstance::List(Members& m) {
	m("UniqueId", uniqueId_)("SkillId", skillId_)("SkillRank", skillRank_).OmitDefault();
	m("UnlockedLevel", unlockedLevel_).OmitDefault()("State", state_).OmitDefault();
	m("LearnedFrom", learnedFrom_).OmitDefault();
}

// These names identify the fields in saved records, so a renamed entry would no longer match
// existing saves.
void CharacterInstance::List(Members& m) {
	m("StarterCharacter", starterCharacter_).OmitDefault()("UniqueId", uniqueId_)("InformationId", informationId_);
	m("HighestLevel", highestLevel_).OmitDefault()("Rank", rank_).OmitDefault()("Level", level_).OmitDefault();
	m("Xp", xp_).OmitDefault()("Gender", gender_)("BreedCount", breedCount_).OmitDefault();
	m("LastBreed", lastBreed_).OmitDefault()("IsNew", isNew_).OmitDefault()("IsSeen", isSeen_).OmitDefault();
	m("IsLocked", isLocked_).OmitDefault()("Source", source_).OmitDefault()("Skills", skills_)("Items", items_);
}

} // namespace critters
