/*
 * Checks that PickServerId names a Sunday as year, month and day, chosen by the date and the
 * player's difficulty and area.
 */
#include "game/account/ServerCohortHelpers.h"

#include "game/rules/AppDateTime.h"

#include <gtest/gtest.h>

TEST(ServerCohortHelpers, NamesTheSundayOfThePlayersGroup) {
	struct Case {
		int day; // of June 2025; the 1st is a Sunday
		std::int32_t difficulty, area;
		const char* id;
	};
	// June 4 belongs to Sunday the 1st. Area 5 goes back one week to May 25, area 10 four weeks to
	// May 4.
	const Case cases[] = {{4, 0, 1, "20250601"}, {8, 0, 2, "20250608"}, {7, 0, 0, "20250601"}, {4, 0, 5, "20250525"},
		{4, 0, 6, "20250518"}, {4, 0, 9, "20250511"}, {4, 0, 10, "20250504"}, {4, 0, 3, "20250504"},
		{4, 1, 0, "20250119"}, {4, 2, 5, "20250112"}, {4, 3, 0, "20250105"}, {4, 4, 0, "20241229"}};
	for (const Case& each : cases) {
		AppDateTime::SetSource([&] { return DateTime(2025, 6, each.day, 23, 0, 0, DateTimeKind::Utc); });
		EXPECT_EQ(ServerCohortHelpers::PickServerId({each.difficulty, each.area, 3}), each.id) << each.area;
	}
	// The source refers to `cases`, so it is removed before they are gone.
	AppDateTime::SetSource({});
}
