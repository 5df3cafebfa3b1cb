/*
 * Passes each bar the current and the previewed values of its stat, together with the amount at
 * which that bar is full. The bars decide which stats are shown: a stat in the maps without a bar
 * is ignored. The power score goes straight to its label and has no preview.
 */
#include "game/critters/screens/stats/CharacterBarStatsView.h"

#include "game/critters/screens/stats/StatBarView.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/text/Label.h"

namespace critters {

namespace {

// The value at which a bar is full.
float MaxValueOf(CharacterStat stat) {
	// The limits are fixed, so bar lengths can be compared between critters. With 12,500 HP the
	// share is 0.25 of a full bar; StatBarView clamps anything above the limit, so 60,000 HP looks
	// like 50,000.
	switch (stat) {
	case CharacterStat::HP: return 50'000;
	case CharacterStat::Attack: return 5'000;
	case CharacterStat::Defense: return 6'000;
	case CharacterStat::Speed:
	case CharacterStat::Accuracy: return 250;
	case CharacterStat::Resistance: return 200;
	default: return 100; // the others are percentages
	}
}

} // namespace

void CharacterBarStatsView::List(Members& m) { m("powerScoreText", powerScoreText)("bars", bars); }

void CharacterBarStatsView::UpdateStats(
	std::int32_t powerScore, const CharacterStats& currentStats, const CharacterStats& deltaStats, bool removing) {
	powerScoreText->SetText(ToGroupedString(powerScore));
	for (const auto& bar : bars) {
		const StatsAggregator* current = currentStats.Find(bar->stat);
		const StatsAggregator* delta = deltaStats.Find(bar->stat);
		// Both values are needed to draw a bar. A missing one skips only this bar, and the loop
		// goes on.
		if (current && delta)
			bar->UpdateValue(*current, *delta, MaxValueOf(bar->stat), removing);
		else
			Log::Warning(Format("Stat {0} not found in current or delta stats.", bar->stat));
	}
}

} // namespace critters
