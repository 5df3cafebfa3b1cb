#include "game/equipment/EquipmentBalanceManager.h"

#include "game/critters/ICharacterInstance.h"
#include "game/equipment/CharacterItemBalanceRepository.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

namespace {

std::int32_t ValueAt(const Array<std::int32_t>& values, std::uint8_t level) {
	if (level >= values.size()) throw ArgumentException(Format("There is no value for level {0} of equipment", level));
	return values[level];
}

} // namespace

EquipmentBalanceManager::EquipmentBalanceManager(CharacterItemBalanceRepository& repository) : repository(repository) {
	repository.Prepare();
}

EquipmentBalanceManager::EffectValues EquipmentBalanceManager::GetItemEffectValues(
	const ICharacterEquipmentInstance& item) const {
	using enum CharacterItemEffect;
	EffectValues values{};
	if (item.mainEffect() != Undefined) values.at(static_cast<std::size_t>(item.mainEffect())) = GetMainStatValue(item);
	for (const ICharacterItemEffectInstance* secondary : item.secondaryEffects()) {
		if (!secondary->unlocked() || secondary->effect() == Undefined) continue;
		values.at(static_cast<std::size_t>(secondary->effect())) += GetSecondaryStatValue(*secondary, item.rank());
	}
	return values;
}

std::int32_t EquipmentBalanceManager::GetMainStatValue(const ICharacterEquipmentInstance& item) const {
	return ValueAt(
		repository.characterItemBalanceMap.At({item.mainEffect(), item.rank()})->mainStatValues, item.level());
}

std::int32_t EquipmentBalanceManager::GetSecondaryStatValue(
	const ICharacterItemEffectInstance& effect, std::int32_t itemRank) const {
	return ValueAt(
		repository.characterItemBalanceMap.At({effect.effect(), itemRank})->subStatValues, effect.effectLevel());
}

} // namespace critters
