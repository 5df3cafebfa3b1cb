/*
 * Pins the life of objects and components: the order of their callbacks, what destroying means at
 * once and what waits for the next step, timed ends, pools, copies, templates and leaks. Trees
 * come from XML or from AddProbe, engine.Step moves one frame on, and what the probes reported is
 * compared with the expected list. Take empties that list, so each comparison covers just what
 * happened since the last one. Where a test needs a callback to do something special, it declares
 * its own small component or sets onUpdate.
 */
#include "velmora/base/Exception.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/ObjectPool.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/tasks/Waits.h"

#include <gtest/gtest.h>

namespace {

// What happened, in order. Lives longer than the engine of a test.
std::vector<std::string> events;

class Probe : public Component {
public:
	std::string label = "?";
	Ref<Probe> friendly;
	Ref<Object> target;
	std::vector<Ref<Object>> others;
	std::function<void()> onUpdate;

	void List(Members& m) override {
		// The name in a template need not match the member: friend is a C++ keyword, so the member
		// is called friendly.
		m("label", label).Optional("friend", friendly).Optional("target", target)("others", others);
	}
	void Say(const char* what) { events.push_back(label + " " + what); }
	void OnCreated() override { Say("created"); }
	void OnEnabled() override { Say("enabled"); }
	void OnStarted() override { Say("started"); }
	void OnUpdate() override {
		Say("update");
		if (onUpdate) onUpdate();
	}
	void OnDisabled() override { Say("disabled"); }
	void OnDestroyed() override { Say("destroyed"); }
	Task<> Wait() { co_await Delay(100); }
};

class WorldTest : public testing::Test {
protected:
	WorldTest() {
		ComponentTypes::Add<Probe>("Probe");
		// The list is global, so whatever an earlier test's engine reported while it ended has to
		// go.
		events.clear();
	}

	std::vector<std::string> Take() { return std::exchange(events, {}); }
	Probe& AddProbe(const char* label, Object* parent = nullptr) {
		auto& probe = Object::Make(label, parent).Add<Probe>();
		// Callbacks that run inside Add still say "?", since the label is set after it returns.
		probe.label = label;
		return probe;
	}
	std::shared_ptr<const Template> Read(std::string_view text, std::shared_ptr<const Template> base = nullptr) {
		return Template::Read(text, "Test.xml", [base](const std::string&) { return base; });
	}

