#pragma once

#include "base/records/Members.h"

#include <string>

namespace Velmora {

// What the metrics collector answers when all went well.
struct TelemetryResponse {
	void List(Members&) {}
};

// What it answers otherwise.
struct ErrorResponse {
	std::int32_t code = 0;
	std::string message;

	void List(Members& m) { m("code", code)("message", message); }
};

} // namespace Velmora
