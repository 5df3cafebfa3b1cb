#pragma once

#include "game/equipment/EquipmentSet.h"
#include "game/icons/AtlasSprite.h"
#include "game/rules/Rarity.h"
#include "game/rules/RewardSource.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/Enum.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace critters {

class CharacterEquipmentInstance;
class ICharacterFactory;
class CharacterInstance;
class CharacterRepository;
class Economy;
class EquipmentInfoManager;

// Saves hold the number, so new values come at the end.
ENUM(RewardType, Undefined, Item, Equipment, Character);

// Saves hold the number, so new values come at the end.
ENUM(RewardMetadataKey, None, Rank, Level, Rarity, EquipmentSlot, Skill0Id, Skill1Id, Skill2Id, Skill3Id, Skill4Id,
	Skill5Id, UniqueId, Gender, MainEffect, SecondaryEffect0, SecondaryEffect1, SecondaryEffect2, SecondaryEffect3);

// The metadata keys for the skill slots 0 to 5 and the secondary effects 0 to 3.
constexpr std::int32_t RewardSkillSlots = 6;
constexpr std::int32_t RewardSecondaryEffects = 4;
RewardMetadataKey SkillKey(std::size_t slot);
RewardMetadataKey SecondaryEffectKey(std::size_t slot);

// One property of a reward. Numbers are written in decimal, enumerations by name.
struct RewardMetadata {
	RewardMetadataKey key{};
	std::string value;
	std::int32_t index = -1;

	std::uint64_t ToHashCode() const;
	void List(Members& m);
};

// A single reward. For equipment and critters, the metadata contains everything to create the same object in the cache
// and in the save, including its UniqueId.
class Reward {
public:
	RewardType rewardType{};
	// The item type, the set effect of equipment (name or number), or the species of a critter.
	std::string rewardId;
	std::int64_t rewardAmount = 0;
	std::vector<RewardMetadata> metadata;
	// Replaces the default icon.
	std::optional<AtlasSprite> customIcon;

	Reward() = default;
	Reward(RewardType type, std::string id, std::int64_t amount)
		: rewardType(type), rewardId(std::move(id)), rewardAmount(amount) {}
	Reward(ItemType item, std::int64_t amount);

	// The last entry for this key, or null.
	const std::string* FindMetadata(RewardMetadataKey key) const;
	void AddMetadata(RewardMetadataKey key, std::string value);

	// Throws InvalidOperationException if the reward is not an item.
	ItemType ParseAsItemType() const;
	// Defaults for missing metadata: a common weapon of rank and level 0; "Male" for the gender.
	EquipmentType GetEquipmentType() const;
	Rarity GetRarity() const;
	std::uint8_t GetRank() const;
	std::uint8_t GetLevel() const;
	std::string GetGender() const;
	// Generates a new id at each call if the reward has none.
	std::string GetUniqueId() const;
	EquipmentSet::SetEffect GetSetEffect() const;

	// Returns no icon for critters. An amountOverride below 1 is ignored.
	std::optional<AtlasSprite> GetIcon(std::int64_t amountOverride, const EquipmentInfoManager* equipmentInfoManager,
		const CharacterRepository* characterRepository) const;

	// Create the saved objects for this reward. Throw InvalidOperationException for other types.
	std::shared_ptr<CharacterInstance> ToCharacterInstance(
		ICharacterFactory& characterFactory, RewardSource source) const;
	std::shared_ptr<CharacterEquipmentInstance> ToEquipmentInstance(RewardSource source) const;

	// Adds random values for missing metadata of equipment and critters. The factory is needed only for critters.
	void DraftMissingData(const Economy& economy, ICharacterFactory* characterFactory, RewardSource source);
	void DraftEquipmentReward(const Economy& economy);
	void DraftCharacterReward(ICharacterFactory& characterFactory, RewardSource source);

	std::shared_ptr<Reward> Clone() const { return std::make_shared<Reward>(*this); }

	void List(Members& m);
};

} // namespace critters
