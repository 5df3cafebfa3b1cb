#include "velmora/platform/core/networking/PlatformEngineWebRequest.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace velmora {

namespace {

PlatformEngineWebRequestResponse ResponseOf(const HttpResponse& answer) {
	PlatformEngineWebRequestResponse response;
	response.data = answer.body;
	response.statusCode = static_cast<std::int32_t>(answer.status);
	const bool isFailure = answer.outcome != HttpOutcome::Success && answer.outcome != HttpOutcome::InProgress;
	response.errorMessage = isFailure ? NameOf(answer.outcome) : answer.error;
	response.isError = isFailure || !IsBlank(answer.error);
	response.isTimeout = answer.error == "Request timeout";
	response.reason = answer.error;
	response.wasSent = answer.wasSent;
	TryParse(answer.Header("Retry-After"), response.retryAfterInSeconds);
	return response;
}

} // namespace

void PlatformEngineWebRequest::Send(Callback callback) {
	request.Send([callback = std::move(callback)](const HttpResponse& answer) { callback(ResponseOf(answer)); });
}

} // namespace velmora
