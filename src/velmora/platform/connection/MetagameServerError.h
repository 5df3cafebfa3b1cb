#pragma once

#include "velmora/base/Exception.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"

namespace velmora {

// The game server answered a request with an error.
class MetagameServerError : public Exception {
public:
	using Metadata = OrderedMap<std::string, JsonValue>;

	MetagameServerError(std::string code, std::string message, Metadata metadata = {})
		: Exception(std::move(message)), code_(std::move(code)), metadata_(std::move(metadata)) {}

	const std::string& code() const { return code_; }
	const Metadata& metadata() const { return metadata_; }
	const char* typeName() const noexcept override { return "MetagameServerError"; }
	std::string ToText() const;

private:
	std::string code_;
	Metadata metadata_;
};

} // namespace velmora
