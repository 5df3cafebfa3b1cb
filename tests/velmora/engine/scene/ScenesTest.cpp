/*
 * Pins when scenes and templates come to life and end, by comparing one shared list of events with
 * the expected order. A witness in each scene file reports when it is created or destroyed, when
 * its scene's services end and when its task is cut off. Loading and activating merely ask for a
 * change; engine.Step carries it out, so the tests step and then take the list. The last test ends
 * an engine while a worker still needs the main thread.
 */
#include "velmora/engine/scene/Scenes.h"
#include "kit/TestFolder.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

using Texts = std::vector<std::string>;

// What happened, in order. Lives longer than the engine of a test.
Texts events;

// Sits in the frame of a coroutine, so its destructor records the moment the task ends, also when
// it is cut off during a wait.
struct Farewell {
	std::string name;
	~Farewell() { events.push_back(name + " ended"); }
};

class Witness : public Component {
public:
	std::string label;
	std::vector<std::string> lines;

	void List(Members& m) override { m("label", label)("lines", lines); }
	void OnCreated() override {
		events.push_back(label + " created");
		Stay().Forget();
	}
	void OnEnabled() override {
		// The label is copied because the component is gone when this runs: "first destroyed" is
		// expected ahead of "first services ended".
		World::Current().WhenSceneEnded(
			World::Current().SceneOf(object()), [label = label] { events.push_back(label + " services ended"); });
	}
	void OnDestroyed() override { events.push_back(label + " destroyed"); }
	Task<> Stay() {
		const Farewell guard{label + " task"};
		co_await Delay(1000);
	}
};

class ScenesTest : public testing::Test {
protected:
	ScenesTest() {
		ComponentTypes::Add<Witness>("Witness");
		for (const std::string name : {"first", "second", "side"}) {
			Files::WriteAllText(Files::Join(folder.path(), name + ".xml"),
				"<Object name=\"" + name + "\"><Witness label=\"" + name + "\" lines=\"a, b\"/></Object>");
		}
		Catalogue::Open({folder.path()});
		events.clear();
	}

	Texts Take() { return std::exchange(events, {}); }

	TestFolder folder;
	Engine engine;
};

TEST_F(ScenesTest, ReplacingTearsEverythingDownBeforeAnythingNewIsMade) {
	Scenes::Load("first");
	EXPECT_EQ(Take(), Texts{});
	engine.Step(0.1);
	const auto side = Scenes::Add("side");
	auto activation = side->Activate();
	EXPECT_FALSE(side->isActivated());
	engine.Step(0.1);
	ASSERT_TRUE(side->isActivated());
	side->MakeActive();
	EXPECT_EQ(World::Current().SceneOf(Object::Make("New")).name(), "side");
	Object& lasting = Object::Make("Lasting");
	lasting.SurviveSceneLoads();
	EXPECT_EQ(Take(), (Texts{"first created", "side created"}));

	Scenes::Load("second");
	engine.Step(0.1);
	// Tasks end first, while the objects they use still exist; services end last, and those of the
	// scene added last go first.
	EXPECT_EQ(Take(),
		(Texts{"first task ended", "side task ended", "first destroyed", "side destroyed", "side services ended",
			"first services ended", "second created"}));
	EXPECT_EQ(engine.world.scenes().size(), 1u);
	EXPECT_TRUE(lasting.exists());
}

TEST_F(ScenesTest, AnAddedSceneCanBeUnloadedAtAnyTime) {
	Scenes::Load("first");
	engine.Step(0.1);
	const auto early = Scenes::Add("side");
	auto activation = early->Activate();
	early->Unload();
	const auto late = Scenes::Add("side");
	late->Activate().Forget();
	engine.Step(0.1);
	EXPECT_EQ(activation.outcome(), TaskOutcome::Done);
	EXPECT_FALSE(early->isActivated());
	Take();
	late->Unload();
	// The side scene's witness stops counting at once, while its callbacks come with the next
	// step. Its task runs on, as no "side task ended" follows.
	EXPECT_EQ(engine.world.FindAll<Witness>().size(), 1u);
	engine.Step(0.1);
	EXPECT_EQ(Take(), (Texts{"side destroyed", "side services ended"}));
}

TEST_F(ScenesTest, WhatClosesBeforeAnotherOpensIsClosedFirst) {
	auto close = []() -> Task<> {
		co_await NextFrame();
		events.push_back("closed");
	};
	// The second time the template is in memory.
	for (int time = 0; time < 2; ++time) {
		close().Forget();
		Templates::Instantiate(AssetKey("side"), nullptr).Forget();
		EXPECT_EQ(Take(), Texts{});
		engine.Step(0.1);
		EXPECT_EQ(Take(), (Texts{"closed", "side created"}));
	}
}

TEST_F(ScenesTest, CopiesOutliveTheirTemplate) {
	auto content = Template::Read("<Object><Witness label=\"copy\" lines=\"x, y\"/></Object>", "", nullptr);
	const Object& made = content->Instantiate();
	// With the last reference dropped and released memory freed, the instance and its copy must
	// own whatever they still use.
	content = nullptr;
	Owned::FreeReleased();
	engine.Step(0.1);
	EXPECT_EQ(made.Copy().Find<Witness>()->lines, (Texts{"x", "y"}));
}

TEST_F(ScenesTest, AMissingFileDiffersFromAnUnreadableOne) {
	EXPECT_THROW(Templates::Get("nobody"), FileNotFoundException);
	Files::Delete(Files::Join(folder.path(), "side.xml"));
	Files::CreateFolder(Files::Join(folder.path(), "side.xml"));
	try {
		Templates::Get("side");
		FAIL();
	} catch (const FileNotFoundException&) {
		FAIL();
	} catch (const FileException&) {
	}
}

TEST(EngineEnd, WaitsForWorkersEvenIfTheyWaitForTheMainThread) {
	const auto held = std::make_shared<int>(0);
	{
		Engine engine;
		RunOnPool([held] {
			// The pause lets the engine begin to end while this work is running; the call below
			// then needs the main thread, which is waiting for the worker.
			std::this_thread::sleep_for(std::chrono::milliseconds(20));
			MainThread::Run([&] { *held += World::exists(); });
		}).Forget();
	}
	// World::exists() added 1, so the world was still there; the use count of 1 shows that the
	// work's own copy of the pointer was freed.
	EXPECT_EQ(*held, 1);
	EXPECT_EQ(held.use_count(), 1);
}

} // namespace
