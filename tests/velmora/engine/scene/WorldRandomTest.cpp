/*
 * Plays thousands of frames in which callbacks disturb the world at random, then checks that
 * callbacks kept their order, nothing leaked and no exception was logged. Each frame starts with
 * one random act; the callbacks that follow pass through Enter, which checks their turn and may
 * act again. The random engine, the nesting depth and the first fault are static, shared by all
 * components, so Play resets the engine and the fault before it builds its world.
 */
#include "kit/RecordingLog.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/scene/World.h"

#include <gtest/gtest.h>

namespace {

// Objects whose callbacks destroy, switch, copy and move objects at random. Whatever they do, each component hears its
// callbacks in their order, and nothing is left in the end.
class Rogue : public Component {
public:
	static inline RandomEngine random{1};
	static inline int acting = 0;
	static inline std::string fault;

	void OnCreated() override { Enter("created", !isCreated, isCreated, true); }
	void OnEnabled() override { Enter("enabled", exists() && isCreated && !isOn, isOn, true); }
	void OnStarted() override { Enter("started", exists() && isOn && !isStarted, isStarted, true); }
	void OnUpdate() override { Enter("updated", exists() && isOn && isStarted, isStarted, true); }
	void OnLateUpdate() override { Enter("updated late", exists() && isOn && isStarted, isStarted, true); }
	void OnDisabled() override { Enter("disabled", isOn, isOn, false); }
	// By now exists() is false though the callback still runs, and a component that was on must
	// have heard disabled before.
	void OnDestroyed() override { Enter("destroyed", !exists() && isCreated && !isOn, isCreated, false); }

	static int Below(int count) { return random.Range(0, count); }

	// Now and then something happens to the component whose callback runs.
	static void Act(Rogue* self) {
		const auto all = World::Current().FindAll<Rogue>(true);
		const auto any = [&all]() -> Rogue& {
			return *all[static_cast<std::size_t>(Below(static_cast<int>(all.size())))];
		};
		// Below five the world grows, so any() has something to pick from; from 40 on this branch
		// no longer adds.
		if (all.size() < 5 || (all.size() < 40 && Below(3) == 0)) {
			Object::Make("Rogue", all.empty() || Below(2) == 0 ? nullptr : &any().object()).Add<Rogue>();
			return;
		}
		Rogue& one = self && self->exists() && Below(3) == 0 ? *self : any();
		switch (Below(9)) {
		case 0: return one.object().Destroy();
		case 1: return one.object().DestroyAfter(0.02);
		case 2: return one.object().SetActive(Below(2) == 0);
		case 3: return one.SetEnabled(Below(2) == 0);
		case 4: one.object().Copy(Below(2) == 0 ? &any().object() : nullptr); return;
		case 5: one.object().Add<Rogue>(); return;
		case 6: return one.object().SetSiblingIndex(Below(4));
		case 7: return one.object().Clear();
		default: one.object().SetParent(&any().object()); // which may lie below it
		}
	}

	static void ActInside(Rogue* self = nullptr) {
		// Callbacks that act inside each other have to come to an end.
		if (acting > 3) return;
		++acting;
		try {
			// A refusal by ArgumentException counts as a fair outcome; other exceptions pass on.
			Act(self);
		} catch (const ArgumentException&) {
		}
		--acting;
	}

private:
	void Enter(const char* callback, bool isRight, bool& state, bool next) {
		if (!isRight && fault.empty()) fault = callback;
		// The state changes before the random act, since that act can set off further callbacks of
		// this same component, which check it. The first fault is kept, as later ones may just
		// follow from it.
		state = next;
		if (Below(8) == 0) ActInside(this);
	}

	bool isCreated = false;
	bool isOn = false;
	bool isStarted = false;
};

void Play(int frames) {
	Rogue::random = RandomEngine(1);
	Rogue::fault.clear();
	const RecordingLog log;
	Owned::FreeReleased();
	// Counted after freeing what was released earlier, so that the same count is due once the
	// world is gone.
	const int objects = Owned::liveCount();
	{
		World world;
		for (int frame = 0; frame < frames && Rogue::fault.empty(); ++frame) {
			++Clock().frame;
			Clock().frameTime = 0.01;
			Rogue::ActInside();
			world.StartAndUpdate();
			world.LateUpdate();
			world.FreeDestroyed();
			Owned::FreeReleased();
		}
		EXPECT_EQ(Rogue::fault, "") << "after " << Clock().frame << " frames";
	}
	Owned::FreeReleased();
	EXPECT_EQ(Owned::liveCount(), objects);
	// The message is built only when the check fails, so front() is reached only with at least one
	// line in the log.
	EXPECT_FALSE(log.Has(LogKind::Exception)) << log.lines.front().message;
}

} // namespace

TEST(WorldRandom, SurvivesWhateverCallbacksDo) { Play(3000); }
TEST(WorldRandomLong, SurvivesWhateverCallbacksDo) { Play(360'000); }
