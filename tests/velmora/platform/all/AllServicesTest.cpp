#include "kit/OnlineFixture.h"
#include "services/LocalGameServer.h"
#include "velmora/base/events/BoundHandlers.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/phone/AnalyticsSender.h"
#include "velmora/engine/phone/Attribution.h"
#include "velmora/engine/phone/LocalNotifications.h"
#include "velmora/engine/phone/PushToken.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/tasks/TaskRun.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/attribution/AdjustOptions.h"
#include "velmora/platform/audiences/AudienceOptions.h"
#include "velmora/platform/chat/IChatManagementClient.h"
#include "velmora/platform/clans/IClansCenter.h"
#include "velmora/platform/configuration/ConfigurationOptions.h"
#include "velmora/platform/connection/IMetagameConnection.h"
#include "velmora/platform/connection/MetagameConnectionOptions.h"
#include "velmora/platform/core/options/PlatformAccountManagerOptions.h"
#include "velmora/platform/core/options/TrackingTransparencyOptions.h"
#include "velmora/platform/experiments/ABTestOptions.h"
#include "velmora/platform/friends/IFriendsService.h"
#include "velmora/platform/journeys/PlayerJourneyOptions.h"
#include "velmora/platform/korvane/transport/IGameServerLibrary.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"
#include "velmora/platform/notifications/NotificationCenterOptions.h"
#include "velmora/platform/popups/PopupOffersOptions.h"
#include "velmora/platform/remoteconfig/RemoteConfigOptions.h"
#include "velmora/platform/store/IStore.h"
#include "velmora/platform/time/SafeDateTime.h"
#include "velmora/platform/wallet/IWallet.h"

#include <filesystem>

namespace {

using Census = std::map<std::string, std::int64_t>;

class AllServicesTest : public OnlineFixture {
protected:
	AllServicesTest() { Catalogue::Open({"build/content"}); }

	// Hosts name the options that they change. With -Wextra, that compiles only if all others have an initializer.
	VelmoraPlatformBuilder WithEverything() const {
		TelemetryOptions telemetry;
		telemetry.SetSamplingRate(1);
		telemetry.gameMetrics.enabled = true;
		return Builder()
			.WithAccountManagerOptions({{.facebookOptions = FacebookOptions{.loginPermissions = {}},
				.gameCenterOptions = GameCenterOptions{.enableAutoAssociation = false},
				.googlePlayGamesOptions = GooglePlayGamesOptions{.enableAutoAssociation = false}}})
			.WithAnalytics()
			.WithLiveOps({.gameId = 1})
			.WithABTest({.customLogger = {}})
			.WithAdjust("token", {.preInstallTrackers = {{.tracker = "shop"}}})
			.WithAudience({})
			.WithChat()
			.WithChatManagement({})
			.WithClans({})
			.WithConfiguration({.disableFetchOnInit = false})
			.WithCrossPromo()
			.WithDeepLink()
			.WithFriends({})
			.WithLeaderboards()
			.WithMailbox()
			.WithMetagameConnection("127.0.0.1", server.port(), "test", {.connectionTimeoutInSeconds = 4})
			.WithNotificationCenter(NotificationCenterOptions({}, /*usePushNotifications=*/true, {{.id = "news"}}))
			.WithPlayerJourney({.popupRetryTimeoutInSeconds = 15})
			.WithPlaytest()
			.WithPopupOffers({})
			.WithRemoteConfig({.debugConfigs = {}})
			.WithSingular()
			.WithStore({})
			.WithTelemetry(telemetry)
			.WithTrackingTransparencyOptions({.askOnInit = true})
			.WithUserReport()
			.WithWallet({});
	}

	// Disposes the platform while the services' first requests are under way, or once it is connected.
	void RunPlatform(int frames, bool connects) {
		SignIn(WithEverything());
		ASSERT_TRUE(platform->playerJourney && platform->popups && platform->friends && platform->store);
		Task<Result<>> connecting = platform->metagameConnection->Connect();
		if (connects) ASSERT_TRUE(Await(std::move(connecting)).IsSuccessful());
		for (int frame = 0; frame < frames; ++frame) engine.Step(FrameLength);
		std::exchange(platform, nullptr)->Dispose();
	}

	// What starts with its first use and then serves every platform of the process: the device's services, the two
	// network threads and the trusted clock.
	void StartProcessWideServices() {
		IAnalyticsSender::Current().Start({});
		IAttribution::Current();
		ILocalNotifications::Current();
		IPushToken::Current();
		IGameServerLibrary::Current();
		SafeDateTime::Instance();
		Await(GetHttp(services.url()));
		WaitFor([] { return TaskRun::liveTasks() == 0; });
	}

	// The workers are the engine's, and come and go with the work.
	Census CountLiving() {
		engine.Step(FrameLength);
		WorkerPool::Stop();
		const std::filesystem::directory_iterator threads("/proc/self/task");
		return {{"objects", Owned::liveCount()}, {"handlers", BoundHandlerCount()}, {"tasks", TaskRun::liveTasks()},
			{"frame systems", Loop::Current().systemCount()},
			{"scene components", engine.world.FindAll<Component>().size()},
			{"threads", std::distance(begin(threads), end(threads))}};
	}

	LocalGameServer server{services};
};

} // namespace

TEST_F(AllServicesTest, TenBuildsAndDisposalsLeaveNothingBehind) {
	StartProcessWideServices();
	Census before = CountLiving();
	++before["threads"]; // the game-server library gains its resolver thread with the first connection
	for (int run = 0; run < 10; ++run) RunPlatform(run, /*connects=*/run % 2 == 1);

	// The stand-in's threads end with their connections, and the backoff of a dropped request runs out.
	const auto isBack = [&] {
		return std::ranges::all_of(
			CountLiving(), [&](const auto& each) { return each.second <= before.at(each.first); });
	};
	EXPECT_NO_THROW(WaitFor(isBack)) << testing::PrintToString(before) << testing::PrintToString(CountLiving());
}
