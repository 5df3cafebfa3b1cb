#include "engine/phone/desktop/DesktopNotifications.h"
#include "kit/TestPlayer.h"

#include <gmock/gmock.h>

namespace {

std::vector<std::string> ScheduledChannels() {
	std::vector<std::string> channels;
	for (const auto& each : dynamic_cast<DesktopNotifications&>(ILocalNotifications::Current()).scheduled())
		channels.push_back(each.channelId);
	return channels;
}

TEST(RemindersTest, QuittingSchedulesThemAndStartingCancelsThem) {
	TestPlayer player(PreparedSave::MiddleGame);
	player.Restart();
	player.Quit();
	EXPECT_THAT(ScheduledChannels(), testing::UnorderedElementsAre("afk", "charm"));
	player.Start();
	EXPECT_THAT(ScheduledChannels(), testing::IsEmpty());
}

} // namespace
