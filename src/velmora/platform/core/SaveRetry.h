#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Cancellation.h"

#include <functional>

namespace velmora {

// Saves again what could not be written, as on a full disk: every half minute, when the app goes to the background or
// quits, and a last time when it is disposed.
class SaveRetry : public Owned, public IDisposable {
public:
	// Called each time, so it does nothing when everything is written.
	explicit SaveRetry(std::function<void()> saveAgain);
	~SaveRetry() override { waiting.Cancel(); }
	void Dispose() override;

private:
	const std::function<void()> saveAgain;
	CancellationSource waiting;
	Disposables disposables;
};

} // namespace velmora
