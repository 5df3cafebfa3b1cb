#pragma once

#include "velmora/base/json/Json.h"

#include <memory>
#include <optional>

namespace velmora {

class IPlatformLogger;

// Decodes JSON Web Tokens. It does not verify the signature, so the claims prove nothing about who sent the token.
class JWTHelper {
public:
	explicit JWTHelper(const std::shared_ptr<IPlatformLogger>& logger = nullptr);

	// The claims as a JSON object; empty when the token cannot be decoded. The log tells why, without the token.
	std::optional<JsonValue> DecodePayload(const std::string& jwt) const;

private:
	void LogFailure(const std::string& message) const;

	std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora
