#include "velmora/platform/core/DateExtensions.h"

#include <gtest/gtest.h>

TEST(DateExtensionsTest, WriteMomentsInUtc) {
	const DateTime utc = DateTime(2025, 3, 4, 5, 6, 7, DateTimeKind::Utc) + TimeSpan::FromMilliseconds(999);
	EXPECT_EQ(ToISO8601String(utc), "2025-03-04T05:06:07Z");
	EXPECT_EQ(ToISO8601String(utc.ToLocal()), "2025-03-04T05:06:07Z");
	EXPECT_EQ(ToTimestamp(DateTime::FromUnixSeconds(1).ToLocal()), 1000);
}
