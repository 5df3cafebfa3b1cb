#include "game/app/AppDependenciesInitializer.h"

#include "game/account/AccountRecoveryManager.h"
#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/ads/BlockingAdsWrapper.h"
#include "game/ads/MediationAdsWrapper.h"
#include "game/ads/NullAdsWrapper.h"
#include "game/app/GameRestartHandler.h"
#include "game/app/PlatformManager.h"
#include "game/app/PlatformSubstitutes.h"
#include "game/config/DataTexts.h"
#include "game/config/RemoteConfig.h"
#include "game/config/RemoteConfigManager.h"
#include "game/logging/AppLogger.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/GameSettings.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/localization/Localization.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// Returns the platform's service, or a substitute if the platform lacks it or the game has disabled it.
template<class Substitute, class Service>
std::shared_ptr<Service> Choose(const std::shared_ptr<Service>& service, bool isEnabled = true) {
	if (service && isEnabled) return service;
	return std::make_shared<Substitute>();
}

} // namespace

Task<> AppDependenciesInitializer::Initialize(std::vector<std::string> dataSources, CancellationToken cancellation) {
	GameRestartHandler::BeginRun();
	SetUpApp();
	co_await PrepareScopeDependencies(std::move(dataSources), cancellation);
	co_await LoadLanguage();
	ChoosePlatformModules();
	co_await InitializeAds();
}

void AppDependenciesInitializer::SetUpApp() {
	AppDateTime::UtcNow(); // the first call asks a time server, whose answer the save and its timers need
	NetworkConnection::StartNetworkConnectionChecks();
	Device::Current().KeepScreenAwake(true);
}

Task<> AppDependenciesInitializer::PrepareScopeDependencies(
	std::vector<std::string> dataSources, CancellationToken cancellation) {
	platform = PlatformManager::Build(authenticationHandler);
	disposables.Add(NetworkConnection::reconnected().Bind(this, &AppDependenciesInitializer::SignInAgain));
	const auto manager = Make<RemoteConfigManager>(std::move(dataSources));
	const bool onlyShipped = GameRestartHandler::needsShippedConfiguration();
	if (onlyShipped) AppLogger::Warn("The game has failed several times; it now starts with the shipped configuration");
	remoteConfig = co_await manager->GetRemoteConfiguration(platform->configuration, cancellation, onlyShipped);
	AppLogger::BreadCrumb("Loading DataRepository: " + manager->dataSet(), "PrepareScopeDependencies");

	accountRecovery = Make<AccountRecoveryManager>(platform->account, remoteConfig);
	identification = platform->identification;
	deviceInfo = platform->deviceInfo;
	playerProfileManager = platform->playerProfileManager;
	leaderboardsService = platform->leaderboards;
	notificationCenter = platform->notificationCenter;
}

// The platform repeats a failed sign-in at ever longer intervals. It notices another network, but not that the present
// one leads somewhere again, such as after a hotel's login page.
void AppDependenciesInitializer::SignInAgain() {
	if (!authenticationHandler->isAccountLost()) platform->account->CreateOrAuthenticate();
}

Task<> AppDependenciesInitializer::LoadLanguage() {
	co_await Localization::LoadLanguageStringsAsync();
	co_await Localization::SetPreferredLanguageAsync(
		ChooseLanguage(remoteConfig->featureFlags(), Localization::GetDefaultLanguageId()));
	Translate(*remoteConfig->data(), &Localizer::FindRawText);
}

std::string AppDependenciesInitializer::ChooseLanguage(
	const FeatureFlags& featureFlags, const std::string& deviceLanguage) {
	if (!featureFlags.localizationEnabled) return "en";
	const std::string preferred = Preferences::Current().GetText(LanguagePreference);
	if (!IsBlank(preferred)) return preferred;
	return deviceLanguage == "pt-BR" ? deviceLanguage : "en";
}

void AppDependenciesInitializer::ChoosePlatformModules() {
	const FeatureFlags& flags = remoteConfig->featureFlags();
	const bool hasCloud = !PlatformServiceHosts::FromSettings().cloudSaveHost.empty();
	cloudSave = Choose<CloudSaveDummy>(platform->cloudSave, flags.cloudSaveEnabled && hasCloud);
	analytics = Choose<AnalyticsDummy>(platform->analytics, flags.analyticsEnabled);
	playtest = Choose<PlaytestDummy>(platform->playtest);
}

Task<> AppDependenciesInitializer::InitializeAds() {
	std::shared_ptr<IAdsWrapper> wrapped = Make<NullAdsWrapper>();
	if (remoteConfig->featureFlags().adsEnabled) {
		wrapped = Make<MediationAdsWrapper>(GameSettings::Current().rewardedAdUnit, platform->playerConsent);
	}
	adsWrapper = Make<BlockingAdsWrapper>(wrapped);
	co_await adsWrapper->Init(identification->player()->accountId(), analytics);
}

} // namespace critters
