#pragma once

#include "velmora/base/Enum.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

ENUM(HttpOutcome, InProgress, Success, ConnectionError, ProtocolError, DataProcessingError);

struct HttpHeader {
	std::string name;
	std::string value;
	bool isForHostOnly = false; // requests only: dropped by a redirect to another host
};

// The result of a request. A connection error has status 0 and no body; an HTTP error status still has its body.
struct HttpResponse {
	HttpOutcome outcome = HttpOutcome::InProgress;
	std::int64_t status = 0;
	std::string error; // empty on success; "Request timeout" when time ran out
	std::string body;
	std::vector<HttpHeader> headers;
	bool wasSent = true; // false without a connection: the server cannot have received the request

	bool isSuccess() const { return outcome == HttpOutcome::Success; }
	// The first header of that name, case-insensitive; empty when there is none.
	std::string_view Header(std::string_view name) const;

	static HttpResponse Failed(HttpOutcome outcome, std::string error, std::int64_t status = 0);
	// Success below 400, else a protocol error.
	static HttpResponse Of(std::int64_t status, std::string body);
};

} // namespace velmora
