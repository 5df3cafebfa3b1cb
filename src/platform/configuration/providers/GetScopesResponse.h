#pragma once

#include "platform/configuration/ConfigurationConstants.h"
#include "platform/configuration/Scopes.h"

namespace Velmora::Configuration {

// Hosts search the message of a failed fetch for these names, so they must not change.
ENUM(ConfigurationErrorType, InvalidScopeArgument, ProviderNotFound, TimeoutException, UnexpectedException,
	InternetNotReachable, RemoteRequestFailed, RemoteBadResponse, DeserializationFailedOnRemote, ScopeNotFoundOnRemote,
	GameVersionDoesNotMatch, DeserializationFailedOnDiskCache, ScopeNotFoundOnDiskCache, DirectoryNotFound,
	FileNotFound, DeserializationFailedOnEngineJsonFile, ScopeNotFoundOnEngineJsonFiles);

// One problem of a fetch.
struct ErrorMetadata {
	std::string message;
	ConfigurationErrorType errorType{};
	std::string scopeName = ConfigurationConstants::UnspecifiedScope;
	std::string configProvider = ConfigurationConstants::UnspecifiedProvider;
};

// What one provider, or the whole chain, has found and what went wrong on the way.
class GetScopesResponse {
public:
	GetScopesResponse() = default;
	explicit GetScopesResponse(ErrorMetadata error) { SetError(std::move(error)); }

	// Replaces a scope of the same name.
	void SetScope(ConfigScope scope);
	void SetError(ErrorMetadata error) { errors_.push_back(std::move(error)); }
	// The other's scopes and errors, after these.
	void Append(const GetScopesResponse& other);

	const Scopes::Map& configScopesMap() const { return scopes; }
	const std::vector<ErrorMetadata>& errors() const { return errors_; }
	// One line for each error: [FileNotFound:'...'].
	std::string ErrorMessages() const;

private:
	Scopes::Map scopes;
	std::vector<ErrorMetadata> errors_;
};

} // namespace Velmora::Configuration
