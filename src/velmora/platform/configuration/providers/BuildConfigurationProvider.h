#pragma once

#include "velmora/platform/configuration/providers/IConfigurationProvider.h"

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Configuration {

// Reads scopes from JSON files shipped with the app, so that even the first start without a network has a
// configuration. A file's address is "<directory>/<scope name>". The task completes inside the call.
class BuildConfigurationProvider : public IConfigurationProvider {
public:
	BuildConfigurationProvider(std::string directory, std::shared_ptr<IPlatformLogger> logger)
		: directory(std::move(directory)), logger(std::move(logger)) {}

	ConfigSource configSource() const override { return ConfigSource::EngineJsonFiles; }
	const char* typeName() const override {
		return "Velmora.Platform.Configuration.Providers.BuildConfigurationProvider";
	}
	Task<GetScopesResponse> GetScopes(std::vector<std::string> scopes, GetScopesArguments args) override;

private:
	void ProcessScopeResponse(const std::string& scope, GetScopesResponse& response) const;

	const std::string directory;
	const std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora::Configuration
