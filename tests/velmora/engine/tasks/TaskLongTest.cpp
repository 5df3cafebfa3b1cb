/*
 * Runs crowds of actors whose tasks wait on, cancel, replace and drop one another at random, and
 * checks after each run that the counts of guards, objects and tasks are back where they began.
 * The test and the tasks both call Crowd::Act; Act may start Actor::Live, and Live acts again
 * after each wait. Because actors and tasks refer to their crowd and its counter, a run ends the
 * tasks and frees the actors before the crowd goes out of scope.
 */
#include "velmora/base/random/Random.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <gtest/gtest.h>

namespace {

// Tasks that start, cancel and dispose each other at random. Whatever they do, every guard runs once, nobody touches
// freed memory (the sanitizers watch), and a run leaves nothing behind.
class Crowd;

struct Guard {
	explicit Guard(int& open) : open(open) { ++open; }
	~Guard() { --open; }
	int& open;
};

class Actor : public Owned, public IDisposable {
public:
	Actor(Crowd& crowd, int& guards) : crowd(crowd), guards(guards) {}
	Task<> Live(int depth);
	void Dispose() override { source.Cancel(); }

	Crowd& crowd;
	int& guards;
	CancellationSource source;
	Completion<int> signal;
	Task<> kept;
};

class Crowd {
public:
	std::vector<std::shared_ptr<Actor>> actors;
	int guards = 0;
	int acts = 0;

	int Below(int count) { return random.Range(0, count); }
	std::shared_ptr<Actor> Any() { return actors[static_cast<std::size_t>(Below(static_cast<int>(actors.size())))]; }
	// Two times in three the token of some actor, otherwise a default one taken from no actor.
	CancellationToken AnyToken() { return Below(3) ? Any()->source.token() : CancellationToken(); }

	void Act(int depth) {
		++acts;
		// A shared pointer of its own keeps the actor alive here even when the act removes it from
		// the list.
		const auto actor = Any();
		switch (Below(9)) {
		case 0: actors.push_back(Make<Actor>(*this, guards)); return;
		case 1: std::erase(actors, actor); break;
		case 2: actor->Dispose(); return;
		case 3: actor->source.Replace({AnyToken()}); return;
		case 4: actor->signal.TrySet(1); return;
		case 5: actor->signal.TryCancel(); return;
		case 6: actor->signal = {}; return;
		case 7: actor->kept = actor->Live(depth); return;
		default: actor->Live(depth).Forget();
		}
		// Any() needs at least one actor to choose from.
		if (actors.empty()) actors.push_back(Make<Actor>(*this, guards));
	}

private:
	RandomEngine random;
};

Task<> Actor::Live(int depth) {
	// Lives in the coroutine's frame, so the count falls both when the task finishes and when it
	// is ended in the middle of a wait.
	const Guard guard(guards);
	// What it begins inside the call nests, so it must end.
	for (int step = 0; step < 3 && depth < 4; ++step) {
		const CancellationToken token = crowd.AnyToken();
		// Held across the wait, as the crowd may drop this actor meanwhile.
		const auto other = crowd.Any();
		switch (crowd.Below(8)) {
		case 0: co_await NextFrame(token); break;
		case 1: co_await Delay(crowd.Below(3) * 0.1, token); break;
		case 2: co_await WaitUntil([this] { return crowd.Below(2) == 0; }, token); break;
		case 3: co_await other->signal.Wait(token); break;
		case 4: co_await WhenAll({other->Live(depth + 1), After(0.1, token)}); break;
		case 5: co_await Race({other->Live(depth + 1), After(0.1)}); break;
		case 6: co_await Until(other->Live(depth + 1), token); break;
		default: co_await EndOfFrame(token);
		}
		crowd.Act(depth + 1);
	}
}

} // namespace

TEST(TaskLong, TwelveThousandRunsOfTasksThatEndEachOtherLeaveNothing) {
	Random::Seed(1);
	Engine engine;
	engine.Step(0.1);
	const int objects = Owned::liveCount();
	const int tasks = TaskRun::liveTasks();
	int acts = 0;
	for (int run = 0; run < 12'000; ++run) {
		Crowd crowd;
		crowd.actors.push_back(Make<Actor>(crowd, crowd.guards));
		for (int frame = 0; frame < 10; ++frame) {
			for (int i = 0; i < 5; ++i) crowd.Act(0);
			engine.Step(0.1);
		}
		TaskRun::EndCurrent();
		// A task that its own object keeps goes with the object.
		for (const auto& actor : crowd.actors) actor->kept = {};
		crowd.actors.clear();
		Owned::FreeReleased();
		TaskRun::BeginNext();
		ASSERT_EQ(crowd.guards, 0) << "run " << run;
		ASSERT_EQ(Owned::liveCount(), objects) << "run " << run;
		ASSERT_EQ(TaskRun::liveTasks(), tasks) << "run " << run;
		acts += crowd.acts;
	}
	// The test itself acts 10 * 5 = 50 times in each run, so a larger total shows that the tasks
	// acted too.
	EXPECT_GT(acts, 12'000 * 50);
}
