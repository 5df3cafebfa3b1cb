#pragma once

#include "velmora/base/Owned.h"
#include "velmora/engine/tasks/TaskRun.h"

#include <concepts>
#include <optional>
#include <source_location>

namespace velmora {

// Tasks are C++ coroutines on the main thread. A task starts eagerly, runs inside the call until it first has to
// suspend, and resumes its awaiter inline when it ends; awaiting a finished task does not suspend. It ends in one of
// three ways: done, failed or cancelled. An exception that nobody awaits is logged.
//
// A member coroutine of an Owned keeps its object alive while it runs. Parameters are passed by value, and lambdas must
// not capture: what a suspended task refers to has to live in its own coroutine frame. Anything else fails to compile.

enum class TaskOutcome : unsigned char { Running, Done, Failed, Cancelled };

// A continuation: a coroutine that awaits the task, or a callback.
struct TaskWaiter {
	TaskWaiter* next = nullptr;
	std::coroutine_handle<> coroutine; // or, without one,
	void (*call)(TaskWaiter& self) = nullptr;
};

// The type-erased base of every task's promise type: outcome, continuations and reference count.
class TaskPromise {
public:
	TaskPromise();
	// Receives the coroutine's parameters. For a member function, the first is its object.
	template<class First, class... Rest>
	explicit TaskPromise(First& first, Rest&...) : TaskPromise() {
		if constexpr (requires { sizeof(First); }) {
			if constexpr (std::derived_from<First, Owned>) KeepAlive(first);
		}
	}
	~TaskPromise();

	static void* operator new(std::size_t size);
	static void operator delete(void* frame, std::size_t size);

	std::suspend_never initial_suspend() noexcept { return {}; }
	struct End {
		bool await_ready() noexcept { return false; }
		template<class Promise>
		std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> task) noexcept {
			return task.promise().Finish();
		}
		void await_resume() noexcept {}
	};
	End final_suspend() noexcept { return {}; }
	void unhandled_exception() noexcept;

	TaskRun& run() const { return *run_; }
	TaskOutcome outcome() const { return outcome_; }
	const std::exception_ptr& failure() const { return failure_; }
	void AddWaiter(TaskWaiter& waiter);
	// Throws the failure or the cancellation, if the task ended so.
	void Observe();
	void MarkObserved() { observed = true; }

	void Hold() { ++holders; }
	void LetGo();
	bool heldOnce() const { return holders == 1; }

protected:
	void StartedAt(std::coroutine_handle<> frame, const std::source_location& where);
	void Succeeded() { outcome_ = TaskOutcome::Done; }

private:
	void KeepAlive(const Owned& object);
	std::coroutine_handle<> Finish() noexcept;
	void Destroy();

	std::coroutine_handle<> frame;
	std::shared_ptr<const Owned> owner;
	TaskRun* run_;
	TaskWaiter* waiters = nullptr;
	std::exception_ptr failure_;
	std::source_location where;
	int holders = 0;
	TaskOutcome outcome_ = TaskOutcome::Running;
	bool observed = false;
};

// A reference-counted handle to a task of any result type. Dropping it does not stop the task.
class AnyTask {
public:
	AnyTask() = default;
	explicit AnyTask(TaskPromise* promise) : promise(promise) { promise->Hold(); }
	AnyTask(const AnyTask& other) : promise(other.promise) {
		if (promise) promise->Hold();
	}
	AnyTask(AnyTask&& other) noexcept : promise(std::exchange(other.promise, nullptr)) {}
	AnyTask& operator=(AnyTask other) noexcept {
		std::swap(promise, other.promise);
		return *this;
	}
	~AnyTask() {
		if (promise) promise->LetGo();
	}

	explicit operator bool() const { return promise != nullptr; }
	TaskOutcome outcome() const { return promise->outcome(); }
	bool isEnded() const { return outcome() != TaskOutcome::Running; }
	const std::exception_ptr& failure() const { return promise->failure(); }
	// Calls the function when the task has ended, at once if it has. The task then counts as awaited.
	void WhenEnded(std::function<void()> function) const;
	// Fire and forget: the task runs on, and its exception, if any, is logged.
	void Forget() { *this = {}; }

protected:
	TaskPromise* promise = nullptr;
};

template<class T>
class Promise;

// The return type of a coroutine with the result T; see the top of this file. Await it, keep it, or Forget it.
template<class T = void>
class [[nodiscard]] Task : public AnyTask {
public:
	Task() = default;
	explicit Task(Promise<T>* promise) : AnyTask(promise) {}