	Engine engine;
	using Texts = std::vector<std::string>;
};

TEST_F(WorldTest, CallbacksComeOnceAndInOrder) {
	auto content = Read(R"(<Object name="A"><Probe label="a"/>
		<Object name="B" active="false"><Probe label="b"/></Object></Object>)");
	Object& tree = content->Instantiate();
	// B is inactive, so its probe is created but not enabled. That follows as soon as it is
	// switched on, while started waits for the next step.
	EXPECT_EQ(Take(), (Texts{"a created", "b created", "a enabled"}));
	engine.Step(0.1);
	EXPECT_EQ(Take(), (Texts{"a started", "a update"}));
	tree.FindNamed("B")->SetActive(true);
	EXPECT_EQ(Take(), (Texts{"b enabled"}));
	engine.Step(0.1);
	EXPECT_EQ(Take(), (Texts{"b started", "a update", "b update"}));
	Object& other = Object::Make("Other");
	tree.SetParent(&other);
	EXPECT_EQ(Take(), Texts{});
	tree.Destroy();
	EXPECT_EQ(Take(), Texts{});
	engine.Step(0.1);
	// Destroy itself reports nothing. The step then finishes one component before it turns to the
	// next, and there is no further update.
	EXPECT_EQ(Take(), (Texts{"a disabled", "a destroyed", "b disabled", "b destroyed"}));
}

TEST_F(WorldTest, DestroyingCountsAtOnceAndTheRunningCallbackFinishes) {
	Probe& first = AddProbe("first");
	Probe& second = AddProbe("second");
	engine.Step(0.1);
	Take();
	Ref<Probe> inner = &AddProbe("inner", &second.object());
	first.onUpdate = [&] {
		second.object().Destroy();
		// The reference to the child turns empty as soon as its parent is destroyed, within the
		// same callback, and using it throws.
		events.push_back(inner ? "still there" : "gone at once");
		EXPECT_EQ(World::Current().FindAll<Probe>(true).size(), 1u);
		EXPECT_THROW(inner->Say("never"), InvalidOperationException);
	};
	engine.Step(0.1);
	const auto seen = Take();
	EXPECT_EQ(std::count(seen.begin(), seen.end(), "gone at once"), 1);
	EXPECT_EQ(std::count(seen.begin(), seen.end(), "second update"), 0);
	EXPECT_EQ(std::count(seen.begin(), seen.end(), "second destroyed"), 1);
}

TEST_F(WorldTest, WhatIsDestroyedWakesNoMore) {
	AddProbe("early").object().Destroy();
	Probe& sleeper = AddProbe("sleeper");
	sleeper.SetEnabled(false);
	Take();
	sleeper.object().Destroy();
	sleeper.SetEnabled(true);
	auto held = SharedFrom(&sleeper);
	engine.Step(0.1);
	// The sleeper was off when it was destroyed, and switching it on afterwards has no effect, so
	// it hears neither enabled nor disabled.
	EXPECT_EQ(Take(), (Texts{"early disabled", "early destroyed", "sleeper destroyed"}));
	engine.Step(0.1);
	EXPECT_EQ(Take(), Texts{});
	// A late task may still hold the component.
	EXPECT_THROW(held->SetEnabled(false), InvalidOperationException);
}

TEST_F(WorldTest, ATreeIsSearchedWhileItIsMade) {
	struct Finder : Component {
		void OnCreated() override {
			for (Probe* probe : object().FindAllInChildren<Probe>()) events.push_back(probe->label);
		}
	};
	ComponentTypes::Add<Finder>("Finder");
	Read(R"(<Object><Finder/><Object><Probe label="on"/></Object>
		<Object active="false"><Probe label="off"/></Object></Object>)")
		->Instantiate();
	// The finder stands ahead of the probe, so its search comes before "on created" and yet finds
	// the label already read.
	EXPECT_EQ(Take()[0], "on");
	EXPECT_EQ(Take(), Texts{});
}

TEST_F(WorldTest, AnObjectMayMoveWhileItIsMade) {
	struct Stayer : Component {
		void OnCreated() override { object().SurviveSceneLoads(); }
	};
	ComponentTypes::Add<Stayer>("Stayer");
	Object& made = Read(R"(<Object><Stayer/><Probe label="a"/></Object>)")->Instantiate();
	// The component moved the object out of the scene during creation, and the probe beside it
	// still gets its callbacks, each once.
	EXPECT_EQ(made.parent(), &engine.world.survivors());
	EXPECT_EQ(engine.world.activeScene().children().size(), 0u);
	EXPECT_EQ(Take(), (Texts{"a created", "a enabled"}));
}

TEST_F(WorldTest, ATimeToLiveCountsFromTheNextFrame) {
	const Ref<Object> object = &Object::Make("Spark");
	struct Lighter : Component {
		Ref<Object> spark;
		void OnStarted() override { spark->DestroyAfter(0.2); }
	};
	Object::Make("Lighter").Add<Lighter>().spark = object;
	engine.Step(0.1);
	engine.Step(0.1);
	// The time is set during the first step, which does not count. The second brings 0.1 of the
	// 0.2 and the third the rest.
	EXPECT_TRUE(object);
	engine.Step(0.1);
	EXPECT_FALSE(object);
}

TEST_F(WorldTest, ATimeToLiveOfZeroEndsInTheNextFrame) {
	struct Fuse : Component {
		void OnStarted() override { object().DestroyAfter(0); }
	};
	const Ref<Object> object = &Object::Make("Spark").Add<Fuse>().object();
	engine.Step(0.1);
	// Zero does not mean at once: the object outlasts the frame that set it.
	EXPECT_TRUE(object);
	engine.Step(0.1);
	EXPECT_FALSE(object);
}

TEST_F(WorldTest, APoolLendsTheObjectThatCameBackLast) {
	int made = 0;
	auto pool = Make<ObjectPool>([&]() -> Object& { return Object::Make("Coin" + std::to_string(++made)); }, 2);
	std::vector<Ref<Object>> lent;
	for (int i = 0; i < 4; ++i) lent.push_back(&pool->Get());
	// The pool keeps at most two, so of the three objects given back the third is destroyed. The
	// one at index 1 was the last to be kept and is therefore lent first.
	for (int i = 0; i < 3; ++i) pool->Release(*lent[i]);
	EXPECT_FALSE(lent[2]);
	EXPECT_THROW(pool->Release(*lent[1]), InvalidOperationException);
	EXPECT_FALSE(lent[1]->isActive());
	EXPECT_EQ(&pool->Get(), lent[1].get());
	EXPECT_TRUE(lent[1]->isActive());
	pool->Dispose();
	pool->Dispose();
	EXPECT_FALSE(lent[0]);
	// Disposing, which may be repeated, destroys what lies idle in the pool; what is lent out
	// lives on.
	EXPECT_TRUE(lent[1] && lent[3]);
}

TEST_F(WorldTest, ACopyPointsIntoItself) {
	auto content = Read(R"(<Object name="Card" position="1 2" scale="0.5">
		<Probe label="card" friend="Inner" target="Outside/Deep" others="Inner, Outside"/>
		<Object name="Inner"><Probe label="inner" friend="Card"/></Object>
		<Object name="Outside"><Object name="Deep"/></Object></Object>)");
	Object& original = content->Instantiate();
	auto* probe = original.Find<Probe>();
	probe->label = "changed";
	probe->target = &Object::Make("Elsewhere");
	Object& copy = original.Copy();
	auto* copied = copy.Find<Probe>();
	EXPECT_EQ(copied->label, "changed");
	EXPECT_EQ(copied->friendly.get(), copy.FindNamed("Inner")->Find<Probe>());
	// References to objects inside the card are turned to their counterparts in the copy. The
	// target was set to an object outside, so original and copy share it.
	EXPECT_EQ(copied->friendly->friendly.get(), copied);
	EXPECT_EQ(copied->others[1].get(), copy.FindNamed("Outside"));
	EXPECT_EQ(copied->target.get(), probe->target.get());
	EXPECT_EQ(copy.transform().position(), Vector3(1, 2, 0));
}

TEST_F(WorldTest, ATemplateCanStartFromAnother) {
	auto button = Read(
		R"(<Object name="Button"><Probe label="plain"/><Object name="Text"><Probe label="text"/></Object></Object>)");
	auto content = Read(R"(<Object name="Panel">
		<Object name="Close" template="Button"><Probe friend="Text"/>
			<Object name="Text"><Probe label="close"/></Object>
			<Object name="Icon"/></Object></Object>)",
		button);
	const Object* close = content->root().children()[0];
	// Text is matched by name with the inherited one, not added beside it, so there are two
	// children: Text and Icon. Likewise the Probe keeps its inherited label and gains a friend.
	ASSERT_EQ(close->children().size(), 2u);
	EXPECT_EQ(close->Find<Probe>()->label, "plain");
	EXPECT_EQ(close->children()[0]->Find<Probe>()->label, "close");
	EXPECT_EQ(close->Find<Probe>()->friendly.get(), close->children()[0]->Find<Probe>());
}

