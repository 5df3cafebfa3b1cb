#pragma once

#include "velmora/engine/tasks/Task.h"

#include <atomic>
#include <vector>

namespace velmora {

class CompletionWait;

// The type-erased shared state of a Completion.
class CompletionCore {
public:
	// The first to claim may set the outcome, whichever thread it is on.
	bool Claim() { return !claimed.exchange(true); }
	void Publish(std::shared_ptr<CompletionCore> self, TaskOutcome outcome, std::exception_ptr failure = nullptr);

	TaskOutcome outcome() const { return outcome_; }
	const std::exception_ptr& failure() const { return failure_; }

private:
	void Open(TaskOutcome outcome, std::exception_ptr failure);

	std::atomic<bool> claimed = false;
	TaskOutcome outcome_ = TaskOutcome::Running;
	std::exception_ptr failure_;
	std::vector<CompletionWait*> waits;

	friend class CompletionWait;
};

// The awaiter that suspends a coroutine until a Completion ends or a token is cancelled.
class CompletionWait : public Wait {
public:
	CompletionWait(std::shared_ptr<CompletionCore> core, CancellationToken token)
		: core(std::move(core)), token(std::move(token)) {}

	bool await_ready();
	template<class Promise>
	bool await_suspend(std::coroutine_handle<Promise> handle) {
		return Enter(handle, handle.promise().run());
	}
	void await_resume();

private:
	bool Enter(std::coroutine_handle<> handle, TaskRun& run);
	void CancelNow();

	std::shared_ptr<CompletionCore> core;
	CancellationToken token;
	Token registration;
	std::shared_ptr<CompletionWait*> self; // nulled when the wait is over
	bool entering = false;

	friend class CompletionCore;
};

// A promise and future in one: a result that other code supplies, such as a response, a click or a worker's result. The
// first outcome wins, and the setter learns whether it did. Any number of tasks may await it, before or after. When set
// on another thread, it is published at the next update point.
template<class T = void>
class Completion {
	struct State : CompletionCore {
		std::optional<T> value;
	};

public:
	Completion() : state(std::make_shared<State>()) {}

	bool TrySet(T value) const {
		if (!state->Claim()) return false;
		state->value.emplace(std::move(value));
		state->Publish(state, TaskOutcome::Done);
		return true;
	}
	bool TryFail(std::exception_ptr failure) const {
		if (!state->Claim()) return false;
		state->Publish(state, TaskOutcome::Failed, std::move(failure));
		return true;
	}
	bool TryCancel() const {
		if (!state->Claim()) return false;
		state->Publish(state, TaskOutcome::Cancelled);
		return true;
	}
	bool isEnded() const { return state->outcome() != TaskOutcome::Running; }

	// Ends inside Cancel when the token is cancelled.
	Task<T> Wait(CancellationToken token = {}) const { return WaitFor(state, std::move(token)); }
	auto operator co_await() const { return Wait().operator co_await(); }

private:
	static Task<T> WaitFor(std::shared_ptr<State> state, CancellationToken token) {
		co_await CompletionWait(state, std::move(token));
		co_return *state->value;
	}

	std::shared_ptr<State> state;
};

template<>
class Completion<void> {
public:
	Completion() : state(std::make_shared<CompletionCore>()) {}

	bool TrySet() const { return End(TaskOutcome::Done); }
	bool TryFail(std::exception_ptr failure) const { return End(TaskOutcome::Failed, std::move(failure)); }
	bool TryCancel() const { return End(TaskOutcome::Cancelled); }
	bool isEnded() const { return state->outcome() != TaskOutcome::Running; }

	CompletionWait Wait(CancellationToken token = {}) const { return CompletionWait(state, std::move(token)); }
	CompletionWait operator co_await() const { return Wait(); }

private:
	bool End(TaskOutcome outcome, std::exception_ptr failure = nullptr) const {
		if (!state->Claim()) return false;
		state->Publish(state, outcome, std::move(failure));
		return true;
	}

	std::shared_ptr<CompletionCore> state;
};

} // namespace velmora
