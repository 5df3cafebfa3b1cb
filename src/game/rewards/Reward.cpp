#include "game/rewards/Reward.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/ICharacterFactory.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/tables/ExactName.h"
#include "velmora/base/Exception.h"
#include "velmora/base/Guid.h"
#include "velmora/base/collections/OrderedSlots.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

#include <ranges>

namespace critters {

namespace {

template<class E>
E ParseName(const std::string* name, E missing) {
	return name ? Parse<E>(*name) : missing;
}

std::uint8_t ParseByte(const std::string* number) {
	const std::int32_t value = number ? Parse<std::int32_t>(*number) : 0;
	if (value < 0 || value > UINT8_MAX) throw OverflowException(*number + " is no rank or level");
	return static_cast<std::uint8_t>(value);
}

} // namespace

RewardMetadataKey SkillKey(std::size_t slot) {
	return static_cast<RewardMetadataKey>(
		static_cast<std::int32_t>(RewardMetadataKey::Skill0Id) + static_cast<std::int32_t>(slot));
}

RewardMetadataKey SecondaryEffectKey(std::size_t slot) {
	return static_cast<RewardMetadataKey>(
		static_cast<std::int32_t>(RewardMetadataKey::SecondaryEffect0) + static_cast<std::int32_t>(slot));
}

std::uint64_t RewardMetadata::ToHashCode() const {
	const auto number = static_cast<std::uint64_t>(key) << 32 | static_cast<std::uint32_t>(index);
	return std::uint64_t{MixKey(number)} << 32 | MixKey(value);
}

void RewardMetadata::List(Members& m) { m("Key", key)("Value", value)("Index", index); }

Reward::Reward(ItemType item, std::int64_t amount) : Reward(RewardType::Item, NameOf(item), amount) {}

const std::string* Reward::FindMetadata(RewardMetadataKey key) const {
	for (const RewardMetadata& entry : metadata | std::views::reverse) {
		if (entry.key == key) return &entry.value;
	}
	return nullptr;
}

void Reward::AddMetadata(RewardMetadataKey key, std::string value) { metadata.push_back({key, std::move(value)}); }

ItemType Reward::ParseAsItemType() const {
	if (rewardType != RewardType::Item) throw InvalidOperationException("Reward is not an item");
	const std::optional<ItemType> type = FromExactName<ItemType>(rewardId);
	if (!type) throw ArgumentException("There is no item " + rewardId);
	return *type;
}

EquipmentType Reward::GetEquipmentType() const {
	return ParseName(FindMetadata(RewardMetadataKey::EquipmentSlot), EquipmentType::Weapon);
}

Rarity Reward::GetRarity() const { return ParseName(FindMetadata(RewardMetadataKey::Rarity), Rarity::Common); }
std::uint8_t Reward::GetRank() const { return ParseByte(FindMetadata(RewardMetadataKey::Rank)); }
std::uint8_t Reward::GetLevel() const { return ParseByte(FindMetadata(RewardMetadataKey::Level)); }

std::string Reward::GetGender() const {
	const std::string* gender = FindMetadata(RewardMetadataKey::Gender);
	return gender ? *gender : "Male";
}

std::string Reward::GetUniqueId() const {
	const std::string* id = FindMetadata(RewardMetadataKey::UniqueId);
	return id ? *id : Guid::New().ToText();
}

EquipmentSet::SetEffect Reward::GetSetEffect() const {
	EquipmentSet::SetEffect effect{};
	TryParse(rewardId, effect);
	return effect;
}

std::optional<AtlasSprite> Reward::GetIcon(std::int64_t amountOverride,
	const EquipmentInfoManager* equipmentInfoManager, const CharacterRepository* characterRepository) const {
	if (customIcon && !customIcon->sprite.empty()) return customIcon;
	switch (rewardType) {
	case RewardType::Item:
		return critters::GetIcon(ParseAsItemType(), amountOverride >= 1 ? amountOverride : rewardAmount);
	case RewardType::Equipment:
		if (!equipmentInfoManager) {
			AppLogger::Error("Equipment Manager is null");
			return std::nullopt;
		}
		return equipmentInfoManager->GetEquipmentIconAddress(GetEquipmentType(), GetSetEffect());
	case RewardType::Character:
		if (!characterRepository) AppLogger::Warn("Character Repository is null");
		return std::nullopt;
	default: throw ArgumentException("rewardType: " + NameOf(rewardType) + " has no icon");
	}
}

std::shared_ptr<CharacterInstance> Reward::ToCharacterInstance(
	ICharacterFactory& characterFactory, RewardSource source) const {
	if (rewardType != RewardType::Character) throw InvalidOperationException("Reward is not a character");
	const std::string* uniqueId = FindMetadata(RewardMetadataKey::UniqueId);
	if (!uniqueId) return characterFactory.InstantiateCharacter(rewardId, source, nullptr, nullptr);
	std::vector<std::string> skills;
	for (std::size_t slot = 0; slot < RewardSkillSlots; ++slot) {
		const std::string* skill = FindMetadata(SkillKey(slot));
		skills.push_back(skill ? *skill : "");
	}
	return characterFactory.InstantiateCharacterWithSkillsSet(
		rewardId, source, skills, *uniqueId, Parse<Gender>(GetGender()));
}

std::shared_ptr<CharacterEquipmentInstance> Reward::ToEquipmentInstance(RewardSource source) const {
	if (rewardType != RewardType::Equipment) throw InvalidOperationException("Reward is not an equipment");
	auto equipment = std::make_shared<CharacterEquipmentInstance>(
		Parse<EquipmentSet::SetEffect>(rewardId), GetRank(), GetRarity(), GetEquipmentType(), source);
	equipment->SetUniqueId(GetUniqueId());
	equipment->SetLevel(GetLevel());
	equipment->SetMainEffect(ParseName(FindMetadata(RewardMetadataKey::MainEffect), equipment->mainEffect()));
	for (std::size_t slot = 0; slot < RewardSecondaryEffects; ++slot) {
		if (const std::string* effect = FindMetadata(SecondaryEffectKey(slot))) {
			equipment->SetSecondaryEffect(slot, Parse<CharacterItemEffect>(*effect));
		}
	}
	return equipment;
}

void Reward::DraftMissingData(const Economy& economy, ICharacterFactory* characterFactory, RewardSource source) {
	if (rewardType == RewardType::Character && characterFactory) {
		DraftCharacterReward(*characterFactory, source);
	} else if (rewardType == RewardType::Equipment) {
		DraftEquipmentReward(economy);
	}
}

void Reward::DraftEquipmentReward(const Economy& economy) {
	const auto draft = [this](RewardMetadataKey key, auto draw) {
		if (!FindMetadata(key)) AddMetadata(key, ToText(draw()));
	};
	draft(RewardMetadataKey::Rank, [&] { return economy.GenerateShopItemRank(); });
	draft(RewardMetadataKey::Rarity, [&] { return economy.GenerateShopItemRarity(); });
	draft(RewardMetadataKey::UniqueId, [] { return Guid::New(); });
	draft(RewardMetadataKey::EquipmentSlot, [&] { return economy.GenerateShopRandomEquipmentType(); });

	const EquipmentType slotType = GetEquipmentType();
	draft(RewardMetadataKey::MainEffect, [&] { return EquipmentFactory::GetRandomMainEffect(slotType); });
	OrderedSet<CharacterItemEffect> chosen{Parse<CharacterItemEffect>(*FindMetadata(RewardMetadataKey::MainEffect))};
	for (std::size_t slot = 0; slot < RewardSecondaryEffects; ++slot) {
		const RewardMetadataKey key = SecondaryEffectKey(slot);
		draft(key, [&] { return EquipmentFactory::GetRandomSecondaryEffect(slotType, chosen); });
		chosen.Add(Parse<CharacterItemEffect>(*FindMetadata(key)));
	}
	if (GetSetEffect() == EquipmentSet::SetEffect::Undefined) {
		const auto effects = static_cast<std::int32_t>(EnumInfoOf<EquipmentSet::SetEffect>().values().size());
		rewardId = ToText(Random::Range(1, effects));
	}
}

void Reward::DraftCharacterReward(ICharacterFactory& characterFactory, RewardSource source) {
	if (!FindMetadata(RewardMetadataKey::UniqueId)) {
		*this = *RewardPackBuilder::BuildCharacterReward(
			*characterFactory.InstantiateCharacter(rewardId, source, nullptr, nullptr));
	}
}

void Reward::List(Members& m) {
	m("RewardType", rewardType)("RewardId", rewardId)("RewardAmount", rewardAmount);
	m("Metadata", metadata).OmitEmpty()("CustomIcon", customIcon).OmitEmpty();
}

} // namespace critters
