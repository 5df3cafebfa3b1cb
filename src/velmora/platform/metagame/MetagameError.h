#pragma once

#include "velmora/platform/connection/MetagameServerError.h"

namespace velmora {

// Why a request failed. Callers of IMetagameConnection receive it as a MetagameServerError.
struct MetagameError {
	std::string code;
	std::string message;
	MetagameServerError::Metadata metadata = {};

	// Ignores the order of the metadata.
	bool operator==(const MetagameError& other) const {
		return code == other.code && message == other.message && ToJsonValue(metadata) == ToJsonValue(other.metadata);
	}
	std::string ToText() const { return code + ": " + message; }
	MetagameServerError ToException() const { return {code, message, metadata}; }
};

} // namespace velmora
