#pragma once

#include "engine/tasks/Task.h"
#include "platform/connection/MetagameServerError.h"
#include "platform/core/Result.h"

namespace Velmora {

struct QueuedRequestOptions {
	// False: after a failure the queue just moves on, and the connection stays.
	bool shouldHandleError = true;
};

struct QueuedRequestMetadata {
	std::int32_t identifier = 0;
	std::string route;
	QueuedRequestOptions options;
};

// A request that has taken its place in the queue. The task ends as cancelled when the request is cancelled or dropped.
template<class T = void>
struct QueuedRequest {
	QueuedRequestMetadata metadata;
	Task<Result<T>> result;
};

// Replaces the default policy for queued requests that fail. The failed request stays at the head of the queue until
// it is cancelled, which removes it only with the option removeCanceledQueuedRequests.
class IMetagameConnectionQueueServerErrorHandler {
public:
	virtual ~IMetagameConnectionQueueServerErrorHandler() = default;
	virtual void HandleQueuedRequestFailure(
		const QueuedRequestMetadata& requestMetadata, const MetagameServerError& error) = 0;
};

} // namespace Velmora
