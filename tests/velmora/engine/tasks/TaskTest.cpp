/*
 * Checks how coroutine tasks start, wait, fail and get cancelled, with engine time that moves only
 * when a test steps it. The coroutines append short texts to one shared list, and comparing that
 * list shows both what ran and in which order. A step counts as 0.1 seconds unless told otherwise,
 * so a delay can be counted in frames by hand.
 */
#include "velmora/base/Exception.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

using Texts = std::vector<std::string>;

class TaskTest : public testing::Test {
protected:
	Texts steps;
	// Coroutines take this pointer as a parameter, because parameters are kept in the coroutine's
	// frame while a lambda's captures die with the lambda. The list is declared before the engine
	// and so outlives it.
	Texts* log = &steps;
	Engine engine;

	void Step(int frames = 1, double seconds = 0.1) {
		for (int i = 0; i < frames; ++i) engine.Step(seconds);
	}
};

Task<> Say(Texts* log, std::string text, int frames) {
	for (int i = 0; i < frames; ++i) co_await NextFrame();
	log->push_back(text);
}

Task<int> Inner(int value) {
	if (value < 0) throw ArgumentException("negative");
	co_return value * 2;
}

Task<> Outer(Texts* log) {
	log->push_back(std::to_string(co_await Inner(21)));
	try {
		co_await Inner(-1);
	} catch (const std::exception& error) {
		log->push_back(error.what());
	}
}

TEST_F(TaskTest, RunsInsideTheCallUntilItHasToWait) {
	auto task = Outer(log);
	EXPECT_TRUE(task.isEnded());
	EXPECT_EQ(steps, (Texts{"42", "negative"}));
}

// After the first step b has used up its one frame, while a and c wait again in their old order,
// so the second step ends a before c.
TEST_F(TaskTest, WaitsResumeInTheOrderOfTheirRegistration) {
	Say(log, "a", 2).Forget();
	Say(log, "b", 1).Forget();
	Say(log, "c", 2).Forget();
	Step();
	EXPECT_EQ(steps, (Texts{"b"}));
	Step();
	EXPECT_EQ(steps, (Texts{"b", "a", "c"}));
}

Task<> After(Texts* log, double seconds) {
	co_await Delay(seconds);
	log->push_back("delay");
}

Task<> WhenTrue(Texts* log) {
	co_await WaitUntil([] { return true; });
	log->push_back("until");
}

TEST_F(TaskTest, DelaysSumTheirOwnFramesAndTestsWaitForTheNextUpdatePoint) {
	WhenTrue(log).Forget();
	EXPECT_TRUE(steps.empty());
	Step();
	EXPECT_EQ(steps, (Texts{"until"}));
	// Five frames of 0.1 reach 0.5 and four do not. Each round starts at another clock time, where
	// a wait measured on the running clock could be a frame off through rounding.
	for (int start = 0; start < 7; ++start) {
		steps.clear();
		After(log, 0.5).Forget();
		Step(4);
		EXPECT_TRUE(steps.empty());
		Step();
		EXPECT_EQ(steps, (Texts{"delay"})) << "started after " << start << " others";
	}
	EXPECT_THROW(Delay(-1), ArgumentException);
}

TEST_F(TaskTest, TheLaterPointsOfAFrameComeInTheSameFrame) {
	auto day = [](Texts* log) -> Task<> {
		for (int i = 1; i <= 2; ++i) {
			co_await NextFrame();
			log->push_back("frame " + std::to_string(Clock().frame));
			co_await NextLateUpdate();
			log->push_back("late " + std::to_string(Clock().frame));
			co_await EndOfFrame();
			log->push_back("end " + std::to_string(Clock().frame));
		}
		// Asked for at the end of frame 2, this point is the end of frame 3 and not the one that
		// is just running.
		co_await EndOfFrame();
		log->push_back("end " + std::to_string(Clock().frame));
	};
	auto task = day(log);
	Step(3);
	EXPECT_EQ(steps, (Texts{"frame 1", "late 1", "end 1", "frame 2", "late 2", "end 2", "end 3"}));
}

