/*
 * Looks up headers and builds finished responses, whose outcome is given by the caller or derived
 * from the status.
 */
#include "velmora/engine/net/HttpResponse.h"

#include "velmora/base/text/Text.h"

namespace velmora {

// The view points into this response, so it must not outlive it.
std::string_view HttpResponse::Header(std::string_view name) const {
	for (const HttpHeader& header : headers) {
		if (EqualsIgnoreCase(header.name, name)) return header.value;
	}
	return {};
}

HttpResponse HttpResponse::Failed(HttpOutcome outcome, std::string error, std::int64_t status) {
	HttpResponse answer;
	answer.outcome = outcome;
	answer.status = status;
	answer.error = std::move(error);
	return answer;
}

HttpResponse HttpResponse::Of(std::int64_t status, std::string body) {
	HttpResponse answer;
	// Anything below 400 counts as success: 304 gives Success, 404 gives ProtocolError with the
	// error "HTTP status 404".
	answer.outcome = status < 400 ? HttpOutcome::Success : HttpOutcome::ProtocolError;
	answer.status = status;
	if (status >= 400) answer.error = "HTTP status " + std::to_string(status);
	answer.body = std::move(body);
	return answer;
}

} // namespace velmora
