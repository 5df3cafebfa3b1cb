#include "velmora/platform/components/Coroutine.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/tasks/Waits.h"

#include <gtest/gtest.h>

namespace {

Task<std::string> WaitThenAnswer(CancellationToken token) {
	co_await NextFrame(token);
	co_return "done";
}

Task<std::string> WaitThenFail(CancellationToken token) {
	co_await NextFrame(token);
	throw FormatException("wrong");
}

} // namespace

TEST(CoroutineTest, EndsOnceWithAValueAFailureOrACancellation) {
	Engine engine;
	int ended = 0;
	const auto start = [&](Task<std::string> (*routine)(CancellationToken), CancellationToken owner = {}) {
		const auto coroutine = Make<Coroutine<std::string>>(routine, owner);
		coroutine->finished().Bind([&] { ++ended; });
		EXPECT_THROW(coroutine->Value(), InvalidOperationException);
		return coroutine;
	};
	const auto answering = start(&WaitThenAnswer);
	const auto failing = start(&WaitThenFail);
	const auto stopped = start(&WaitThenAnswer);
	CancellationSource owner;
	const auto orphaned = start(&WaitThenAnswer, owner.token());
	stopped->Cancel();
	owner.Cancel();
	EXPECT_EQ(ended, 2);
	EXPECT_THROW(stopped->Value(), Cancelled);
	EXPECT_TRUE(orphaned->IsCancelled());

	engine.Step(0.1);
	EXPECT_EQ(ended, 4);
	EXPECT_EQ(answering->Value(), "done");
	EXPECT_EQ(answering->Value(), "done");
	failing->Cancel();
	EXPECT_FALSE(failing->IsCancelled());
	EXPECT_THROW(failing->Value(), FormatException);
}
