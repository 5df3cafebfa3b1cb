#pragma once

#include "platform/metagame/requests/MetagameRequest.h"

namespace Velmora {

// What an error policy may do to the queue.
class IMetagameClientQueueWriteAccess {
public:
	virtual ~IMetagameClientQueueWriteAccess() = default;
	// Takes the request off the head and sends the next.
	virtual void FinishQueuedRequest(const MetagameRequest& request) = 0;
	// Drops all queued requests; those without an answer end as cancelled.
	virtual void ResetQueue() = 0;
};

// Decides what follows when a queued request fails. The request is still the head of the queue.
class IMetagameQueueServerErrorHandler {
public:
	virtual ~IMetagameQueueServerErrorHandler() = default;
	virtual void HandleQueuedRequestFailed(const MetagameRequest& request, const MetagameError& error) = 0;
};

// The default error policy. Later requests may rest on the one that failed, so any failure aborts, and a critical one
// empties the queue as well. A request can opt out; then the queue just moves on.
class MetagameQueueServerErrorHandler : public IMetagameQueueServerErrorHandler {
public:
	using AbortCallback = std::function<void(const MetagameRequest& request, const MetagameError& error)>;

	MetagameQueueServerErrorHandler(
		IMetagameClientQueueWriteAccess& queue, std::shared_ptr<IPlatformLogger> logger, AbortCallback abortCallback)
		: queue(queue), logger(std::move(logger)), abortCallback(std::move(abortCallback)) {}

	void HandleQueuedRequestFailed(const MetagameRequest& request, const MetagameError& error) override;
	// All are, except those without a message whose code ends in three digits below 400.
	static bool IsCriticalError(const MetagameError& error);

private:
	IMetagameClientQueueWriteAccess& queue;
	const std::shared_ptr<IPlatformLogger> logger;
	const AbortCallback abortCallback;
};

} // namespace Velmora
