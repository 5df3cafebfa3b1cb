#include "velmora/platform/core/RetryTimer.h"

#include "kit/TestDevice.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/AppLifecycle.h"

#include <gtest/gtest.h>

namespace {

// Each attempt fails at once.
class RetryTimerTest : public testing::Test {
protected:
	RetryTimerTest() { retry->OnFailure(); }

	// Returns the number of attempts.
	int Pass(int seconds, const std::function<void()>& eachSecond = [] {}) {
		const int before = attempts;
		for (int second = 0; second < seconds; ++second) {
			eachSecond();
			engine.Step(1);
		}
		return attempts - before;
	}

	TestDevice device;
	Engine engine;
	int attempts = 0;
	const std::shared_ptr<RetryTimer> retry = Make<RetryTimer>([this] {
		++attempts;
		retry->OnFailure();
	});
};

} // namespace

TEST_F(RetryTimerTest, TriesAtOnceInAnotherNetwork) {
	device.reachable = Reachability::NotReachable;
	Pass(1000);
	ASSERT_EQ(Pass(100), 0);
	device.reachable = Reachability::ReachableViaLocalAreaNetwork;
	EXPECT_EQ(Pass(2), 1);
	EXPECT_EQ(Pass(6), 1) << "the new link may need a moment";
	Pass(1000);
	device.addresses = "198.51.100.1";
	EXPECT_EQ(Pass(2), 1);
}

TEST_F(RetryTimerTest, ALinkThatComesAndGoesCausesNoStorm) {
	const auto flap = [this] {
		const bool isUp = device.reachable != Reachability::NotReachable;
		device.reachable = isUp ? Reachability::NotReachable : Reachability::ReachableViaLocalAreaNetwork;
	};
	EXPECT_LE(Pass(600, flap), 600 / 5);
}

TEST_F(RetryTimerTest, NeitherAnotherNetworkNorAResumeShortensThePauseThatTheServiceAsksFor) {
	retry->OnFailure(120);
	device.addresses = "198.51.100.1";
	Pass(10);
	AppLifecycle::Current().EnterBackground();
	AppLifecycle::Current().EnterForeground();
	EXPECT_EQ(Pass(100), 0);
	EXPECT_GT(Pass(20), 0);
}

TEST_F(RetryTimerTest, NobodyIsShutOutForADay) {
	retry->OnFailure(86400);
	EXPECT_GT(Pass(310), 0);
}
