/*
 * Builds a platform with a long list of services switched on, disposes it after a varying number
 * of frames, and checks that the process holds no more objects, tasks or threads than before. One
 * build runs ahead of the first count, so what is made once and kept does not look like a leak.
 */
#include "engine/assets/Assets.h"
#include "engine/tasks/TaskRun.h"
#include "engine/tasks/WorkerPool.h"
#include "kit/OnlineFixture.h"
#include "platform/audiences/AudienceOptions.h"
#include "platform/chat/IChatManagementClient.h"
#include "platform/clans/IClansCenter.h"
#include "platform/configuration/ConfigurationOptions.h"
#include "platform/friends/IFriendsService.h"
#include "platform/journeys/PlayerJourneyOptions.h"
#include "platform/liveops/LiveOpsOptions.h"
#include "platform/notifications/NotificationCenterOptions.h"
#include "platform/popups/PopupOffersOptions.h"
#include "platform/store/IStore.h"
#include "platform/wallet/IWallet.h"

#include <filesystem>

using namespace Velmora;

namespace {

class AllServicesTest : public OnlineFixture {
protected:
	AllServicesTest() { Catalogue::Open({"build/content"}); }

	static VelmoraPlatformBuilder WithEverything() {
		constexpr int UnusedPort = 9;
		return Builder()
			.WithAnalytics()
			.WithLiveOps({1, "token"})
			.WithABTest()
			.WithAudience({})
			.WithChat()
			.WithChatManagement({})
			.WithClans({})
			.WithConfiguration({})
			.WithCrossPromo()
			.WithDeepLink()
			.WithFriends({})
			.WithLeaderboards()
			.WithMailbox()
			.WithMetagameConnection("127.0.0.1", UnusedPort, "test")
			.WithNotificationCenter(NotificationCenterOptions({}))
			.WithPlayerJourney({})
			.WithPlaytest()
			.WithPopupOffers({})
			.WithRemoteConfig()
			.WithSingular()
			.WithStore({})
			.WithUserReport()
			.WithWallet({});
	}

	// Disposes it while the services' first requests are under way, or some frames later.
	void RunPlatform(int frames) {
		SignIn(WithEverything());
		// A failed ASSERT leaves only this method, so the test goes on without this run's
		// disposal.
		ASSERT_TRUE(platform->playerJourney && platform->popups && platform->friends && platform->store);
		for (int frame = 0; frame < frames; ++frame) engine.Step(FrameLength);
		// The fixture's pointer is empty before Dispose starts, so nothing can reach the platform
		// through it during the teardown.
		std::exchange(platform, nullptr)->Dispose();
	}

	// Objects, tasks and threads.
	std::array<std::size_t, 3> CountLiving() {
		// The pool is stopped first, so that its threads are not among those counted in
		// /proc/self/task.
		WorkerPool::Stop();
		engine.Step(FrameLength);
		const std::filesystem::directory_iterator threads("/proc/self/task");
		return {static_cast<std::size_t>(Owned::liveCount()), static_cast<std::size_t>(TaskRun::liveTasks()),
			static_cast<std::size_t>(std::distance(begin(threads), end(threads)))};
	}

	// Requests that were under way still have to end.
	std::array<std::size_t, 3> CountAtRest() {
		for (int frame = 0; frame < 100; ++frame) engine.Step(FrameLength);
		return CountLiving();
	}
};

} // namespace

TEST_F(AllServicesTest, TenBuildsAndDisposalsLeaveNothingBehind) {
	RunPlatform(10);
	const auto before = CountAtRest();
	// The run's number is also its frame count: the first platform is disposed before any step,
	// the last after nine.
	for (int run = 0; run < 10; ++run) RunPlatform(run);
	// Compares count by count, and less is fine: {5, 0, 3} passes against {6, 0, 3}, but {5, 1, 3}
	// does not.
	const auto isBack = [&] { return std::ranges::equal(CountLiving(), before, std::less_equal()); };
	EXPECT_NO_THROW(WaitFor(isBack)) << testing::PrintToString(before) << testing::PrintToString(CountLiving());
}
