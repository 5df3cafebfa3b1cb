#include "game/critters/screens/stats/BaseStatsView.h"
#include "kit/TestPlayer.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

#include <gtest/gtest.h>

namespace {

CharacterStats Health(std::int32_t base, float bonus) {
	CharacterStats stats;
	Prepare(stats);
	stats[CharacterStat::HP].UpdateCharacter(base);
	stats[CharacterStat::HP].AddFlatModifier("hat", bonus);
	return stats;
}

TEST(StatPanels, TextsAndBarsShowBonusGainAndLoss) {
	TestPlayer player(PreparedSave::New);
	Object& texts = player.Show("CharacterStatsView");
	const auto textOf = [&](const CharacterStats& stats, const CharacterStats& previewed) {
		texts.Find<BaseStatsView>()->UpdateStats(0, stats, previewed, false);
		// Invisible characters say where the text may wrap.
		return Replace(Replace(texts.FindInChildren<Label>()->text(), "\u200B", ""), "\u2060", "");
	};
	EXPECT_EQ(textOf(Health(120, 30), Health(120, 20)), "120<color=#1EAFFF>+30<color=#C12F3D>(<sprite=0>10)</color>");
	EXPECT_EQ(textOf(Health(132'934, 90'580), Health(132'934, 94'192)),
		"132.9K<color=#1EAFFF>+90.5K<color=#1E8F14>(<sprite=1>3612)</color>");
	texts.Destroy();

	Object& bars = player.Show("CharacterBarStatsView");
	player.Step();
	const auto width = [&](const char* part) { return bars.FindNamed(part)->Find<Rectangle>()->width(); };
	const struct {
		float previewedBonus;
		const char* value;
		const char* longestPart;
	} cases[]{{2, "122", "Bonus"}, {3, "+1", "Gain"}, {1, "-1", "Loss"}};
	for (const auto& [previewedBonus, value, longestPart] : cases) {
		bars.Find<BaseStatsView>()->UpdateStats(0, Health(120, 2), Health(120, previewedBonus), false);
		EXPECT_EQ(player.TextOf("CharacterBarStatsView/Health/Value"), value);
		// However small the difference, it can be seen.
		EXPECT_GE(width(longestPart), width("Base") + 9.9f) << value;
	}
	bars.Find<BaseStatsView>()->UpdateStats(0, Health(900'000, 0), Health(900'000, 0), false);
	EXPECT_FLOAT_EQ(width("Base"), width("Bars"));
	// A critical hit does its whole damage and this much more.
	EXPECT_EQ(player.TextOf("CharacterBarStatsView/CriticalDamage/Value"), "100%");
}

} // namespace