TEST_F(TaskTest, AResultCanBeReadAgain) {
	auto task = Finished(std::string("a text that is too long to lie in the string itself"));
	const std::string first = task.result();
	EXPECT_EQ(task.result(), first);
}

struct Guard {
	Texts* log;
	~Guard() { log->push_back("guard"); }
};

class Screen : public Owned {
public:
	explicit Screen(Texts* log) : log(log) {}
	~Screen() override { log->push_back("gone"); }

	Task<> Show(CancellationToken token) {
		Guard guard{log};
		co_await Delay(10, token);
		log->push_back("never");
	}
	Task<> Outlive() {
		co_await NextFrame();
		log->push_back("alive");
	}

private:
	Texts* log;
};

TEST_F(TaskTest, CancellingRunsTheGuardsAndNothingElse) {
	CancellationSource source;
	auto screen = Make<Screen>(log);
	auto task = screen->Show(source.token());
	source.Cancel();
	// A cancelled delay does not unwind inside Cancel but during the next step.
	EXPECT_FALSE(task.isEnded());
	Step();
	EXPECT_EQ(task.outcome(), TaskOutcome::Cancelled);
	EXPECT_EQ(steps, (Texts{"guard"}));
}

TEST_F(TaskTest, AReplacedSourceCancelsOnlyWhatRanBefore) {
	CancellationSource screen;
	CancellationSource source;
	const CancellationToken first = source.token();
	const CancellationToken second = source.Replace({screen.token()});
	EXPECT_TRUE(first.isCancelled());
	EXPECT_FALSE(second.isCancelled());
	const CancellationToken third = source.Replace();
	screen.Cancel();
	EXPECT_TRUE(second.isCancelled());
	EXPECT_FALSE(third.isCancelled());
}

TEST_F(TaskTest, ADelayAfterATaskBeginsWithItsEnd) {
	CancellationSource cancelled;
	cancelled.Cancel();
	auto task = DelayAfter(Say(log, "said", 2), 0.2);
	auto shorter = DelayAfter(Say(log, "said", 2), 0.2, cancelled.token());
	// Both texts come in frame 2, and the 0.2 seconds count from there: frame 3 makes 0.1, frame 4
	// ends the wait. The cancelled token cuts only the delay, so the second task still says its
	// text first.
	Step(3);
	EXPECT_EQ(steps.size(), 2u);
	EXPECT_FALSE(task.isEnded());
	EXPECT_EQ(shorter.outcome(), TaskOutcome::Cancelled);
	Step(1);
	EXPECT_EQ(task.outcome(), TaskOutcome::Done);
}

TEST_F(TaskTest, AMemberTaskKeepsItsObject) {
	// The reference made here is a temporary that dies with the statement, so the waiting task
	// must hold the Screen until it has ended.
	Make<Screen>(log)->Outlive().Forget();
	Step();
	EXPECT_EQ(steps, (Texts{"alive", "gone"}));
}

TEST_F(TaskTest, EndingTheRunEndsEveryWaitAndRefusesNewOnes) {
	// Cancelled is no std::exception and so passes the first handler. The end of the run cancels
	// the first wait and the next two are refused on the spot, which gives three texts within one
	// call.
	auto stubborn = [](Texts* log) -> Task<> {
		for (int i = 0; i < 3; ++i) {
			try {
				co_await NextFrame();
			} catch (const std::exception&) {
				log->push_back("swallowed");
			} catch (const Cancelled&) {
				log->push_back("cancelled");
			}
		}
	};
	Completion<int> never;
	auto waiting = never.Wait();
	auto task = stubborn(log);
	auto screen = Make<Screen>(log)->Show({});
	TaskRun::EndCurrent();
	EXPECT_EQ(steps, (Texts{"cancelled", "cancelled", "cancelled", "guard"}));
	EXPECT_EQ(waiting.outcome(), TaskOutcome::Cancelled);
	TaskRun::BeginNext();
	Say(log, "next run", 1).Forget();
	Step();
	EXPECT_EQ(steps[4], "next run");
}

