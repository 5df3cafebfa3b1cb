#pragma once

#include <memory>

namespace velmora {
class ICounter;
class IPlatformMetrics;
} // namespace velmora

namespace velmora::Configuration {

class GetScopesResponse;

// Metrics on how fetches end. When a fetch finds only some of its scopes, the errors are visible only here, since
// callers do not get them.
class ConfigurationMetrics {
public:
	explicit ConfigurationMetrics(IPlatformMetrics& metrics);

	// Counts a success when the service supplied all scopes, otherwise an error, plus a fallback for each other source
	// that supplied some.
	void CountOutcome(const GetScopesResponse& response, std::size_t scopesRequested) const;
	void CountFailures(const GetScopesResponse& response) const;

private:
	std::shared_ptr<ICounter> successCounter;
	std::shared_ptr<ICounter> errorCounter;
	std::shared_ptr<ICounter> fallbackCounter;
	std::shared_ptr<ICounter> failureCounter;
};

} // namespace velmora::Configuration
