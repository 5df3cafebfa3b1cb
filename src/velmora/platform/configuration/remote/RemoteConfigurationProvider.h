#pragma once

#include "velmora/platform/configuration/providers/IConfigurationProvider.h"
#include "velmora/platform/configuration/remote/ConnectionManager.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"
#include "velmora/platform/core/options/PlatformEnvironment.h"

namespace velmora {
class IPlatformDeviceInfo;
class IPlatformIdentification;
class IPlatformLogger;
class IPlatformNetworkingInternal;
class ISingular;
} // namespace velmora

namespace velmora::Configuration {

struct GetScopesApiResponse {
	std::optional<OrderedMap<std::string, JsonValue>> configurations; // by scope name

	void List(Members& m) { m("configurations", configurations); }
};

// Fetches scopes from the remote configuration service. One GET request covers all scopes and carries filters about
// project, player, device and install, by which the service targets its response. No caching; the networking layer
// retries.
class RemoteConfigurationProvider : public IConfigurationProvider {
public:
	struct Services {
		std::shared_ptr<IPlatformNetworkingInternal> networking;
		std::shared_ptr<IPlatformIdentification> identification;
		std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
		std::shared_ptr<IPlatformLogger> logger;
		std::shared_ptr<ISingular> attribution; // may be null
	};

	// With an empty base URL, every fetch fails as "not reachable".
	RemoteConfigurationProvider(Services services, PlatformEnvironment environment, std::string baseUrl);

	ConfigSource configSource() const override { return ConfigSource::Remote; }
	const char* typeName() const override {
		return "Velmora.Platform.Configuration.Providers.RemoteConfigurationProvider";
	}
	Task<GetScopesResponse> GetScopes(std::vector<std::string> scopes, GetScopesArguments args) override;

private:
	HttpFields PlatformFilters() const;
	// Merges the platform's filters with the caller's, which take precedence.
	HttpFields GetAppFilters(const HttpFields& appFilters) const;
	GetScopesResponse ReadResponse(
		const std::vector<std::string>& scopes, const PlatformNetworkResponse<GetScopesApiResponse>& reply) const;

	const Services services;
	const PlatformEnvironment environment;
	const std::string baseUrl;
	ConnectionManager connectionManager;
};

} // namespace velmora::Configuration
