#pragma once

#include <functional>

namespace velmora {

// Chooses the thread on which a client receives events from its transport. Thread-safe.
class IKorvaneQueueDispatcher {
public:
	virtual ~IKorvaneQueueDispatcher() = default;
	virtual void Dispatch(std::function<void()> action) = 0;
};

// Runs actions on the main thread in the next frame, in order. Exceptions are logged and do not stop later actions.
class MainQueueDispatcher : public IKorvaneQueueDispatcher {
public:
	static constexpr const char* ExceptionErrorMessage = "Exception ocurred on dispatcher list";

	// With shouldThrowExceptions, exceptions are rethrown to the frame loop as unhandled.
	explicit MainQueueDispatcher(bool shouldThrowExceptions = false) : shouldThrowExceptions(shouldThrowExceptions) {}
	void Dispatch(std::function<void()> action) override;

private:
	const bool shouldThrowExceptions;
};

// Runs actions immediately on the transport's thread.
class NullKorvaneQueueDispatcher : public IKorvaneQueueDispatcher {
public:
	void Dispatch(std::function<void()> action) override { action(); }
};

} // namespace velmora
