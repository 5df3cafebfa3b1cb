#include "velmora/platform/analytics/AnalyticsEngineListener.h"

#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/AppLifecycle.h"

#include <gtest/gtest.h>

namespace {

struct Observer : AnalyticsEngineListener::IObserver {
	std::string heard;
	void OnStart() override { heard += "start"; }
	void OnPause(bool isPaused) override { heard += isPaused ? " pause" : " resume"; }
};

} // namespace

TEST(AnalyticsEngineListenerTest, OnlyTheFirstObserverHearsOfTheAppsLife) {
	const Replaced<AppLifecycle> lifecycle{AppLifecycle::MakeDefault()};
	RecordingLog log;
	Engine engine;
	const auto first = std::make_shared<Observer>(), second = std::make_shared<Observer>();
	AnalyticsEngineListener::CreateWithObserver(first);
	AnalyticsEngineListener::CreateWithObserver(second);
	engine.Step(0.1);
	AppLifecycle::Current().RaisePaused(true);
	AppLifecycle::Current().RaisePaused(false);
	EXPECT_EQ(first->heard, "start pause resume");
	EXPECT_EQ(second->heard, "");
	EXPECT_EQ(log.Count(LogKind::Warning, "already been created"), 1);
}
