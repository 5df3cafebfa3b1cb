#pragma once

#include "velmora/engine/tasks/Completion.h"

#include <functional>

namespace velmora {

// A unit of work given to a thread, with its outcome. It completes on the main thread. If nobody awaits it, a failure
// is logged when the last reference is dropped.
class DispatchedWork {
public:
	explicit DispatchedWork(std::function<void()> work) : work(std::move(work)) {}
	~DispatchedWork();

	// Called on the thread that does the work.
	void Run() noexcept;
	// Called on the main thread: resumes whoever awaits the work.
	void Finish();
	void Fail(std::exception_ptr exception);
	void Cancel();

	const Completion<>& Await() {
		isAwaited = true;
		return ended;
	}
	bool isEnded() const { return ended.isEnded(); }

private:
	std::function<void()> work;
	Completion<> ended;
	std::exception_ptr failure;
	bool isCancelled = false;
	bool isAwaited = false;
};

// The handle returned by Dispatch: await the result on the main thread, or ignore it.
template<class T = void>
class Dispatched {
public:
	using Value = std::shared_ptr<std::optional<T>>;
	Dispatched(std::shared_ptr<DispatchedWork> work, Value value) : work(std::move(work)), value(std::move(value)) {}

	bool isEnded() const { return work->isEnded(); }
	auto operator co_await() const { return Wait(work, value).operator co_await(); }

private:
	static Task<T> Wait(std::shared_ptr<DispatchedWork> work, Value value) {
		co_await work->Await();
		co_return **value;
	}

	std::shared_ptr<DispatchedWork> work;
	Value value;
};

template<>
class Dispatched<void> {
public:
	explicit Dispatched(std::shared_ptr<DispatchedWork> work) : work(std::move(work)) {}

	bool isEnded() const { return work->isEnded(); }
	auto operator co_await() const { return Wait(work).operator co_await(); }

private:
	static Task<> Wait(std::shared_ptr<DispatchedWork> work) { co_await work->Await(); }

	std::shared_ptr<DispatchedWork> work;
};

} // namespace velmora
