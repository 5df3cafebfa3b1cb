#pragma once

#include "base/json/Json.h"

#include <memory>
#include <optional>

namespace Velmora {

class IPlatformLogger;

// Reads what a JSON Web Token says. It does not check the signature, so it proves nothing about who sent the token.
class JWTHelper {
public:
	explicit JWTHelper(const std::shared_ptr<IPlatformLogger>& logger = nullptr);

	// The claims as a JSON object; absent when the token cannot be read, which is logged without the token.
	std::optional<JsonValue> DecodePayload(const std::string& jwt) const;

private:
	void LogFailure(const std::string& message) const;

	std::shared_ptr<IPlatformLogger> logger;
};

} // namespace Velmora
