#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/account/AccountManagerStorage.h"
#include "velmora/platform/account/AuthenticationRoutes.h"
#include "velmora/platform/account/PlatformAccountManager.h"
#include "velmora/platform/account/facebook/Facebook.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/cloudsave/CloudSaveClient.h"
#include "velmora/platform/core/Generators.h"
#include "velmora/platform/core/PlayerPrefsProvider.h"
#include "velmora/platform/core/RetryTimer.h"
#include "velmora/platform/core/SaveRetry.h"
#include "velmora/platform/core/files/FileSystem.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/core/networking/PlatformNetworking.h"
#include "velmora/platform/core/threading/PlatformThreading.h"
#include "velmora/platform/device/IdentificationAlternateInstrumentation.h"
#include "velmora/platform/device/PlatformApplicationEvents.h"
#include "velmora/platform/device/PlatformDeviceInfo.h"
#include "velmora/platform/device/PlatformIdentification.h"
#include "velmora/platform/device/PlatformIdentificationAlternate.h"
#include "velmora/platform/device/PlatformPlayerConsent.h"
#include "velmora/platform/device/TrackingTransparencyService.h"
#include "velmora/platform/persistency/JsonSerializer.h"
#include "velmora/platform/profiles/PlayerProfileManager.h"
#include "velmora/platform/telemetry/GameMetrics.h"
#include "velmora/platform/telemetry/PlatformTelemetry.h"

