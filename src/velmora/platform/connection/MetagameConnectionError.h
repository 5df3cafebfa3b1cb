#pragma once

#include "velmora/base/Exception.h"

namespace velmora {

// The connection with the game server could not be opened, or broke.
class MetagameConnectionError final : public Exception {
public:
	MetagameConnectionError() : Exception({}) {}
	MetagameConnectionError(std::string code, std::string message)
		: Exception(std::move(message)), code_(std::move(code)) {}

	const std::string& code() const { return code_; }
	const char* typeName() const noexcept override { return "MetagameConnectionError"; }
	std::string ToText() const {
		return "MetagameConnectionError: Code=" + code_ + ", Exception=" + typeName() + ": " + message();
	}

private:
	std::string code_;
};

} // namespace velmora
