#include "velmora/platform/device/PlatformIdentification.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/phone/InstallIdentity.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/account/IPlayerAccount.h"
#include "velmora/platform/device/ITrackingTransparency.h"

namespace velmora {

namespace {

std::string ReadBuildNumber() {
	std::string buildNumber = IInstallIdentity::Current().buildNumber();
	return IsBlank(buildNumber) ? "build-number-not-available" : buildNumber;
}

// Install data stored by older versions of the app. Unknown fields are empty or 0.
struct LegacyInstall {
	std::string id;
	std::int64_t timestamp = 0;

	void Correct(InstallInfo& install) const {
		if (IsBlank(id) || install.gameInstallId == id) return;
		install.gameInstallId = id;
		if (timestamp > 0) install.gameInstallTimestamp = timestamp;
	}
};

LegacyInstall ReadLegacyFirstInstall() {
	const std::int64_t timestamp = IInstallIdentity::Current().LegacyFirstInstallTime();
	const std::string id = IInstallIdentity::Current().LegacyFirstInstallId();
	return timestamp == 0 ? LegacyInstall() : LegacyInstall{id, timestamp};
}

LegacyInstall ReadLegacyInstall(const std::string& legacyAppId) {
	if (IsBlank(legacyAppId)) return {};
	return {IInstallIdentity::Current().LegacyInstallId(legacyAppId), 0};
}

} // namespace

PlatformIdentification::PlatformIdentification(std::string projectId, PlatformEnvironment environment,
	std::shared_ptr<IPlatformPrivatePlayer> player, std::shared_ptr<ITrackingTransparency> trackingTransparency,
	const PlatformIdentificationOptions& options, std::shared_ptr<IdentificationService> identificationService,
	std::shared_ptr<IDateGenerator> dateGenerator, std::shared_ptr<IIdGenerator> idGenerator,
	std::string legacyAndroidHalvexAppId, bool autoInitialize)
	: projectId_(std::move(projectId)),
	  environment_(environment),
	  player_(std::move(player)),
	  trackingTransparency(std::move(trackingTransparency)),
	  identificationService(identificationService
			  ? std::move(identificationService)
			  : std::make_shared<IdentificationService>(
					std::make_shared<FileSaver>(options.platformIdentificationFileName(), options.storagePath()))),
	  dateGenerator(dateGenerator ? std::move(dateGenerator) : std::make_shared<DateGenerator>()),
	  idGenerator(idGenerator ? std::move(idGenerator) : std::make_shared<GuidGenerator>()),
	  legacyAndroidHalvexAppId(std::move(legacyAndroidHalvexAppId)),
	  gameBuildNumber_(ReadBuildNumber()) {
	if (!player_) throw ArgumentException("player");
	if (autoInitialize) Initialize();
}

void PlatformIdentification::Initialize() {
	Log::Information("[Identification] Platform running for TenantID " + tenantId());
	disposables.Add(playerUpdated_.Bind(this, [](const std::shared_ptr<IPlatformPlayer>& player) {
		Log::Information("[Identification] Player's AccountID is now " + player->accountId());
	}));
	LoadOrGenerateData();
	UpdateSession();
	Save();
}

void PlatformIdentification::LoadOrGenerateData() {
	data.player = player_;
	const std::optional<std::string> text = identificationService->FetchIdentificationData();
	if (!text) {
		Log::Information("[Identification] No data found on storage. Generating new identification data.");
		return GenerateData();
	}
	Log::Information("[Identification] Loading stored data.");
	if (!IdentificationService::LoadIdentificationData(*text, data)) {
		Log::Error("[Identification] Failed to load stored data. Generating new identification data.");
		return GenerateData();
	}
	if (!IdentificationService::VerifyIdentificationData(*this))
		Log::Error("[Identification] Data verification failed.");
	CorrectInstallIds();
	// The installs keep the players that they were stored with; only the current player is replaced.
	data.player = player_;
}

void PlatformIdentification::GenerateData() {
	const std::int64_t now = dateGenerator->nowUnixTimeInSeconds();
	const InstallInfo install{
		player_, PlatformVersion, gameVersion(), gameBuildNumber_, idGenerator->GenerateId(), now};
	data = {player_, install, install, 0, now, now};
	ReadLegacyFirstInstall().Correct(data.firstInstall);
	ReadLegacyInstall(legacyAndroidHalvexAppId).Correct(data.currentInstall);
}

void PlatformIdentification::CorrectInstallIds() {
	ReadLegacyFirstInstall().Correct(data.firstInstall);
	ReadLegacyInstall(legacyAndroidHalvexAppId).Correct(data.currentInstall);
	Save();
}

void PlatformIdentification::UpdateSession() {
	if (data.currentSessionStartTimestamp != 0) data.lastSessionStartTimestamp = data.currentSessionStartTimestamp;
	++data.sessionCount;
	data.currentSessionStartTimestamp = dateGenerator->nowUnixTimeInSeconds();
}

void PlatformIdentification::Save() {
	isSaved = identificationService->StoreIdentificationData(data);
	if (isSaved) return;
	Log::Warning("[Identification] Identification will run in memory-only mode. No data will be stored.");
}

void PlatformIdentification::SaveAgain() {
	if (!isSaved) isSaved = identificationService->StoreIdentificationData(data);
}

void PlatformIdentification::HookToAccountManager(IPlatformAccountManagerInternal& accountManager) {
	disposables.Add(accountManager.onCurrentPlayerAccountUpdated().Bind(
		this, [this](const std::shared_ptr<IPlayerAccount>& account) { UpdatePlayer(*account); }));
}

void PlatformIdentification::UpdatePlayer(const IPlayerAccount& account) {
	player_->UpdatePlayer(account);
	// A host's handler may throw, and the sign-in goes on.
	Log::Guard("a handler of the player's change", [this] { playerUpdated_.Set(player_); });
	Save();
}

std::string PlatformIdentification::adId() const { return trackingTransparency->advertisementId(); }
std::string PlatformIdentification::bundleId() const { return Device::Current().packageId(); }
std::string PlatformIdentification::gameVersion() const { return Device::Current().appVersion; }

DateTime PlatformIdentification::currentSessionStartDate() const {
	return DateTime::FromUnixSeconds(data.currentSessionStartTimestamp);
}

DateTime PlatformIdentification::previousSessionStartDate() const {
	return DateTime::FromUnixSeconds(data.lastSessionStartTimestamp);
}

TimeSpan PlatformIdentification::sessionDuration() const { return dateGenerator->now() - currentSessionStartDate(); }

std::string PlatformIdentification::ToText() const {
	return Format("PlatformIdentification: Player={{ {0} }}, DeviceId={1}, AdId={2}, BundleId={3}, ", *player_,
			   deviceId(), adId(), bundleId()) +
		Format("CurrentInstall={{ {0} }}, FirstInstall={{ {1} }}, IsReinstall={2}, ", data.currentInstall,
			data.firstInstall, isReinstall()) +
		Format("IsFirstSession={0}, SessionCount={1}, CurrentSessionStartDate={2}, PreviousSessionStartDate={3}",
			isFirstSession(), sessionCount(), currentSessionStartDate(), previousSessionStartDate());
}

} // namespace velmora
