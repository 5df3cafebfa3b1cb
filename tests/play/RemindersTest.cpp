#include "kit/TestClock.h"
#include "play/store/StoreVisit.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/desktop/AnalyticsFile.h"
#include "velmora/engine/phone/desktop/DesktopNotifications.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> ScheduledChannels() {
	std::vector<std::string> channels;
	for (const auto& each : dynamic_cast<DesktopNotifications&>(ILocalNotifications::Current()).scheduled())
		channels.push_back(each.channelId);
	return channels;
}

// One parameter of each such event that this device has ever sent.
std::vector<std::string> Reported(const std::string& event, const std::string& parameter) {
	IAnalyticsSender::Current().UploadNow();
	std::vector<std::string> values;
	for (const std::string& line : Split(Files::ReadAllText(AnalyticsFile::path()), "\n")) {
		if (!line.contains("\"notifications:" + event + "\"")) continue;
		const JsonValue sent = JsonValue::Parse(line);
		values.push_back(sent["parameters"][parameter].AsText());
	}
	return values;
}

// The second reminder is for the next free product, so one has to be used up first.
void ClaimDailyGems(TestPlayer& player) {
	player.Tap("MenuTabView/Shop");
	player.Tap("StoreV2TabView/Currencies");
	StoreVisit::ScrollAndTap(player, "CurrenciesPage", "CurrenciesPage/gem_daily/Press");
	player.WaitFor("PurchaseSuccessPopupView");
}

TEST(RemindersTest, QuittingSchedulesBothAndEachIsCancelledOrReportedOnce) {
	TestPlayer player(PreparedSave::MiddleGame); // who has never opened the settings
	ClaimDailyGems(player);
	player.Quit();
	EXPECT_THAT(ScheduledChannels(), ElementsAre("afk", "charm"));

	// Back after the first and before the second.
	player.clock().Pass(TimeSpan::FromHours(5).totalSeconds());
	player.Start();
	EXPECT_THAT(ScheduledChannels(), IsEmpty());
	EXPECT_THAT(Reported("NotificationDelivered", "channel"), ElementsAre("afk"));
	EXPECT_THAT(Reported("BulkNotificationCanceled", "unique_ids"), ElementsAre("2"));

	// Back after both, and a restart within the process repeats nothing.
	player.Reopen(TimeSpan::FromHours(20));
	player.Restart();
	EXPECT_THAT(ScheduledChannels(), IsEmpty());
	EXPECT_THAT(Reported("NotificationDelivered", "channel"), ElementsAre("afk", "afk", "charm"));
	EXPECT_THAT(Reported("BulkNotificationCanceled", "unique_ids"), ElementsAre("2"));
}

} // namespace
