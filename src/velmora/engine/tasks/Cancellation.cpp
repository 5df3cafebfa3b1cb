/*
 * Runs registered actions once when a source is cancelled. Sources and tokens share one
 * CancellationState, whose lock guards the list of actions but is not held while an action runs,
 * so actions may use the same token again. A linked source registers an action on another token
 * that cancels its own state.
 */
#include "velmora/engine/tasks/Cancellation.h"

#include "velmora/base/Exception.h"

#include <algorithm>
#include <atomic>
#include <mutex>

namespace velmora {

class CancellationState {
public:
	std::atomic<bool> cancelled = false;

	Token Register(const std::shared_ptr<CancellationState>& self, std::function<void()> action) {
		{
			std::lock_guard guard(lock);
			if (!cancelled) {
				auto id = ++lastId;
				actions.push_back({id, std::move(action)});
				return MakeToken([weak = std::weak_ptr(self), id] {
					if (auto state = weak.lock()) state->Forget(id);
				});
			}
		}
		// Outside the lock, since the action may use this token and the mutex is not recursive.
		action();
		return MakeToken(nullptr);
	}

	void Cancel() {
		std::vector<Entry> due;
		{
			std::lock_guard guard(lock);
			// Flag and list change under one lock, so a concurrent Register either joins this
			// batch or sees the flag and runs its action itself.
			if (cancelled.exchange(true)) return;
			due.swap(actions);
			running = &due;
		}
		std::exception_ptr failure;
		for (std::size_t i = 0; i < due.size(); ++i) {
			std::function<void()> action;
			{
				std::lock_guard guard(lock);
				// Taking the action out under the lock decides who has it: from here on, Forget
				// finds it empty and does not wait for it to finish.
				action = std::exchange(due[i].action, nullptr);
			}
			if (!action) continue;
			try {
				action();
			} catch (...) {
				if (!failure) failure = std::current_exception();
			}
		}
		{
			std::lock_guard guard(lock);
			running = nullptr;
		}
		if (failure) std::rethrow_exception(failure);
	}

private:
	struct Entry {
		int id;
		std::function<void()> action;
	};

	// An action may unregister another one that is due in the same Cancel.
	void Forget(int id) {
		// Declared before the guard, so what the action captured is destroyed after unlocking and
		// may call in here again.
		std::function<void()> dropped;
		std::lock_guard guard(lock);
		auto& entries = running ? *running : actions;
		auto found = std::find_if(entries.begin(), entries.end(), [&](auto& entry) { return entry.id == id; });
		if (found == entries.end()) return;
		dropped = std::exchange(found->action, nullptr);
		// During Cancel the emptied entry stays, as erasing it would shift the indices of that
		// loop.
		if (!running) entries.erase(found);
	}

	std::mutex lock;
	std::vector<Entry> actions;
	std::vector<Entry>* running = nullptr;
	int lastId = 0;
};

bool CancellationToken::isCancelled() const { return state && state->cancelled.load(std::memory_order_acquire); }

void CancellationToken::ThrowIfCancelled() const {
	if (isCancelled()) throw Cancelled();
}

Token CancellationToken::Register(std::function<void()> action) const {
	return state ? state->Register(state, std::move(action)) : MakeToken(nullptr);
}

CancellationSource::CancellationSource() : state(std::make_shared<CancellationState>()) {}

CancellationSource::CancellationSource(std::initializer_list<CancellationToken> linked) : CancellationSource() {
	for (const auto& token : linked) {
		// A token that is already cancelled runs this at once, so the new source starts out
		// cancelled.
		links.push_back(token.Register([state = state] { state->Cancel(); }));
	}
}

CancellationSource& CancellationSource::operator=(CancellationSource&& other) noexcept {
	std::swap(state, other.state);
	std::swap(links, other.links);
	return *this;
}

CancellationSource::~CancellationSource() {
	for (const auto& link : links) link->Dispose();
}

void CancellationSource::Cancel() {
	// The owner of this source may go while its actions run.
	auto hold = state;
	hold->Cancel();
}

CancellationToken CancellationSource::Replace(std::initializer_list<CancellationToken> linked) {
	CancellationSource old = std::exchange(*this, CancellationSource(linked));
	// Taken before the old actions run, as one of them may replace or destroy this source.
	CancellationToken renewed = token();
	old.Cancel();
	return renewed;
}

} // namespace velmora
