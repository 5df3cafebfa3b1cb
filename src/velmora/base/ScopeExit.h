#pragma once

#include <utility>

namespace velmora {

// A scope guard: runs an action when its block is left, by return or by exception. In a coroutine that includes
// cancellation.
template<class Action>
class [[nodiscard]] ScopeExit {
public:
	explicit ScopeExit(Action action) : action(std::move(action)) {}
	~ScopeExit() { action(); }
	ScopeExit(const ScopeExit&) = delete;
	ScopeExit& operator=(const ScopeExit&) = delete;

private:
	Action action;
};

} // namespace velmora
