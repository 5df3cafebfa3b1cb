#pragma once

#include "velmora/engine/tasks/MainThread.h"

#include <utility>

namespace velmora::LocalizationInternal {

// A callback that always runs on the main thread, whichever thread calls it. May be empty.
template<class... Arguments>
class MainThreadCallback {
public:
	MainThreadCallback() = default;
	explicit MainThreadCallback(std::function<void(Arguments...)> action) : action(std::move(action)) {}

	// Blocks until the callback has run, and rethrows its exception.
	void Call(Arguments... arguments) const {
		if (action) MainThread::Run([&] { action(arguments...); });
	}

private:
	std::function<void(Arguments...)> action;
};

} // namespace velmora::LocalizationInternal