namespace velmora {

namespace {

constexpr const char* IdentificationFileName = PlatformIdentificationOptions::BuildersFileName;

std::string LastIdentifiedAccountId(const PlatformBuildOptions& options) {
	return IdentificationService(std::make_shared<FileSaver>(IdentificationFileName, options.storagePath))
		.FetchAccountId();
}

std::string FindLostAccountId(const PlatformBuildOptions& options) {
	std::string accountId = LastIdentifiedAccountId(options);
	if (!IsUsableAccountId(accountId) && options.platform.findLostAccountId)
		accountId = options.platform.findLostAccountId();
	return IsUsableAccountId(accountId) ? accountId
										: AccountManagerStorage::FindLastSavedAccountId(options.storagePath);
}

// Each account that was used on this device has a folder, also offline. The last one is known from a second file.
bool IsForeignAccountId(const PlatformBuildOptions& options, const std::string& accountId) {
	const std::string last = LastIdentifiedAccountId(options);
	return last != accountId && IsUsableAccountId(last) && AccountManagerStorage::Knows(last, options.storagePath) &&
		!AccountManagerStorage::Knows(accountId, options.storagePath);
}

std::optional<PlatformAccountManagerOptions> AccountManagerOptionsOf(const PlatformBuildOptions& options) {
	auto completed = options.accountManager;
	if (!completed || !completed->facebookInitializationHandler) return completed;
	if (!completed->facebookOptions) completed->facebookOptions.emplace();
	auto& handler = completed->facebookOptions->initializationHandler;
	if (!handler) handler = completed->facebookInitializationHandler;
	return completed;
}

std::shared_ptr<PlatformIdentification> MakeIdentification(const PlatformBuildOptions& options,
	std::shared_ptr<PlatformPlayer> player, std::shared_ptr<ITrackingTransparency> trackingTransparency) {
	return Make<PlatformIdentification>(*options.platform.projectId, options.platform.environment, std::move(player),
		std::move(trackingTransparency), PlatformIdentificationOptions(IdentificationFileName, options.storagePath),
		nullptr, nullptr, nullptr, options.legacyAndroidHalvexAppId, false);
}

// Starts the identification, and beside it a newer implementation whose results are compared with it.
std::shared_ptr<IdentificationAlternateInstrumentation> StartIdentification(
	const std::shared_ptr<PlatformIdentification>& identification, IPlatformTelemetry& telemetry) {
	auto instrumentation = std::make_shared<IdentificationAlternateInstrumentation>(telemetry);
	const auto alternate = std::make_shared<PlatformIdentificationAlternate>();
	instrumentation->SetOriginal(identification);
	instrumentation->SetAlternate(alternate);
	identification->Initialize();
	alternate->Initialize();
	return instrumentation;
}

// Starts the export and registers it for disposal with the platform.
void StartTelemetry(VelmoraPlatform& platform, const std::shared_ptr<PlatformTelemetry>& telemetry) {
	platform.endings.others.Add({telemetry, MakeToken([] { GameMetrics::Instance().Dispose(); })});
	telemetry->Start(*platform.applicationEvents);
	GameMetrics::Instance().Prepare(telemetry, platform.logger->Extend(), telemetry->options().gameMetrics);
}

// Who starts offline is signed in later.
void RetryAuthentication(VelmoraPlatform& platform, IPlatformAccountManagerInternal& accountManager) {
	const auto retry = Make<RetryTimer>([account = std::weak_ptr(platform.account)] {
		if (const auto manager = account.lock()) manager->CreateOrAuthenticate();
	});
	platform.endings.others.Add({retry, accountManager.onAuthenticated().Bind(retry.get(), &RetryTimer::OnSuccess),
		accountManager.onFailedToAuthenticate().Bind(retry.get(), [retry = retry.get()](const auto& error) {
			if (error.code != PlatformAccountError::TokenLost) retry->OnFailure(error.retryAfterInSeconds);
		})});
}

Task<> WarnUnlessBuiltAgain(std::weak_ptr<VelmoraPlatform> platform) {
	co_await Delay(10);
	const auto present = platform.lock();
	if (!present || present.get() != VelmoraPlatform::current()) co_return;
	present->logger->LogWarning("The player's account has changed, but wallet, chat and others keep what they hold of "
								"the former one. Dispose the platform and build it again.");
}

void StartAuthentication(PlatformBuild& build, IPlatformAccountManagerInternal& accountManager) {
	const PlatformBuildOptions& options = build.options;
	const bool isDisabled = options.accountManager && options.accountManager->disableAutomaticAuthentication;
	if (options.platform.shouldSkipAuthentication || isDisabled) return;
	build.authentication->Listen(accountManager, build.platform);
	if (AuthenticationRoutes::HasAddress()) RetryAuthentication(*build.platform, accountManager);
	accountManager.CreateOrAuthenticate();
}

} // namespace

// The order matters: later services need earlier ones, and networking takes its first headers from the identification.
void BuildCoreServices(PlatformBuild& build) {
	const PlatformBuildOptions& options = build.options;
	const auto player = std::make_shared<PlatformPlayer>(
		options.playerAccountId, options.storagePath, !options.playerAccountId, nullptr, nullptr, nullptr,
		[&options] { return FindLostAccountId(options); },
		[&options](const std::string& accountId) { return IsForeignAccountId(options, accountId); });
	const auto threading = Make<PlatformThreading>();
	const auto trackingTransparency = Make<TrackingTransparencyService>(threading, options.trackingTransparency);
	const auto identification = MakeIdentification(options, player, trackingTransparency);
	const auto applicationEvents = Make<PlatformApplicationEvents>();
	const auto deviceInfo = Make<PlatformDeviceInfo>(*applicationEvents);
	const auto networking = Make<PlatformNetworking>(
		threading, identification, deviceInfo, options.networking, nullptr, false);

	const auto logger = PlatformLoggerBuilder(identification, threading, options.logger).Build();
	threading->SetLogger(logger->Extend());
	networking->SetLogger(logger->Extend());
	applicationEvents->SetLogger(logger->Extend());

	const auto playerConsent = Make<PlatformPlayerConsent>(
		logger->Extend(), deviceInfo, std::make_shared<PlayerPrefsProvider>());
	const auto telemetry = Make<PlatformTelemetry>(options.telemetry.value_or(TelemetryOptions()), *identification,
		networking, logger->Extend(), deviceInfo->system().platform, RandomGenerator().GenerateRandom());
	const auto instrumentation = StartIdentification(identification, *telemetry);
	networking->Initialize();

	const auto facebook = Make<Facebook>(logger->Extend());
	const auto storage = std::make_shared<AccountManagerStorage>(logger->Extend(), *telemetry,
		std::make_shared<JsonSerializer>(), std::make_shared<FileSystem>(), options.storagePath);
	const auto accountManager = Make<PlatformAccountManager>(networking, identification, deviceInfo, *telemetry,
		logger->Extend(), facebook, trackingTransparency, storage, nullptr, AccountManagerOptionsOf(options));
	const auto cloudSave = Make<CloudSaveClient>(networking, *identification, accountManager);
	const auto profiles = Make<PlayerProfileManager>(options.storagePath, cloudSave, identification, accountManager);
	networking->HookToAccountManager(*accountManager);
	networking->SetTelemetry(telemetry);

	const auto platform = Make<VelmoraPlatform>(options.platform.environment);
	build.platform = platform;
	platform->applicationEvents = applicationEvents;
	platform->account = accountManager;
	platform->deviceInfo = deviceInfo;
	platform->identification = identification;
	platform->logger = logger;
	platform->networkClient = networking;
	platform->playerConsent = playerConsent;
	platform->threading = threading;
	platform->telemetry = telemetry;
	platform->trackingTransparency = trackingTransparency;
	platform->identificationInstrumentation = instrumentation;
	platform->facebook = facebook;
	platform->cloudSave = platform->experimental.cloudSave = cloudSave;
	platform->playerProfileManager = platform->experimental.playerProfileManager = profiles;
	platform->endings.applicationEvents = applicationEvents;
	// Without these files, the next start would lose the player's account.
	const auto saveRetry = Make<SaveRetry>([player, identification, storage, self = platform.get()] {
		storage->SaveAgain();
		// After a reset, the player's identity belongs to the next platform.
		if (VelmoraPlatform::current() != self) return;
		player->SaveAgain();
		identification->SaveAgain();
	});
	platform->endings.core.Add({build.authentication, cloudSave, networking, saveRetry, logger});
	StartTelemetry(*platform, telemetry);
	build.enabledServices = PlatformServices::GetCoreServices();

	// Bound before the identification, which replaces the player.
	platform->endings.core.Add(accountManager->onCurrentPlayerAccountUpdated().Bind(identification.get(),
		[identification = identification.get(), present = std::weak_ptr(platform)](const auto& account) {
			if (account->id() != identification->player()->accountId()) WarnUnlessBuiltAgain(present).Forget();
		}));
	identification->HookToAccountManager(*accountManager);
	StartAuthentication(build, *accountManager);
}

} // namespace velmora
