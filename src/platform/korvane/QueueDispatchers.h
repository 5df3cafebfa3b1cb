#pragma once

#include <functional>

namespace Velmora {

// Decides on which thread a client hears what the transport reports. May be called from any thread.
class IKorvaneQueueDispatcher {
public:
	virtual ~IKorvaneQueueDispatcher() = default;
	virtual void Dispatch(std::function<void()> action) = 0;
};

// Runs actions on the main thread at the next frame, in order. One that fails is logged, and the next still runs.
class MainQueueDispatcher : public IKorvaneQueueDispatcher {
public:
	static constexpr const char* ExceptionErrorMessage = "Exception ocurred on dispatcher list";

	// With shouldThrowExceptions a failure goes to the frame loop, as an unhandled exception.
	explicit MainQueueDispatcher(bool shouldThrowExceptions = false) : shouldThrowExceptions(shouldThrowExceptions) {}
	void Dispatch(std::function<void()> action) override;

private:
	const bool shouldThrowExceptions;
};

// Runs actions at once, on the transport's thread.
class NullKorvaneQueueDispatcher : public IKorvaneQueueDispatcher {
public:
	void Dispatch(std::function<void()> action) override { action(); }
};

} // namespace Velmora