TEST_F(TaskTest, TheFirstOutcomeOfACompletionWins) {
	Completion<int> answer;
	auto early = answer.Wait();
	EXPECT_TRUE(answer.TrySet(1));
	EXPECT_FALSE(answer.TryFail(std::make_exception_ptr(ArgumentException("late"))));
	EXPECT_EQ(early.result(), 1);
	EXPECT_EQ(answer.Wait().result(), 1);

	CancellationSource source;
	// The wait outlives the temporary completion, and its cancellation takes effect without a
	// step, unlike that of a delay.
	auto cancelled = Completion<int>().Wait(source.token());
	source.Cancel();
	EXPECT_EQ(cancelled.outcome(), TaskOutcome::Cancelled);
}

TEST_F(TaskTest, GroupsEndWithTheFirstThatDecides) {
	Completion<> a;
	Completion<> b;
	// Copies of a Completion share one state, so setting b ends the waits in both groups that hold
	// it.
	auto wait = [](Completion<> completion) -> Task<> { co_await completion; };
	auto all = WhenAll({wait(a), wait(b)});
	auto race = Race({wait(a), wait(b)});
	auto limited = Race({wait(a), velmora::After(0.2)});
	b.TrySet();
	EXPECT_EQ(race.result(), 1);
	EXPECT_FALSE(all.isEnded());
	Step(2);
	EXPECT_EQ(limited.result(), 1);
	a.TryFail(std::make_exception_ptr(ArgumentException("broken")));
	EXPECT_THROW(all.result(), ArgumentException);
}

TEST_F(TaskTest, WorkersAnswerAtAnUpdatePoint) {
	auto main = std::this_thread::get_id();
	auto task = RunOnPool([main] { return std::this_thread::get_id() != main; });
	// The answer is handed over during a step, so even a quick worker leaves the task open here.
	EXPECT_FALSE(task.isEnded());
	while (!task.isEnded()) Step();
	EXPECT_TRUE(task.result());

	auto failing = RunOnPool([]() -> int { throw ArgumentException("work"); });
	while (!failing.isEnded()) Step();
	EXPECT_THROW(failing.result(), ArgumentException);
}

TEST_F(TaskTest, AFailureThatNobodyAwaitsIsLoggedOnce) {
	Log::SetEcho(false);
	auto token = Log::lines().Bind([this](const LogLine& line) { steps.push_back(line.message); });
	Inner(-5).Forget();
	// Reading the result counts as seeing the failure, so Forget logs nothing for this one. The
	// cancelled task further down adds its guard to the list but no log line.
	auto seen = Inner(-5);
	EXPECT_THROW(seen.result(), ArgumentException);
	seen.Forget();
	CancellationSource source;
	source.Cancel();
	Make<Screen>(log)->Show(source.token()).Forget();
	// The binding and the echo are put back before the ASSERT, which leaves the function when it
	// fails.
	token->Dispose();
	Log::SetEcho(true);
	ASSERT_EQ(steps.size(), 2u);
	EXPECT_NE(steps[0].find("Inner"), std::string::npos) << steps[0];
	EXPECT_NE(steps[0].find("ArgumentException: negative"), std::string::npos) << steps[0];
	EXPECT_EQ(steps[1], "guard");
}

TEST_F(TaskTest, LongChainsNeedNoStack) {
	// A lambda cannot name itself, so it gets itself as an argument. Depth 2 gives 1 + (1 + 0) =
	// 2; here a single step ends all 3000 links, from the innermost outwards.
	auto link = [](auto self, int depth) -> Task<int> {
		if (depth == 0) {
			co_await NextFrame();
			co_return 0;
		}
		co_return 1 + co_await self(self, depth - 1);
	};
	auto task = link(link, 3000);
	Step();
	EXPECT_EQ(task.result(), 3000);
}

}  // namespace
