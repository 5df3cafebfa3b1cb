#pragma once

#include "velmora/platform/experiments/IConfig.h"
#include "velmora/platform/remoteconfig/IRemoteConfig.h"

namespace velmora::Experiments {

// Reads the tests from IRemoteConfig.
class DefaultConfig : public IConfig {
public:
	explicit DefaultConfig(std::shared_ptr<IRemoteConfig> remoteConfig) : remoteConfig(std::move(remoteConfig)) {}

	ABTestConfig Get() override {
		auto config = remoteConfig->Get<ABTestConfig>("VQZABTests");
		config.segXPTracking = remoteConfig->Get<std::optional<SegXPTracking>>("SegXPTracking");
		return config;
	}
	IEventBinder<>& update() override { return remoteConfig->configChanged(); }
	void AddCustomParameters(HttpFields customParameters, bool update) override {
		remoteConfig->AddCustomParameters(std::make_shared<HttpFields>(std::move(customParameters)));
		if (update) remoteConfig->ForceUpdate();
	}

private:
	const std::shared_ptr<IRemoteConfig> remoteConfig;
};

} // namespace velmora::Experiments
