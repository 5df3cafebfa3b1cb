/*
 * Looks up each requested scope among the shipped assets and gathers the parsed objects and the
 * errors in one response. A missing or unreadable file adds an error and the loop continues with
 * the next name.
 */
#include "velmora/platform/configuration/providers/BuildConfigurationProvider.h"

#include "velmora/engine/assets/Assets.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora::Configuration {

namespace {

constexpr ConfigSource Source = ConfigSource::EngineJsonFiles;
constexpr const char* Extension = ".json";

} // namespace

Task<GetScopesResponse> BuildConfigurationProvider::GetScopes(std::vector<std::string> scopes, GetScopesArguments) {
	if (scopes.empty()) co_return NoScopesResponse(Source);
	GetScopesResponse response;
	for (const std::string& scope : scopes) {
		if (!IsBlank(scope)) ProcessScopeResponse(scope, response);
	}
	co_return response;
}

void BuildConfigurationProvider::ProcessScopeResponse(const std::string& scope, GetScopesResponse& response) const {
	// Directory "configs/live" and scope "shop" give "configs/live/shop". The catalogue takes the
	// extension separately.
	const std::string address = directory + "/" + scope;
	if (!Catalogue::Has(address, Extension))
		return response.SetError(FileNotFoundError(Source, scope, scope + Extension));
	try {
		// ParseObject throws before SetScope is reached, so a malformed file leaves an error and
		// no half-filled scope.
		response.SetScope({scope, ParseObject(Catalogue::Read(address, Extension)), Source, ConfigurationTimestamp()});
		logger->LogInfo(SourceMessage(Source, "scope '" + scope + "' found"));
	} catch (const Exception&) {
		response.SetError(DeserializationError(
			Source, ConfigurationErrorType::DeserializationFailedOnEngineJsonFile, scope, std::current_exception()));
	}
}

} // namespace velmora::Configuration
