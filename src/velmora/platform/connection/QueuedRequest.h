#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/connection/MetagameServerError.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

struct QueuedRequestOptions {
	// If false, a failure neither stops the queue nor closes the connection.
	bool shouldHandleError = true;
};

struct QueuedRequestMetadata {
	std::int32_t identifier = 0;
	std::string route;
	QueuedRequestOptions options;
};

// A request in the queue. Its task is cancelled when the request is cancelled or dropped.
template<class T = void>
struct QueuedRequest {
	QueuedRequestMetadata metadata;
	Task<Result<T>> result;
};

// Custom error handling for queued requests. A failed request stays at the head of the queue and blocks it until it is
// cancelled. Cancelling removes it only if the option removeCanceledQueuedRequests is set.
class IMetagameConnectionQueueServerErrorHandler {
public:
	virtual ~IMetagameConnectionQueueServerErrorHandler() = default;
	virtual void HandleQueuedRequestFailure(
		const QueuedRequestMetadata& requestMetadata, const MetagameServerError& error) = 0;
};

} // namespace velmora
