#pragma once

#include "platform/configuration/IConfiguration.h"
#include "platform/configuration/providers/GetScopesResponse.h"

namespace Velmora::Configuration {

// One source of scopes: a link of the manager's chain of responsibility. It answers with the scopes that it has and an
// error for each that it lacks. Time-out and cancellation are the manager's business.
class IConfigurationProvider : public Owned {
public:
	virtual ConfigSource configSource() const = 0;
	// Names the provider in the metrics of time-outs and exceptions.
	virtual const char* typeName() const = 0;
	virtual Task<GetScopesResponse> GetScopes(std::vector<std::string> scopes, GetScopesArguments args) = 0;
};

// "[Configuration][Source=Remote] " and the text.
std::string SourceMessage(ConfigSource source, std::string_view text);
// An error with such a message.
ErrorMetadata SourceError(ConfigSource source, ConfigurationErrorType type, std::string_view text,
	std::string scope = ConfigurationConstants::UnspecifiedScope);

// Those that several providers raise.
GetScopesResponse NoScopesResponse(ConfigSource source);
ErrorMetadata FileNotFoundError(ConfigSource source, const std::string& scope, const std::string& fileName);
ErrorMetadata DeserializationError(
	ConfigSource source, ConfigurationErrorType type, const std::string& scope, const std::exception_ptr& failure);

// For a scope's createdAt: Unix seconds by the device's clock.
std::int64_t ConfigurationTimestamp();
// Throws a JsonException for anything but a JSON object.
JsonValue ParseObject(std::string_view text);

} // namespace Velmora::Configuration