TEST_F(WorldTest, ABrokenTemplateNamesEveryMistakeWithItsLine) {
	struct Badge : Component {
		Ref<Object> icon;
		void List(Members& m) override { m("icon", icon); }
	};
	ComponentTypes::Add<Badge>("Badge");
	try {
		Read("<Object name=\"A\">\n<Probe friend=\"Nobody\"/>\n<Prob/>\n<Probe speed=\"3\" others=\"A\" "
			 "enabled=\"no\"/>\n"
			 "<Badge/>\n</Object>");
		FAIL();
	} catch (const FormatException& error) {
		// The last two concern references, which can be judged only once the whole tree is known,
		// so they follow mistakes that stand further down in the text.
		EXPECT_EQ(error.message(),
			"Test.xml:3: there is no component Prob\n"
			"Test.xml:4: Probe has no field speed\n"
			"Test.xml:4: Probe.enabled must be true or false, not \"no\"\n"
			"Test.xml:2: Probe.friend names Nobody, but there is no such object\n"
			"Test.xml:5: A.Badge.icon is not set");
	}
}

TEST_F(WorldTest, EndingScenesLeavesNothingBehind) {
	engine.Step(0); // the first frame of a process creates what lasts as long as it
	const int objects = Owned::liveCount();
	const int tasks = TaskRun::liveTasks();
	for (int run = 0; run < 3; ++run) {
		auto& scene = engine.world.AddScene("Scene");
		engine.world.WhenSceneEnded(scene, [] { events.push_back("services disposed"); });
		Probe& probe = AddProbe("task", &scene);
		probe.Wait().Forget();
		engine.Step(0.1);
		Take();
		// The task still has most of its 100 seconds to wait. It has to be ended here, or it would
		// show up in the count of live tasks.
		TaskRun::EndCurrent();
		engine.world.EndScenes(engine.world.scenes());
		TaskRun::BeginNext();
		Owned::FreeReleased();
		EXPECT_EQ(Take(), (Texts{"task disabled", "task destroyed", "services disposed"}));
		EXPECT_EQ(Owned::liveCount(), objects);
		EXPECT_EQ(TaskRun::liveTasks(), tasks);
	}
}

}  // namespace
