#include "game/critters/BaseCharacterStatsProvider.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/StatsMultiplierHandler.h"

namespace critters {

BaseCharacterStatsProvider::BaseCharacterStatsProvider(
	std::shared_ptr<const CharacterInformation> information, std::uint8_t level, std::uint8_t rank)
	: information(std::move(information)), level(level), rank(rank) {
	using enum CharacterStat;
	const CharacterInformation& species = *this->information;
	cachedStats = {{HP, species.hp}, {Attack, species.attack}, {Defense, species.defense}, {Speed, species.speed},
		{Accuracy, species.accuracy}, {Resistance, species.resistance}, {CriticalChance, species.criticalChance},
		{CriticalDamage, species.criticalDamage}, {LifeSteal, species.lifeSteal},
		{CounterAttack, species.counterAttack}, {Heal, species.healBonus}, {Destruction, species.destruction},
		{Berserk, species.fury}};
}

std::shared_ptr<BaseCharacterStatsProvider> BaseCharacterStatsProvider::Create(
	std::shared_ptr<const CharacterInformation> information, const StatsMultiplierHandler& handler, std::uint8_t level,
	std::uint8_t rank) {
	auto provider = std::make_shared<BaseCharacterStatsProvider>(std::move(information), level, rank);
	provider->CalculateBaseStatsWithHandler(handler);
	return provider;
}

void BaseCharacterStatsProvider::CalculateBaseStatsWithHandler(const StatsMultiplierHandler& handler) {
	for (const EnumInfo::Value& each : EnumInfoOf<CharacterStat>().values()) {
		const auto stat = static_cast<CharacterStat>(each.value);
		cachedStats.Set(stat, handler.GetValueFor(stat, *information, rank, level));
	}
}

float BaseCharacterStatsProvider::GetBattleStat(CharacterStat stat) const {
	return static_cast<float>(cachedStats.ValueOr(stat, 0));
}

Traits BaseCharacterStatsProvider::traits() const { return information->traits; }

} // namespace critters
