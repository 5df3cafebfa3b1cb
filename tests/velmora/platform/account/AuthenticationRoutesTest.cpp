#include "velmora/platform/account/AuthenticationRoutes.h"

#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <gtest/gtest.h>

TEST(AuthenticationRoutes, LeadNowhereWhenTokensWouldTravelInTheClear) {
	const RecordingLog log;
	const auto routeAt = [](const char* address) {
		JsonValue sections;
		sections["Authentication"]["Address"] = address;
		// Lives for this one call, so each address is tried with settings of its own.
		const Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(sections)};
		return AuthenticationRoutes::AuthenticateAccount();
	};
	EXPECT_EQ(routeAt("https://accounts.test"), "https://accounts.test/accounts:authenticate");
	EXPECT_EQ(routeAt("http://accounts.test"), routeAt(""));
	EXPECT_TRUE(log.Has(LogKind::Error, "https://"));
}
