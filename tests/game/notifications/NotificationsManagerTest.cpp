#include "game/notifications/NotificationsManager.h"

#include "game/config/RemoteConfig.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/player/PlayerCache.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/requests/BackendFixture.h"
#include "game/settings/OfflineSettingsClient.h"
#include "game/settings/SettingsService.h"
#include "kit/BareNotificationCenter.h"
#include "kit/TestServiceContext.h"
#include "velmora/engine/phone/desktop/DesktopNotifications.h"

namespace {

struct FakeStore : IFreeOffers {
	std::optional<DateTime> next;
	std::optional<DateTime> GetNextAvailableFreeProduct() override { return next; }
};

class NotificationsManagerTest : public BackendFixture {
protected:
	NotificationsManagerTest() {
		client->Initialize({}).Forget();
		engine.Step(0);
		client->SetNotificationsPreference(NotificationPreference::Authorized);
		player->SetHighestAchievedStage({0, 0, 5});
		store->next = DateTime::UtcNow().AddHours(1);
	}
	~NotificationsManagerTest() override {
		manager->Dispose();
		settings->Dispose();
	}

	void Start() {
		manager->Start();
		for (int frame = 0; frame < 3; ++frame) engine.Step(0.1);
	}
	// The channels of what waits while the app is paused.
	std::string Pause() {
		AppStateChangedEvent::Trigger(ApplicationState::Paused);
		std::string channels;
		for (const auto& each : device->scheduled()) channels += each.channelId + " ";
		AppStateChangedEvent::Trigger(ApplicationState::Focused);
		EXPECT_TRUE(device->scheduled().empty());
		return channels;
	}

	std::shared_ptr<DesktopNotifications> device = Make<DesktopNotifications>(
		velmora::Files::Join(folder.path(), "notifications.json"));
	Replaced<ILocalNotifications> replaced{device};
	std::shared_ptr<NotificationCenter> center = BareNotificationCenter();
	std::shared_ptr<OfflineSettingsClient> client = Make<OfflineSettingsClient>(*service);
	TestServiceContext context;
	RemoteConfig& config = context.config();
	std::shared_ptr<SettingsService> settings = Make<SettingsService>(context, *client, nullptr, center);
	std::shared_ptr<PlayerCache> player = Make<PlayerCache>();
	std::shared_ptr<FakeStore> store = std::make_shared<FakeStore>();
	std::shared_ptr<NotificationsManager> manager = Make<NotificationsManager>(
		config, center, *player, std::vector<std::shared_ptr<IFreeOffers>>{store}, *settings);
};

} // namespace

TEST_F(NotificationsManagerTest, CallsThePlayerBackWhileTheGameIsAway) {
	Start();
	EXPECT_EQ(Pause(), "afk charm ");
	store->next.reset();
	EXPECT_EQ(Pause(), "afk ");
	store->next = DateTime::UtcNow();
	config.featureFlags().charmNotificationEnabled = false;
	EXPECT_EQ(Pause(), "afk ");
}

TEST_F(NotificationsManagerTest, LeavesInPeaceWhoDoesNotWantIt) {
	Start();
	player->SetHighestAchievedStage({0, 0, 4});
	EXPECT_EQ(Pause(), "");
	player->SetHighestAchievedStage({1, 0, 0});
	client->SetNotificationsPreference(NotificationPreference::Denied);
	EXPECT_EQ(Pause(), "");
	client->SetNotificationsPreference(NotificationPreference::Authorized);
	device->isPermitted = false;
	EXPECT_EQ(Pause(), "");
	device->isPermitted = true;
	EXPECT_NE(Pause(), "");
}

TEST_F(NotificationsManagerTest, AsksOnceForPermission) {
	device->isPermitted = false;
	device->answer = NotificationPermission::Denied;
	LocalPersistenceDevice::SetNotificationsDenied(false);
	Start();
	EXPECT_TRUE(LocalPersistenceDevice::notificationsDenied());
}