	// The result of a task that has ended; throws its failure. What cannot be copied is moved out, so it is read once.
	T result() const { return Result(!std::is_copy_constructible_v<T>); }

	class Awaiter {
	public:
		explicit Awaiter(Task task) : task(std::move(task)) {}
		Awaiter(const Awaiter&) = delete;
		~Awaiter() = default;
		bool await_ready() const { return task.isEnded(); }
		void await_suspend(std::coroutine_handle<> coroutine) {
			waiter.coroutine = coroutine;
			task.promise->AddWaiter(waiter);
		}
		// The result is moved out when this is the only handle.
		T await_resume() const { return task.Result(!std::is_copy_constructible_v<T> || task.promise->heldOnce()); }

	private:
		Task task;
		TaskWaiter waiter;
	};
	Awaiter operator co_await() const& { return Awaiter(*this); }
	Awaiter operator co_await() && { return Awaiter(std::move(*this)); }

private:
	T Result(bool moves) const;
};

// The promise type of a Task<T>. It stores the result.
template<class T>
class Promise : public TaskPromise {
public:
	using TaskPromise::TaskPromise;

	Task<T> get_return_object(std::source_location where = std::source_location::current()) {
		return TaskFor(std::coroutine_handle<Promise>::from_promise(*this), where);
	}
	template<class Value>
	void return_value(Value&& value) {
		result.emplace(std::forward<Value>(value));
		Succeeded();
	}

	std::optional<T> result;

protected:
	Task<T> TaskFor(std::coroutine_handle<> frame, const std::source_location& where) {
		StartedAt(frame, where);
		return Task<T>(this);
	}
};

template<>
class Promise<void> : public TaskPromise {
public:
	using TaskPromise::TaskPromise;

	Task<> get_return_object(std::source_location where = std::source_location::current()) {
		return TaskFor(std::coroutine_handle<Promise>::from_promise(*this), where);
	}
	void return_void() { Succeeded(); }

protected:
	Task<> TaskFor(std::coroutine_handle<> frame, const std::source_location& where) {
		StartedAt(frame, where);
		return Task<>(this);
	}
};

template<class T>
T Task<T>::Result([[maybe_unused]] bool moves) const {
	promise->Observe();
	if constexpr (!std::is_void_v<T>) {
		T& result = *static_cast<Promise<T>&>(*promise).result;
		if constexpr (std::is_copy_constructible_v<T>) {
			if (!moves) return result;
		}
		return std::move(result);
	}
}

// The promise type of a lambda coroutine. The closure type is incomplete until the body has been parsed, so the check
// for captures is in the destructor, which is instantiated last.
template<class Base, class Closure>
class WithoutCaptures : public Base {
public:
	using Base::Base;
	~WithoutCaptures() { static_assert(std::is_empty_v<Closure>, "a task must not capture: pass it as a parameter"); }
	auto get_return_object(std::source_location where = std::source_location::current()) {
		return this->TaskFor(std::coroutine_handle<WithoutCaptures>::from_promise(*this), where);
	}
};

// Selects a coroutine's promise type, and rejects parameters that could dangle.
template<class T, class... Parameters>
struct PromiseFor {
	using Type = Promise<T>;
};

template<class First>
inline constexpr bool isClosure = !requires { sizeof(std::remove_cvref_t<First>); };

template<class T, class First, class... Rest>
struct PromiseFor<T, First, Rest...> {
	static_assert((!std::is_reference_v<Rest> && ...), "a task takes its parameters by value");
	static constexpr bool isValid() {
		if constexpr (isClosure<First> || !std::is_reference_v<First>) return true;
		// A generic lambda is complete when its body is read; an empty one captures nothing.
		else
			return std::derived_from<std::remove_cvref_t<First>, Owned> || std::is_empty_v<std::remove_cvref_t<First>>;
	}
	static_assert(isValid(), "a task is a free function, a member of an Owned or a lambda, with parameters by value");
	using Type =
		std::conditional_t<isClosure<First>, WithoutCaptures<Promise<T>, std::remove_cvref_t<First>>, Promise<T>>;
};

} // namespace velmora

template<class T, class... Parameters>
struct std::coroutine_traits<velmora::Task<T>, Parameters...> {
	using promise_type = typename velmora::PromiseFor<T, Parameters...>::Type;
};

namespace velmora {

// A task that has already ended.
template<class T>
Task<std::decay_t<T>> Finished(T value) {
	co_return value;
}
inline Task<> Finished() { co_return; }

} // namespace velmora
