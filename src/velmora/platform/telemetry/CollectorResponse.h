#pragma once

#include "velmora/base/records/Members.h"

#include <string>

namespace velmora {

// The metrics collector's response on success.
struct TelemetryResponse {
	void List(Members&) {}
};

// The metrics collector's response on failure.
struct ErrorResponse {
	std::int32_t code = 0;
	std::string message;

	void List(Members& m) { m("code", code)("message", message); }
};

} // namespace velmora
