#pragma once

#include "game/critters/ICharacterInstance.h"
#include "velmora/base/collections/Array.h"

namespace velmora {
class Members;
}

namespace critters {

class Economy;
struct CharacterInformation;
struct CharacterSkillInformation;
struct CharacterSkillRepository;

// The saved records of critters, their skills and their equipment. They are plain data with deep copies: services that
// change a critter work on a copy.

class CharacterItemEffectInstance : public ICharacterItemEffectInstance {
public:
	CharacterItemEffectInstance() = default;
	CharacterItemEffectInstance(CharacterItemEffect effect, std::uint8_t level, bool unlocked)
		: effect_(effect), effectLevel_(level), unlocked_(unlocked) {}
	explicit CharacterItemEffectInstance(const ICharacterItemEffectInstance& source)
		: CharacterItemEffectInstance(source.effect(), source.effectLevel(), source.unlocked()) {}

	CharacterItemEffect effect() const override { return effect_; }
	std::uint8_t effectLevel() const override { return effectLevel_; }
	bool unlocked() const override { return unlocked_; }
	void SetEffect(CharacterItemEffect effect) { effect_ = effect; }
	void SetEffectLevel(std::uint8_t level) { effectLevel_ = level; }
	void SetUnlocked(bool unlocked) { unlocked_ = unlocked; }

	void List(Members& m);

private:
	CharacterItemEffect effect_{};
	std::uint8_t effectLevel_ = 0;
	bool unlocked_ = false;
};

class CharacterEquipmentInstance : public ICharacterEquipmentInstance {
public:
	CharacterEquipmentInstance() = default;
	// Creates a new item with a new unique id and random effects.
	CharacterEquipmentInstance(EquipmentSet::SetEffect set, std::uint8_t rank, Rarity rarity,
		EquipmentType equipmentType, RewardSource source);
	explicit CharacterEquipmentInstance(const ICharacterEquipmentInstance& source);

	EquipmentSet::SetEffect set() const override { return set_; }
	const std::string& uniqueId() const override { return uniqueId_; }
	const std::string& itemId() const override { return itemId_; }
	std::uint8_t rank() const override { return rank_; }
	std::uint8_t level() const override { return level_; }
	bool isNew() const override { return isNew_; }
	EquipmentType equipmentType() const override { return equipmentType_; }
	CharacterItemEffect mainEffect() const override { return mainEffect_; }
	Rarity rarity() const override { return rarity_; }
	RewardSource source() const override { return source_; }
	std::vector<const ICharacterItemEffectInstance*> secondaryEffects() const override;

	void SetUniqueId(std::string uniqueId) { uniqueId_ = std::move(uniqueId); }
	void SetLevel(std::uint8_t level) { level_ = level; }
	void SetNew(bool isNew) { isNew_ = isNew; }
	void SetMainEffect(CharacterItemEffect effect) { mainEffect_ = effect; }
	// Does nothing if the item has no such slot.
	void SetSecondaryEffect(std::size_t slot, CharacterItemEffect effect);
	Array<CharacterItemEffectInstance>& effects() { return secondaryEffects_; }

	void List(Members& m);

private:
	std::string uniqueId_;
	std::string itemId_;
	EquipmentSet::SetEffect set_{};
	std::uint8_t rank_ = 0;
	std::uint8_t level_ = 0;
	bool isNew_ = false;
	Rarity rarity_{};
	EquipmentType equipmentType_{};
	CharacterItemEffect mainEffect_{};
	Array<CharacterItemEffectInstance> secondaryEffects_;
	RewardSource source_{};
};

class CharacterSkillInstance : public ICharacterSkillInstance {
public:
	CharacterSkillInstance() = default;
	// Creates the skill with a new unique id.
	CharacterSkillInstance(std::string skillId, std::uint8_t unlockedLevel, SkillInstanceState state, std::uint8_t rank,
		SkillPool learnedFrom);
	explicit CharacterSkillInstance(const ICharacterSkillInstance& source);

	const std::string& uniqueId() const override { return uniqueId_; }
	const std::string& skillId() const override { return skillId_; }
	std::uint8_t unlockedLevel() const override { return unlockedLevel_; }
	std::uint8_t skillRank() const override { return skillRank_; }
	SkillInstanceState state() const override { return state_; }
	SkillPool learnedFrom() const override { return learnedFrom_; }
	bool IsUnlocked() const { return state_ >= SkillInstanceState::AvailableForPurchase; }
	// Null if the skill no longer exists in the game's data.
	std::shared_ptr<const CharacterSkillInformation> GetInformation(const CharacterSkillRepository& repository) const;

