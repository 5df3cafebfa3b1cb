#include "velmora/platform/configuration/ConfigurationMetrics.h"

#include "velmora/platform/configuration/providers/GetScopesResponse.h"
#include "velmora/platform/telemetry/IPlatformMetrics.h"

#include <map>

namespace velmora::Configuration {

using namespace ConfigurationConstants;

ConfigurationMetrics::ConfigurationMetrics(IPlatformMetrics& metrics)
	: successCounter(
		  metrics.CreateCounter(SuccessMetricName, "Configuration Manager SDK Counter: fetch scopes successfully")),
	  errorCounter(
		  metrics.CreateCounter(ErrorMetricName, "Configuration Manager SDK Counter: fetch scopes unsuccessfully")),
	  fallbackCounter(metrics.CreateCounter(FallbackMetricName,
		  "Configuration Manager SDK Counter: fetch scopes successfully using a fallback configuration provider")),
	  failureCounter(
		  metrics.CreateCounter(FailureMetricName, "Configuration Manager SDK Counter: internal errors by type")) {}

void ConfigurationMetrics::CountOutcome(const GetScopesResponse& response, std::size_t scopesRequested) const {
	std::map<ConfigSource, std::size_t> countBySource;
	for (const auto& [name, scope] : response.configScopesMap()) ++countBySource[scope.configSource];
	if (countBySource[ConfigSource::Remote] == scopesRequested) return successCounter->Add(1);
	errorCounter->Add(1);
	for (const auto& [source, count] : countBySource) {
		if (source != ConfigSource::Remote) fallbackCounter->Add(1, {{"provider", NameOf(source)}});
	}
}

void ConfigurationMetrics::CountFailures(const GetScopesResponse& response) const {
	for (const ErrorMetadata& error : response.errors()) {
		failureCounter->Add(1,
			{{"error_type", NameOf(error.errorType)}, {"scope", error.scopeName}, {"provider", error.configProvider}});
	}
}

} // namespace velmora::Configuration
