/*
 * Reads the claims out of a JSON Web Token by turning its middle part from Base64url into standard
 * Base64, decoding it and parsing the result as JSON. A malformed token ends in one log line and
 * an empty result, not in an exception.
 */
#include "velmora/platform/core/identity/JWTHelper.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

namespace {

std::string ConvertFromBase64Url(std::string text) {
	text = Replace(Replace(text, "-", "+"), "_", "/");
	// Base64url may leave out the padding, so the length is rounded up to a multiple of four: 6
	// characters become 8 with two "=", while 8 stay 8.
	text.resize((text.size() + 3) / 4 * 4, '=');
	return text;
}

} // namespace

JWTHelper::JWTHelper(const std::shared_ptr<IPlatformLogger>& logger)
	: logger(logger ? logger->Extend()->WithPrefix("[JWTHelper]") : nullptr) {}

void JWTHelper::LogFailure(const std::string& message) const {
	if (logger) logger->LogError(message);
}

std::optional<JsonValue> JWTHelper::DecodePayload(const std::string& jwt) const {
	const std::vector<std::string> parts = Split(jwt, ".");
	// The order of the checks matters: parts[1] is read only once there are known to be exactly
	// three parts.
	std::string failure;
	if (jwt.empty())
		failure = "JWT token is null or empty";
	else if (parts.size() != 3)
		failure = Format("Invalid JWT structure. Expected 3 parts, got {0}", parts.size());
	else if (parts[1].empty())
		failure = "JWT payload part is empty";
	if (!failure.empty()) {
		LogFailure(failure);
		return std::nullopt;
	}
	try {
		JsonValue payload = JsonValue::Parse(FromBase64(ConvertFromBase64Url(parts[1])));
		if (payload.IsObject()) return payload;
		LogFailure(payload.IsNull()
				? "Deserialized payload is null"
				: "Invalid JSON format in JWT payload. Exception: it is " + std::string(payload.kindText()));
	} catch (const FormatException& exception) {
		LogFailure("Invalid Base64 format in JWT payload. Exception: " + exception.message());
	} catch (const JsonException& exception) {
		LogFailure("Invalid JSON format in JWT payload. Exception: " + exception.message());
	} catch (const std::exception&) {
		LogFailure("Failed to decode JSON Web Token. Exception: " + TextOf(std::current_exception()));
	}
	return std::nullopt;
}

} // namespace velmora
