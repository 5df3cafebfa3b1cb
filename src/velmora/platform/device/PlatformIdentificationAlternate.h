#pragma once

#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/InstallInfo.h"

namespace velmora {

// A placeholder for a new implementation, to be compared with the current one by
// IdentificationAlternateInstrumentation. All its values are empty.
class PlatformIdentificationAlternate : public IPlatformIdentificationInternal {
public:
	std::shared_ptr<IPlatformPlayer> player() const override { return nullptr; }
	IEventBinder<std::shared_ptr<IPlatformPlayer>>& playerUpdated() override { return playerUpdated_; }
	std::string deviceId() const override { return {}; }
	std::string adId() const override { return {}; }
	std::string bundleId() const override { return {}; }
	std::string gameTokenId() const override { return {}; }
	std::string projectId() const override { return {}; }
	std::string tenantId() const override { return {}; }
	PlatformEnvironment environment() const override { return {}; }
	std::string platformVersion() const override { return {}; }
	std::string gameVersion() const override { return {}; }
	std::string gameBuildNumber() const override { return {}; }
	InstallInfo currentInstall() const override { return {}; }
	InstallInfo firstInstall() const override { return {}; }
	bool isReinstall() const override { return false; }
	bool isFirstSession() const override { return false; }
	std::int64_t sessionCount() const override { return 0; }
	DateTime currentSessionStartDate() const override { return {}; }
	DateTime previousSessionStartDate() const override { return {}; }
	void Initialize() override {}
	void HookToAccountManager(IPlatformAccountManagerInternal&) override {}
	void UpdatePlayer(const IPlayerAccount&) override {}
	TimeSpan sessionDuration() const override { return {}; }

private:
	BindableEvent<std::shared_ptr<IPlatformPlayer>> playerUpdated_;
};

} // namespace velmora
