#pragma once

#include "base/Enum.h"
#include "game/equipment/EquipmentSet.h"
#include "game/icons/AtlasSprite.h"
#include "game/rules/Rarity.h"
#include "game/rules/RewardSource.h"
#include "game/wallet/ItemType.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class CharacterEquipmentInstance;
class ICharacterFactory;
class CharacterInstance;
class CharacterRepository;
class Economy;
class EquipmentInfoManager;

ENUM(RewardType, Undefined, Item, Equipment, Character);

ENUM(RewardMetadataKey, None, Rank, Level, Rarity, EquipmentSlot, Skill0Id, Skill1Id, Skill2Id, Skill3Id, Skill4Id,
	Skill5Id, UniqueId, Gender, MainEffect, SecondaryEffect0, SecondaryEffect1, SecondaryEffect2, SecondaryEffect3);

// The keys for skill slots 0 to 5 and for the slots 0 to 3 of secondary effects.
constexpr std::int32_t RewardSkillSlots = 6;
constexpr std::int32_t RewardSecondaryEffects = 4;
RewardMetadataKey SkillKey(std::size_t slot);
RewardMetadataKey SecondaryEffectKey(std::size_t slot);

// One detail of a reward. Numbers are decimal, enumeration values their names.
struct RewardMetadata {
	RewardMetadataKey key{};
	std::string value;
	std::int32_t index = -1;

	std::uint64_t ToHashCode() const;
	void List(Members& m);
};

// One thing that the player is given. Equipment and critters carry the details from which both layers make the same
// piece: without its UniqueId each layer would make another one.
class Reward {
public:
	RewardType rewardType{};
	// An item's type, the set effect of equipment (its name or number), a critter's species.
	std::string rewardId;
	std::int64_t rewardAmount = 0;
	std::vector<RewardMetadata> metadata;
	// Shown in place of the icon that follows from the rest.
	std::optional<AtlasSprite> customIcon;

	Reward() = default;
	Reward(RewardType type, std::string id, std::int64_t amount)
		: rewardType(type), rewardId(std::move(id)), rewardAmount(amount) {}
	Reward(ItemType item, std::int64_t amount);

	// The last detail of that key; null when there is none.
	const std::string* FindMetadata(RewardMetadataKey key) const;
	void AddMetadata(RewardMetadataKey key, std::string value);

	// Throws InvalidOperationException for anything but an item.
	ItemType ParseAsItemType() const;
	// Missing details read as a common weapon of rank and level 0, and as "Male".
	EquipmentType GetEquipmentType() const;
	Rarity GetRarity() const;
	std::uint8_t GetRank() const;
	std::uint8_t GetLevel() const;
	std::string GetGender() const;
	// A new id on every call while the reward has none.
	std::string GetUniqueId() const;
	EquipmentSet::SetEffect GetSetEffect() const;

	// Critters have no icon here. An amountOverride below 1 counts as none.
	std::optional<AtlasSprite> GetIcon(std::int64_t amountOverride, const EquipmentInfoManager* equipmentInfoManager,
		const CharacterRepository* characterRepository) const;

	// The saved objects that this reward stands for; both throw InvalidOperationException for other types.
	std::shared_ptr<CharacterInstance> ToCharacterInstance(
		ICharacterFactory& characterFactory, RewardSource source) const;
	std::shared_ptr<CharacterEquipmentInstance> ToEquipmentInstance(RewardSource source) const;

	// Draws what equipment and critters still lack. The factory is needed for critters only.
	void DraftMissingData(const Economy& economy, ICharacterFactory* characterFactory, RewardSource source);
	void DraftEquipmentReward(const Economy& economy);
	void DraftCharacterReward(ICharacterFactory& characterFactory, RewardSource source);

	std::shared_ptr<Reward> Clone() const { return std::make_shared<Reward>(*this); }

	void List(Members& m);
};
