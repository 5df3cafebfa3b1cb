#include "game/critters/screens/stats/CharacterStatCell.h"

#include "base/text/Format.h"
#include "engine/text/Label.h"
#include "game/critters/StatsAggregator.h"
#include "platform/localization/Localizer.h"

namespace critters {

void CharacterStatCell::List(Members& m) { m("stat", stat_)("statValue", statValue).Optional("statName", statName); }

void CharacterStatCell::SetName(const std::string& nameKey) {
	if (statName) Localizer::ApplyLocalization(statName, nameKey);
}

void CharacterStatCell::Set(const StatsAggregator& stats, const StatsAggregator& deltaStats) {
	const std::int32_t bonus = stats.value() - stats.baseValue();
	const std::int32_t change = deltaStats.value() - stats.value();
	std::string text = std::to_string(stats.baseValue());
	if (bonus > 0) text += Format("<color=#1EAFFF>+{0}", bonus);
	if (change > 0) text += Format("<color=#1E8F14>(<sprite=1>{0})", change);
	if (change < 0) text += Format("<color=#C12F3D>(<sprite=0>{0})", -change);
	statValue->SetText(text + "</color>" + AdditionalPresentationText(stat_));
}

} // namespace critters
