#pragma once

#include "engine/tasks/Completion.h"

#include <functional>

namespace Velmora {

// One piece of work that was handed to a thread, and how it ended. It ends on the main thread. A failure that nobody
// awaits is logged when the last holder lets go.
class DispatchedWork {
public:
	explicit DispatchedWork(std::function<void()> work) : work(std::move(work)) {}
	~DispatchedWork();

	// On the thread that is to do the work.
	void Run() noexcept;
	// Main thread: tells who awaits it.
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

// What the caller of Dispatch gets: it may await the work's result on the main thread, or ignore it.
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

} // namespace Velmora
