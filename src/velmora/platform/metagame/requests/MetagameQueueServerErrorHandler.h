#pragma once

#include "velmora/platform/metagame/requests/MetagameRequest.h"

namespace velmora {

// The operations on the queue that an error handler may use.
class IMetagameClientQueueWriteAccess {
public:
	virtual ~IMetagameClientQueueWriteAccess() = default;
	// Removes the request from the head of the queue and sends the next one.
	virtual void FinishQueuedRequest(const MetagameRequest& request) = 0;
	// Removes all queued requests. Unanswered ones are cancelled.
	virtual void ResetQueue() = 0;
};

// Handles failures of queued requests. The failed request is still at the head of the queue.
class IMetagameQueueServerErrorHandler {
public:
	virtual ~IMetagameQueueServerErrorHandler() = default;
	virtual void HandleQueuedRequestFailed(const MetagameRequest& request, const MetagameError& error) = 0;
};

// The default error handling. Since later requests may depend on the failed one, any error closes the connection, and a
// critical error also clears the queue. Requests with shouldHandleError = false are skipped instead.
class MetagameQueueServerErrorHandler : public IMetagameQueueServerErrorHandler {
public:
	using AbortCallback = std::function<void(const MetagameRequest& request, const MetagameError& error)>;

	MetagameQueueServerErrorHandler(
		IMetagameClientQueueWriteAccess& queue, std::shared_ptr<IPlatformLogger> logger, AbortCallback abortCallback)
		: queue(queue), logger(std::move(logger)), abortCallback(std::move(abortCallback)) {}

	void HandleQueuedRequestFailed(const MetagameRequest& request, const MetagameError& error) override;
	// Every error is critical, except those without a message whose code ends in three digits below 400.
	static bool IsCriticalError(const MetagameError& error);

private:
	IMetagameClientQueueWriteAccess& queue;
	const std::shared_ptr<IPlatformLogger> logger;
	const AbortCallback abortCallback;
};

} // namespace velmora
