/*
 * Draws a stat as overlapping bars and writes its value or previewed change beside them.
 * UpdateValue sizes the base bar first, because the other parts take their minimum widths from it.
 * It then sizes the bonus, gain and loss bars according to whether the preview is above, below or
 * equal to the current value, and ShowValue makes the same choice for the text.
 */
#include "game/critters/screens/stats/StatBarView.h"

#include "game/critters/StatsAggregator.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

namespace {

// The minimum widths by which the parts extend beyond the base bar, so that small differences are visible.
constexpr float Overhang = 10;
// Differs from the bonus bar's overhang of 10, so at least 4 of the gain stays visible when both
// are at their minimum.
constexpr float GainBeyondBonusOverhang = 14;
constexpr float BonusLeftByRemovalOverhang = 4;
constexpr float BonusLeftBySwapOverhang = 7;
constexpr float BonusBelowGainOverhang = 3;

} // namespace

void StatBarView::List(Members& m) {
	m("stat", stat)("curve", curve)("barContainer", barContainer)("baseStatsBar", baseStatsBar);
	m("bonusStatsBar", bonusStatsBar)("negativeStatsBar", negativeStatsBar)("positiveStatsBar", positiveStatsBar);
	m("statValue", statValue)("neutralColor", neutralColor)("positiveColor", positiveColor);
	m("negativeColor", negativeColor)("baseValue", baseValue)("percent", percent).Optional("statName", statName);
}

void StatBarView::OnCreated() {
	if (statName) Localizer::ApplyLocalization(statName, ToLocalizationShortNameKey(stat));
}

void StatBarView::UpdateValue(
	const StatsAggregator& stats, const StatsAggregator& delta, float maxValue, bool removing) {
	// Turns an amount into a width. For 1,000 of 5,000 the share is 0.2, and a curve that maps it
	// to 0.2 gives 40 in a container 200 wide. maxValue divides, so it must be above zero.
	const auto setBar = [&](Rectangle& bar, std::int32_t amount, float minimumWidth) {
		const float share = std::clamp(static_cast<float>(amount) / maxValue, 0.0f, 1.0f);
		bar.SetWidth(std::max(minimumWidth, curve.At(share) * barContainer->width()));
	};
	const std::int32_t base = stats.baseValue();
	const std::int32_t value = stats.value();
	const std::int32_t previewed = delta.value();
	setBar(*baseStatsBar, base, 0);
	const float baseWidth = baseStatsBar->width();
	const bool hasBonus = value > base;

	if (previewed > value) {
		// The gain bar spans the whole previewed value and the bonus bar the current one, so what
		// sticks out is the gain. If an item is being removed, the bonus bar shrinks to an
		// overhang of 3 and the gain bar needs only 10.
		setBar(*positiveStatsBar, previewed, baseWidth + (hasBonus && !removing ? GainBeyondBonusOverhang : Overhang));
		setBar(*bonusStatsBar, value, hasBonus ? baseWidth + (removing ? BonusBelowGainOverhang : Overhang) : 0);
	} else if (previewed < value) {
		const float overhang = removing ? BonusLeftByRemovalOverhang : BonusLeftBySwapOverhang;
		// In a loss the roles turn round: the bonus bar shows what will remain and the loss bar
		// the current value. Suppose the base bar is 40 wide and both amounts add less than a
		// unit: in a swap the bars become 47 and 50 wide, which leaves 3 of the loss visible. A
		// preview at or below the base needs no overhang.
		setBar(*bonusStatsBar, previewed, previewed > base ? baseWidth + overhang : 0);
		setBar(*negativeStatsBar, value, baseWidth + Overhang);
	} else {
		setBar(*bonusStatsBar, value, hasBonus ? baseWidth + Overhang : 0);
	}
	// At most one of the two is active. The inactive one still has the width of an earlier update,
	// so it must be hidden.
	positiveStatsBar->object().SetActive(previewed > value);
	negativeStatsBar->object().SetActive(previewed < value);
	ShowValue(value, previewed);
}

void StatBarView::ShowValue(std::int32_t value, std::int32_t previewed) {
	const auto show = [this](const char* sign, std::int32_t number, const Color& color) {
		statValue->SetText(sign + ToGroupedString(number) + (percent ? "%" : ""));
		statValue->SetTint(color);
	};
	if (previewed > value) return show("+", previewed - value, positiveColor);
	if (previewed < value) return show("-", value - previewed, negativeColor);
	// This baseValue is the view's own offset, not the critter's base stat. The differences above
	// leave it out, since it would cancel: from 120 to 150 is +30 with any offset.
	show("", baseValue + value, neutralColor);
}

} // namespace critters
