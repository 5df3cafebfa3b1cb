#pragma once

#include "engine/tasks/MainThread.h"

#include <utility>

namespace Velmora::LocalizationInternal {

// A caller's callback, which runs on the main thread whichever thread calls it. It may be empty.
template<class... Arguments>
class MainThreadCallback {
public:
	MainThreadCallback() = default;
	explicit MainThreadCallback(std::function<void(Arguments...)> action) : action(std::move(action)) {}

	// Returns when the action has run, and throws what it threw.
	void Call(Arguments... arguments) const {
		if (action) MainThread::Run([&] { action(arguments...); });
	}

private:
	std::function<void(Arguments...)> action;
};

} // namespace Velmora::LocalizationInternal
