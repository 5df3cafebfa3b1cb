#pragma once

#include <memory>

namespace Velmora {
class ICounter;
class IPlatformMetrics;
} // namespace Velmora

namespace Velmora::Configuration {

class GetScopesResponse;

// Counts how fetches end. The errors of a fetch that found some scopes reach no caller; they show only here.
class ConfigurationMetrics {
public:
	explicit ConfigurationMetrics(IPlatformMetrics& metrics);

	// A success when the service supplied everything; else an error, and a fallback for each other source that helped.
	void CountOutcome(const GetScopesResponse& response, std::size_t scopesRequested) const;
	void CountFailures(const GetScopesResponse& response) const;

private:
	std::shared_ptr<ICounter> successCounter;
	std::shared_ptr<ICounter> errorCounter;
	std::shared_ptr<ICounter> fallbackCounter;
	std::shared_ptr<ICounter> failureCounter;
};

} // namespace Velmora::Configuration
