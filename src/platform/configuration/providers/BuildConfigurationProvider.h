#pragma once

#include "platform/configuration/providers/IConfigurationProvider.h"

namespace Velmora {
class IPlatformLogger;
}

namespace Velmora::Configuration {

// Reads scopes from the JSON files that ship with the app, so that even a first start without a network has its
// configuration. A file's address is the directory, a slash and the scope's name. It answers inside the call.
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

} // namespace Velmora::Configuration
