#pragma once

#include "velmora/platform/configuration/cache/CacheFolder.h"
#include "velmora/platform/configuration/cache/IDiskCacheWriter.h"

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Configuration {

// Writes scopes to the disk cache, on a worker, together with the game's version.
class DiskCacheWriter : public IDiskCacheWriter {
public:
	DiskCacheWriter(CacheFolder folder, std::string gameVersion, std::shared_ptr<IPlatformLogger> logger)
		: folder(std::move(folder)), gameVersion(std::move(gameVersion)), logger(std::move(logger)) {}

	Task<> SaveScopes(std::vector<ConfigScope> configScopes) override;
	Task<> DeleteDirectory() override;

private:
	const CacheFolder folder;
	const std::string gameVersion;
	const std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora::Configuration
