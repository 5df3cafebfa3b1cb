#pragma once

#include "platform/configuration/ConfigurationMetrics.h"
#include "platform/configuration/ConfigurationOptions.h"
#include "platform/configuration/cache/IDiskCacheWriter.h"
#include "platform/configuration/providers/IConfigurationProvider.h"

namespace Velmora {
class IPlatformLogger;
}

namespace Velmora::Configuration {

// The platform's configuration service. It owns no source: it asks a chain of providers, each for the scopes that are
// still missing, bounds the remote one by a time-out, counts the outcome, and hands what came from the service to the
// disk cache for the next start. Disposing it cancels the fetches under way.
class ConfigurationManager : public Owned, public IConfiguration, public IDisposable {
public:
	using Providers = std::vector<std::shared_ptr<IConfigurationProvider>>;

	ConfigurationManager(ConfigurationOptions options, Providers configurationProviders,
		std::shared_ptr<IDiskCacheWriter> diskCacheWriter, IPlatformLogger& platformLogger, IPlatformMetrics& metrics);
	// Fetches the default scope into memory, unless the options say not to, and then tells their callback.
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
	// One call of FetchScopes.
	struct Fetch {
		const char* signature; // for messages
		GetScopesArguments args;
		std::size_t scopesRequested;
		bool remoteProviderIncluded;
	};

	// Every failure but a cancellation becomes an error of the response, under the given name.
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
	OrderedMap<std::string, JsonValue> cachedObject; // filled by the callback fetches only
};

} // namespace Velmora::Configuration
