/*
 * Builds the text of one stat from up to three parts in a single rich-text label. The current
 * aggregator supplies the base value and the bonus, and the previewed one is compared with the
 * current total, not with the base.
 */
#include "game/critters/screens/stats/CharacterStatCell.h"

#include "game/critters/StatsAggregator.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// A zero-width space lets a long text wrap before the bracket; word joiners keep the arrow with its number.
constexpr const char* Gain = "\u200B<color=#1E8F14>(\u2060<sprite=1>\u2060{0})";
constexpr const char* Loss = "\u200B<color=#C12F3D>(\u2060<sprite=0>\u2060{0})";

} // namespace

void CharacterStatCell::List(Members& m) { m("stat", stat_)("statValue", statValue).Optional("statName", statName); }

void CharacterStatCell::SetName(const std::string& nameKey) {
	if (statName) Localizer::ApplyLocalization(statName, nameKey);
}

void CharacterStatCell::Set(const StatsAggregator& stats, const StatsAggregator& deltaStats) {
	// With base 100, current value 130 and previewed value 120, the bonus is 30 and the change is
	// -10. The label then reads 100, +30 and a bracketed 10 in the loss colour.
	const std::int32_t bonus = stats.value() - stats.baseValue();
	const std::int32_t change = deltaStats.value() - stats.value();
	std::string text = ToCurrencyString(stats.baseValue());
	if (bonus > 0) text += "<color=#1EAFFF>+" + ToCurrencyString(bonus);
	// The arrow and the colour already tell the direction, so the number goes in without its sign.
	// An unchanged value gets no bracket.
	if (change != 0) text += Format(change > 0 ? Gain : Loss, ToCurrencyString(std::abs(change)));
	statValue->SetText(text + "</color>" + AdditionalPresentationText(stat_));
}

} // namespace critters
