#pragma once

#include "velmora/platform/configuration/ConfigurationMetrics.h"
#include "velmora/platform/configuration/ConfigurationOptions.h"
#include "velmora/platform/configuration/cache/IDiskCacheWriter.h"
#include "velmora/platform/configuration/providers/IConfigurationProvider.h"

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Configuration {

// Fetches configuration scopes from a chain of providers: remote service, disk cache, shipped files. Each provider is
// asked only for the scopes still missing. Remote scopes are saved to the disk cache, and the remote request has a
// timeout. Dispose cancels pending fetches.
class ConfigurationManager : public Owned, public IConfiguration, public IDisposable {
public:
	using Providers = std::vector<std::shared_ptr<IConfigurationProvider>>;

	ConfigurationManager(ConfigurationOptions options, Providers configurationProviders,
		std::shared_ptr<IDiskCacheWriter> diskCacheWriter, IPlatformLogger& platformLogger, IPlatformMetrics& metrics);
	// Fetches the default scope into memory, unless disabled by the options, then calls their `initialized` callback.
	void Initialize();
	void Dispose() override { lifetime.Cancel(); }

	Task<Result<Scopes>> FetchScopes(std::vector<std::string> scopes, GetScopesArguments args) override;
	Task<Result<Scopes>> FetchScopes(
		std::vector<std::string> scopes, ConfigSource configSource, GetScopesArguments args) override;
	Task<> CleanDiskCache() override { return diskCacheWriter->DeleteDirectory(); }

	void FetchManyFromRemote(
		std::function<void(const Result<>&)> finished, std::vector<std::string> scopes, HttpFields appFilters) override;
	bool GetByType(const TypeDescriptor& type, void* value, const std::string& scope) const override;

protected:
	void FetchScopeFromRemote(
		std::function<void(const Result<ConfigScope>&)> finished, std::string scope, HttpFields appFilters) override;

private:
	// The parameters of one call to FetchScopes.
	struct Fetch {
		const char* signature; // for log messages
		GetScopesArguments args;
		std::size_t scopesRequested;
		bool remoteProviderIncluded;
	};

	// Turns every exception except a cancellation into an error of the response, labelled with providerName.
	Task<GetScopesResponse> TryGetScopesFrom(std::shared_ptr<IConfigurationProvider> provider,
		std::vector<std::string> scopes, Fetch fetch, std::string providerName);
	Task<GetScopesResponse> GetScopesFrom(
		std::shared_ptr<IConfigurationProvider> provider, std::vector<std::string> scopes, GetScopesArguments args);
	Result<Scopes> ProcessResponse(GetScopesResponse response, const Fetch& fetch);
	void SaveRemoteScopes(const GetScopesResponse& response);

	Task<> FetchIntoMemory(
		std::vector<std::string> scopes, HttpFields appFilters, std::function<void(const Result<Scopes>&)> finished);
	std::string GetValidScopeName(const std::string& scope) const;

	const ConfigurationOptions options;
	const Providers configurationProviders;
	const std::shared_ptr<IDiskCacheWriter> diskCacheWriter;
	const std::shared_ptr<IPlatformLogger> logger;
	const ConfigurationMetrics metrics;
	CancellationSource lifetime;
	OrderedMap<std::string, JsonValue> cachedObject; // used by the deprecated callback functions only
};

} // namespace velmora::Configuration