	void SetSkillId(std::string skillId) { skillId_ = std::move(skillId); }
	void SetSkillRank(std::uint8_t rank) { skillRank_ = rank; }
	// Replaces the skill, but keeps its rank.
	void Relearn(std::string skillId, SkillPool learnedFrom, SkillInstanceState state, std::uint8_t unlockedLevel);
	void SetAsPurchasable() { state_ = SkillInstanceState::AvailableForPurchase; }
	void Activate() { state_ = SkillInstanceState::Available; }

	void List(Members& m);

private:
	std::string uniqueId_;
	std::string skillId_;
	std::uint8_t skillRank_ = 0;
	std::uint8_t unlockedLevel_ = 0;
	SkillInstanceState state_{};
	SkillPool learnedFrom_{};
};

// Sorts skills by the pool they were learned from, then by unlock level, then by id.
struct CharacterSkillInstanceOrderComparer {
	bool operator()(const ICharacterSkillInstance& left, const ICharacterSkillInstance& right) const;
};

Gender RandomGender();

class CharacterInstance : public ICharacterInstance {
public:
	using Skills = Array<std::shared_ptr<CharacterSkillInstance>>;
	using Items = OrderedMap<EquipmentType, std::shared_ptr<CharacterEquipmentInstance>>;

	CharacterInstance() = default;
	// Creates a critter with a new unique id, at the first level of its species' first rank. Null skills are ignored.
	CharacterInstance(const CharacterInformation& information, RewardSource source, Skills skills);
	explicit CharacterInstance(const ICharacterInstance& source);
	CharacterInstance(const CharacterInstance& source)
		: CharacterInstance(static_cast<const ICharacterInstance&>(source)) {}
	CharacterInstance& operator=(const CharacterInstance& source);

	bool starterCharacter() const override { return starterCharacter_; }
	const std::string& uniqueId() const override { return uniqueId_; }
	const std::string& informationId() const override { return informationId_; }
	std::uint32_t highestLevel() const override { return highestLevel_; }
	std::uint8_t rank() const override { return rank_; }
	std::uint8_t level() const override { return level_; }
	std::int64_t xp() const override { return xp_; }
	Gender gender() const override { return gender_; }
	std::uint16_t breedCount() const override { return breedCount_; }
	std::int64_t lastBreed() const override { return lastBreed_; }
	bool isNew() const override { return isNew_; }
	bool isSeen() const override { return isSeen_; }
	bool isLocked() const override { return isLocked_; }
	RewardSource source() const override { return source_; }
	std::vector<std::shared_ptr<ICharacterSkillInstance>> characterSkills() const override;
	Equipment characterEquipment() const override;

	Skills& skills() { return skills_; }
	const Skills& skills() const { return skills_; }
	// One entry for each slot; null if the slot is empty.
	Items& items() { return items_; }
	const Items& items() const { return items_; }

	void SetStarterCharacter(bool starterCharacter) { starterCharacter_ = starterCharacter; }
	void SetUniqueId(std::string uniqueId) { uniqueId_ = std::move(uniqueId); }
	void SetInformationId(std::string informationId) { informationId_ = std::move(informationId); }
	void SetRank(std::uint8_t rank) { rank_ = rank; }
	void SetXp(std::int64_t xp) { xp_ = xp; }
	void SetGender(Gender gender) { gender_ = gender; }
	void SetBreedCount(std::uint16_t breedCount) { breedCount_ = breedCount; }
	void SetLastBreed(std::int64_t ticks) { lastBreed_ = ticks; }
	void SetNew(bool isNew) { isNew_ = isNew; }
	void SetLocked(bool isLocked) { isLocked_ = isLocked; }
	void SetSource(RewardSource source) { source_ = source; }

	// The critter starts the next rank at level 0 without experience.
	void UpgradeRank();
	// Adds experience, and levels up as often as that allows. Returns whether the level has changed. At the level cap,
	// the experience stops one point before the next level. A cap of 0 means none.
	bool AddXp(std::int64_t amount, const Economy& economy, std::uint8_t levelCap = 255);
	// Also makes the skills of the new level available for purchase.
	void LevelUp();
	// Counts up from level 0, so that the skills of all lower levels become available too.
	void SetLevel(std::uint8_t level);
	// Removes null entries, which a save may contain.
	void OrderSkills();

	void List(Members& m);

private:
	bool starterCharacter_ = false;
	std::string uniqueId_;
	std::string informationId_;
	std::uint32_t highestLevel_ = 0;
	std::uint8_t rank_ = 0;
	std::uint8_t level_ = 0;
	std::int64_t xp_ = 0;
	Gender gender_{};
	std::uint16_t breedCount_ = 0;
	std::int64_t lastBreed_ = 0;
	bool isNew_ = false;
	bool isSeen_ = false;
	bool isLocked_ = false;
	RewardSource source_{};
	Skills skills_;
	Items items_;
};

} // namespace critters
