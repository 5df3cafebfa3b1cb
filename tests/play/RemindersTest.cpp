#include "engine/phone/desktop/DesktopNotifications.h"
#include "game/save/SettingsStorage.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"

#include <gmock/gmock.h>

namespace {

std::vector<std::string> ScheduledChannels() {
	std::vector<std::string> channels;
	for (const auto& each : dynamic_cast<DesktopNotifications&>(ILocalNotifications::Current()).scheduled())
		channels.push_back(each.channelId);
	return channels;
}

// The second reminder needs a free product that has been claimed; NotificationsManagerTest has it.
TEST(RemindersTest, QuittingSchedulesThemAndStartingCancelsThem) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		save.Load<SettingsStorage>().notificationsPreference = NotificationPreference::Authorized;
	});
	player.Restart();
	player.Quit();
	EXPECT_THAT(ScheduledChannels(), testing::ElementsAre("afk"));
	player.Start();
	EXPECT_THAT(ScheduledChannels(), testing::IsEmpty());
}

} // namespace
