/*
 * Checks the short forms of currency amounts and their dependence on the player's region.
 */
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"

#include <gtest/gtest.h>

TEST(AmountText, IsCutNotRounded) {
	// 10050 is 10.05K, which is cut to 10.0 and written without the zero.
	const std::pair<std::int64_t, const char*> cases[] = {{9999, "9999"}, {10000, "10K"}, {12345, "12.3K"},
		{10050, "10K"}, {999999, "999.9K"}, {1000000, "1M"}, {1200000, "1.2M"}, {1234567, "1.23M"},
		{1234567890, "1234.56M"}, {-50000, "-50000"}};
	for (const auto& [value, text] : cases) {
		EXPECT_EQ(ToCurrencyString(value), text);
	}
	EXPECT_EQ(ToKCurrencyString(1'250'000), "1250K");
	EXPECT_EQ(ToKCurrencyString(-1250), "-1.3K");
	EXPECT_EQ(ToMCurrencyString(12'345), "0.01M");
	SetPlayerRegion("pt-BR");
	EXPECT_EQ(ToCurrencyString(12345), "12,3K");
	// The region applies beyond this test, so later ones need en-US again.
	SetPlayerRegion("en-US");
}
