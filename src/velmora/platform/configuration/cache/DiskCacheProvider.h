#pragma once

#include "velmora/platform/configuration/cache/CacheFolder.h"
#include "velmora/platform/configuration/providers/IConfigurationProvider.h"

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Configuration {

// Reads scopes from the disk cache, on a worker. Cached scopes do not expire, but those fetched by another version of
// the game are deleted, since the service targets scopes by game version.
class DiskCacheProvider : public IConfigurationProvider {
public:
	DiskCacheProvider(CacheFolder folder, std::string gameVersion, std::shared_ptr<IPlatformLogger> logger)
		: folder(std::move(folder)), gameVersion(std::move(gameVersion)), logger(std::move(logger)) {}

	ConfigSource configSource() const override { return ConfigSource::DiskCache; }
	const char* typeName() const override { return "Velmora.Platform.Configuration.Providers.DiskCacheProvider"; }
	Task<GetScopesResponse> GetScopes(std::vector<std::string> scopes, GetScopesArguments args) override;

private:
	const CacheFolder folder;
	const std::string gameVersion;
	const std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora::Configuration
