#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/phone/NativeRuntime.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/core/threading/PlatformThreading.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

struct CountingRuntime : INativeRuntime {
	static thread_local bool isAttached;
	std::atomic<int> attached = 0;
	std::atomic<int> attachments = 0;
	void AttachThread() override { isAttached = true, ++attached, ++attachments; }
	void DetachThread() override { isAttached = false, --attached; }
};
thread_local bool CountingRuntime::isAttached = false;

class ThreadingTest : public testing::Test {
protected:
	Engine engine;
	RecordingLog log;
	std::shared_ptr<PlatformThreading> threading = Make<PlatformThreading>();

	template<class Work>
	bool StepUntilEnded(const Work& work) {
		for (int i = 0; i < 5000 && !work.isEnded(); ++i) {
			engine.Step(0.01);
			std::this_thread::sleep_for(std::chrono::microseconds(100));
		}
		return work.isEnded();
	}
};

template<class T>
Task<T> Await(Dispatched<T> work) {
	co_return co_await work;
}

constexpr DispatchOptions onWorker{};

} // namespace

TEST_F(ThreadingTest, MainWorkOfTheMainThreadHasRunWhenTheCallReturns) {
	const auto work = threading->Dispatch([] { return MainThread::isCurrent() ? 5 : 0; });
	EXPECT_TRUE(work.isEnded());
	EXPECT_EQ(Await(work).result(), 5);
}

TEST_F(ThreadingTest, MainWorkOfOtherThreadsRunsAtTheNextUpdatePointInOrder) {
	std::string order;
	std::thread([&] {
		threading->Dispatch([&] { order += "a"; });
		threading->Dispatch([&] { order += "b"; });
	}).join();
	EXPECT_EQ(order, "");
	engine.Step(0.01);
	EXPECT_EQ(order, "ab");
}

TEST_F(ThreadingTest, BackgroundWorkRunsOnAWorkerAndEndsOnTheMainThread) {
	auto runtime = std::make_shared<CountingRuntime>();
	const Replaced<INativeRuntime> replaced(runtime);
	const DispatchOptions attaching{ThreadType::Background, true};
	const auto attached = threading->Dispatch(
		[] { return !MainThread::isCurrent() && CountingRuntime::isAttached; }, attaching);
	const auto failing = threading->Dispatch([] { throw TimeoutException("slow"); }, attaching);
	EXPECT_FALSE(attached.isEnded());
	ASSERT_TRUE(StepUntilEnded(attached) && StepUntilEnded(failing));
	EXPECT_TRUE(Await(attached).result());
	EXPECT_THROW(Await(failing).result(), TimeoutException);
	EXPECT_EQ(runtime->attachments, 2);
	EXPECT_EQ(runtime->attached, 0);
}

TEST_F(ThreadingTest, DelaysCountScaledFrameTime) {
	int runs = 0;
	const auto count = [&runs] { ++runs; };
	threading->DispatchAfter(0, count);
	EXPECT_EQ(runs, 0);
	engine.Step(0.1);
	EXPECT_EQ(runs, 1);

	threading->DispatchAfter(1000, count);
	Clock().timeScale = 0;
	engine.Step(5);
	EXPECT_EQ(runs, 1);
	Clock().timeScale = 2;
	engine.Step(0.4);
	EXPECT_EQ(runs, 1);
	engine.Step(0.2);
	EXPECT_EQ(runs, 2);
	Clock().timeScale = 1;
}

TEST_F(ThreadingTest, WorkThatMustNotRunEndsTheResultInstead) {
	int runs = 0;
	const auto count = [&runs] { ++runs; };
	CancellationSource source;
	const auto late = threading->DispatchAfter(100, count, {}, source.token());
	source.Cancel();
	engine.Step(1);
	EXPECT_THROW(Await(late).result(), Cancelled);
	EXPECT_THROW(Await(threading->Dispatch(count, onWorker, source.token())).result(), Cancelled);
	EXPECT_THROW(Await(threading->Dispatch(count, DispatchOptions{ThreadType(2)})).result(), ArgumentException);
	EXPECT_THROW(Await(threading->DispatchAfter(-1, count)).result(), ArgumentException);
	EXPECT_EQ(runs, 0);
}

TEST_F(ThreadingTest, AFailureThatNobodyAwaitsIsLogged) {
	threading->Dispatch([] { throw TimeoutException("slow"); });
	EXPECT_EQ(log.Count(LogKind::Exception, "slow"), 1);
	threading->Dispatch([] { throw Cancelled(); });
	EXPECT_THROW(Await(threading->Dispatch([] { throw TimeoutException("slow"); })).result(), TimeoutException);
	EXPECT_EQ(log.Count(LogKind::Exception), 1);
}
