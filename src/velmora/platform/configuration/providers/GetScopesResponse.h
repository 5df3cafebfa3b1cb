#pragma once

#include "velmora/platform/configuration/ConfigurationConstants.h"
#include "velmora/platform/configuration/Scopes.h"

namespace velmora::Configuration {

// Games search failure messages for these names, so they must not change.
ENUM(ConfigurationErrorType, InvalidScopeArgument, ProviderNotFound, TimeoutException, UnexpectedException,
	InternetNotReachable, RemoteRequestFailed, RemoteBadResponse, DeserializationFailedOnRemote, ScopeNotFoundOnRemote,
	GameVersionDoesNotMatch, DeserializationFailedOnDiskCache, ScopeNotFoundOnDiskCache, DirectoryNotFound,
	FileNotFound, DeserializationFailedOnEngineJsonFile, ScopeNotFoundOnEngineJsonFiles);

// An error that occurred during a fetch.
struct ErrorMetadata {
	std::string message;
	ConfigurationErrorType errorType{};
	std::string scopeName = ConfigurationConstants::UnspecifiedScope;
	std::string configProvider = ConfigurationConstants::UnspecifiedProvider;
};

// The scopes found by one provider or by the whole chain, and the errors that occurred.
class GetScopesResponse {
public:
	GetScopesResponse() = default;
	explicit GetScopesResponse(ErrorMetadata error) { SetError(std::move(error)); }

	// Replaces an existing scope of the same name.
	void SetScope(ConfigScope scope);
	void SetError(ErrorMetadata error) { errors_.push_back(std::move(error)); }
	// Adds the scopes and errors of another response.
	void Append(const GetScopesResponse& other);

	const Scopes::Map& configScopesMap() const { return scopes; }
	const std::vector<ErrorMetadata>& errors() const { return errors_; }
	// One line per error, such as [FileNotFound:'...'].
	std::string ErrorMessages() const;

private:
	Scopes::Map scopes;
	std::vector<ErrorMetadata> errors_;
};

} // namespace velmora::Configuration
