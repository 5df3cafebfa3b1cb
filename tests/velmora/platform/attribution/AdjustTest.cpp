#include "kit/OnlineFixture.h"
#include "velmora/platform/attribution/IAdjust.h"

using AdjustTest = OnlineFixture;

TEST_F(AdjustTest, NeedsAnalyticsAndAnswersEveryCallWithAWarning) {
	EXPECT_FALSE(Build(Builder().WithAdjust("token"))->adjust);

	const auto adjust = Build(Builder().WithAnalytics().WithAdjust("token"))->adjust;
	ASSERT_TRUE(adjust);
	adjust->LogEvent("event");
	adjust->LogEvent(AdjustEvent{"token"});
	adjust->AppWillOpen("velmora://shop");
	EXPECT_EQ(log.Count(LogKind::Warning, "migrate to the Singular service"), 3);
}
