#include "velmora/platform/components/Singleton.h"
#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/scene/ComponentTypes.h"

#include <gtest/gtest.h>

namespace {

struct Found : Singleton<Found> {};
struct Made : AutoCreateManager<Made> {
	static constexpr const char* TypeName = "Tests.Made";
};
struct Missing : AutoLoadSingleton<Missing> {
	static constexpr const char* TypeName = "Tests.Missing";
};

} // namespace

TEST(SingletonTest, IsFoundInTheSceneUntilItIsDestroyed) {
	Engine engine;
	EXPECT_FALSE(Found::Instance());
	Found& component = Object::Make("Holder").Add<Found>();
	EXPECT_FALSE(Found::IsValid());
	EXPECT_EQ(Found::Instance(), &component);
	Found::Reset();
	EXPECT_FALSE(Found::IsValid());
	EXPECT_FALSE(Found::Instance());
}

TEST(SingletonTest, MakesOneManagerThatOutlivesScenes) {
	RecordingLog log;
	Engine engine;
	Made* manager = Made::Instance();
	EXPECT_EQ(manager->object().name(), "Tests.Made");
	EXPECT_EQ(manager->object().parent(), &engine.world.survivors());
	EXPECT_EQ(Made::Instance(), manager);

	Made& second = Object::Make("Second").Add<Made>();
	EXPECT_TRUE(log.Has(LogKind::Exception, "Duplicated manager"));
	EXPECT_FALSE(second.enabled());
	EXPECT_EQ(Made::Instance(), manager);
}

TEST(SingletonTest, MakesNoneWhenTheAppQuitsOrNoWorldExists) {
	EXPECT_FALSE(Made::Instance());
	Engine engine;
	const auto notices = Make<AppLifecycle>();
	const Replaced<AppLifecycle> quitting(notices);
	notices->RaiseQuit();
	EXPECT_FALSE(Made::Instance());
}

TEST(SingletonTest, NeedsATemplateToLoadFrom) {
	RecordingLog log;
	Engine engine;
	EXPECT_FALSE(Missing::Instance());
	EXPECT_TRUE(log.Has(LogKind::Exception, "Tests.Missing"));
}
