#include "velmora/platform/metagame/requests/MetagameQueueServerErrorHandler.h"

#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

void MetagameQueueServerErrorHandler::HandleQueuedRequestFailed(
	const MetagameRequest& request, const MetagameError& error) {
	if (!request.shouldHandleError()) return queue.FinishQueuedRequest(request);
	if (IsCriticalError(error)) {
		logger->LogWarning("<MetagameRequestHandler> Invalid queued request {0} in context. Invoking abort callback.",
			{}, {request.ToText()});
		queue.ResetQueue();
	}
	abortCallback(request, error);
}

bool MetagameQueueServerErrorHandler::IsCriticalError(const MetagameError& error) {
	constexpr std::string_view FirstCriticalStatus = "400";
	if (!error.message.empty() || error.code.size() < FirstCriticalStatus.size()) return true;
	const std::string status = error.code.substr(error.code.size() - FirstCriticalStatus.size());
	return status.find_first_not_of("0123456789") != std::string::npos || status >= FirstCriticalStatus;
}

} // namespace velmora
