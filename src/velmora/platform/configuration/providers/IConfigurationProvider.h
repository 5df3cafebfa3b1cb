#pragma once

#include "velmora/platform/configuration/IConfiguration.h"
#include "velmora/platform/configuration/providers/GetScopesResponse.h"

namespace velmora::Configuration {

// A source of scopes, one link in the configuration manager's chain of responsibility. It returns the scopes that it
// has, and an error for each that it lacks. The manager handles timeouts and cancellation.
class IConfigurationProvider : public Owned {
public:
	virtual ConfigSource configSource() const = 0;
	// The provider's name in metrics about timeouts and exceptions.
	virtual const char* typeName() const = 0;
	virtual Task<GetScopesResponse> GetScopes(std::vector<std::string> scopes, GetScopesArguments args) = 0;
};

// Prefixes the text with its source: "[Configuration][Source=Remote] ".
std::string SourceMessage(ConfigSource source, std::string_view text);
// Creates an error whose message is prefixed by SourceMessage.
ErrorMetadata SourceError(ConfigSource source, ConfigurationErrorType type, std::string_view text,
	std::string scope = ConfigurationConstants::UnspecifiedScope);

// Errors that several providers report.
GetScopesResponse NoScopesResponse(ConfigSource source);
ErrorMetadata FileNotFoundError(ConfigSource source, const std::string& scope, const std::string& fileName);
ErrorMetadata DeserializationError(
	ConfigSource source, ConfigurationErrorType type, const std::string& scope, const std::exception_ptr& failure);

// The current Unix time, for ConfigScope::createdAt.
std::int64_t ConfigurationTimestamp();
// Throws a JsonException when the text is not a JSON object.
JsonValue ParseObject(std::string_view text);

} // namespace velmora::Configuration
