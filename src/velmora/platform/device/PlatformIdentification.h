#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/core/Generators.h"
#include "velmora/platform/core/options/PlatformIdentificationOptions.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/IdentificationService.h"

namespace velmora {

class ITrackingTransparency;

// Stores the ids of the app's installations and counts sessions; each build of the platform starts one. The first
// installation's id serves as device id. Ids stored by older versions of the app take precedence.
class PlatformIdentification : public Owned, public IPlatformIdentificationInternal {
public:
	static constexpr const char* PlatformVersion = "1.49.1";

	// Null collaborators are replaced by the real ones.
	PlatformIdentification(std::string projectId, PlatformEnvironment environment,
		std::shared_ptr<IPlatformPrivatePlayer> player, std::shared_ptr<ITrackingTransparency> trackingTransparency,
		const PlatformIdentificationOptions& options = PlatformIdentificationOptions(),
		std::shared_ptr<IdentificationService> identificationService = nullptr,
		std::shared_ptr<IDateGenerator> dateGenerator = nullptr, std::shared_ptr<IIdGenerator> idGenerator = nullptr,
		std::string legacyAndroidHalvexAppId = {}, bool autoInitialize = true);

	void Initialize() override;
	void HookToAccountManager(IPlatformAccountManagerInternal& accountManager) override;
	void UpdatePlayer(const IPlayerAccount& account) override;
	// Writes the file if the last attempt has failed.
	void SaveAgain();

	std::shared_ptr<IPlatformPlayer> player() const override { return player_; }
	IEventBinder<std::shared_ptr<IPlatformPlayer>>& playerUpdated() override { return playerUpdated_; }
	std::string deviceId() const override { return data.firstInstall.gameInstallId; }
	std::string adId() const override;
	std::string bundleId() const override;
	std::string gameTokenId() const override { return projectId_; }
	std::string projectId() const override { return projectId_; }
	std::string tenantId() const override { return projectId_ + ":" + ToLowercaseString(environment_); }
	PlatformEnvironment environment() const override { return environment_; }
	std::string platformVersion() const override { return PlatformVersion; }
	std::string gameVersion() const override;
	std::string gameBuildNumber() const override { return gameBuildNumber_; }
	InstallInfo currentInstall() const override { return data.currentInstall; }
	InstallInfo firstInstall() const override { return data.firstInstall; }
	bool isReinstall() const override { return data.currentInstall.gameInstallId != data.firstInstall.gameInstallId; }
	bool isFirstSession() const override { return data.sessionCount == 1; }
	std::int64_t sessionCount() const override { return data.sessionCount; }
	DateTime currentSessionStartDate() const override;
	DateTime previousSessionStartDate() const override;
	TimeSpan sessionDuration() const override;
	std::string ToText() const;

private:
	void LoadOrGenerateData();
	void GenerateData();
	void CorrectInstallIds();
	void UpdateSession();
	void Save();

	const std::string projectId_;
	const PlatformEnvironment environment_;
	const std::shared_ptr<IPlatformPrivatePlayer> player_;
	const std::shared_ptr<ITrackingTransparency> trackingTransparency;
	const std::shared_ptr<IdentificationService> identificationService;
	const std::shared_ptr<IDateGenerator> dateGenerator;
	const std::shared_ptr<IIdGenerator> idGenerator;
	const std::string legacyAndroidHalvexAppId;
	const std::string gameBuildNumber_;
	IdentificationData data;
	bool isSaved = true;
	BindableEvent<std::shared_ptr<IPlatformPlayer>> playerUpdated_{true};
	Disposables disposables;
};

} // namespace velmora
