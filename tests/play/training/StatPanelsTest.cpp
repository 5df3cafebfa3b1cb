#include "engine/text/Label.h"
#include "engine/ui/Rectangle.h"
#include "game/critters/screens/stats/BaseStatsView.h"
#include "kit/TestPlayer.h"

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
	texts.Find<BaseStatsView>()->UpdateStats(0, Health(120, 30), Health(120, 20), false);
	// Its line may break before the change, but not within.
	EXPECT_EQ(texts.FindInChildren<Label>()->text(),
		"120<color=#1EAFFF>+30\u200B<color=#C12F3D>(\u2060<sprite=0>\u2060"
		"10)</color>");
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
