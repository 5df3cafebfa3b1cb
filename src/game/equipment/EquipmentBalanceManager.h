#pragma once

#include "game/equipment/CharacterItemEffect.h"
#include "velmora/base/Owned.h"

#include <array>

namespace critters {

class ICharacterEquipmentInstance;
class ICharacterItemEffectInstance;
struct CharacterItemBalanceRepository;

// Calculates the values of equipment effects. Throws ArgumentException for an effect, rank or level that has no data.
class EquipmentBalanceManager final : public Owned {
public:
	explicit EquipmentBalanceManager(CharacterItemBalanceRepository& repository);

	// The sum of the item's unlocked effects, indexed by effect.
	using EffectValues =
		std::array<std::int32_t, static_cast<std::size_t>(CharacterItemEffect::LifeStealPercentage) + 1>;
	EffectValues GetItemEffectValues(const ICharacterEquipmentInstance& item) const;
	std::int32_t GetItemEffectValue(CharacterItemEffect effect, const ICharacterEquipmentInstance& item) const {
		return GetItemEffectValues(item).at(static_cast<std::size_t>(effect));
	}
	std::int32_t GetMainStatValue(const ICharacterEquipmentInstance& item) const;
	std::int32_t GetSecondaryStatValue(const ICharacterItemEffectInstance& effect, std::int32_t itemRank) const;

private:
	const CharacterItemBalanceRepository& repository;
};

} // namespace critters
