#pragma once

#include "platform/builder/BuildStep.h"
#include "platform/builder/PlatformBuildOptions.h"
#include "platform/core/AuthenticationResults.h"

#include <map>

namespace Velmora {

struct ABTestOptions;
struct AdjustOptions;
struct AnalyticsOptions;
struct AudienceOptions;
struct ChatManagementOptions;
struct ClansOptions;
struct ConfigurationOptions;
struct FriendsOptions;
struct MailboxOptions;
struct MetagameConnectionOptions;
struct NotificationCenterOptions;
struct PlatformBuild;
struct PlayerJourneyOptions;
struct PlaytestOptions;
struct PopupOffersOptions;
struct RemoteConfigOptions;

// The way to a platform: the host states what it wants, then builds once. Setters only store; a second call replaces
// the first, except that result handlers add up. The player's authentication starts with the build and ends after it.
//
// The setter of an optional service is defined in that service's folder and brings its build step along. So the builder
// depends on none of them, and a host links only those that it turns on.
class VelmoraPlatformBuilder {
public:
	explicit VelmoraPlatformBuilder(std::optional<VelmoraPlatformOptions> platformOptions);

	// The core.
	VelmoraPlatformBuilder& WithAccountManagerOptions(
		std::optional<PlatformAccountManagerOptions> accountManagerOptions = {});
	VelmoraPlatformBuilder& WithAuthenticationResultHandler(AuthenticationResultHandler handler);
	VelmoraPlatformBuilder& WithCustomStoragePath(std::string storagePath);
	VelmoraPlatformBuilder& WithLoggerOptions(PlatformLoggerOptions loggerOptions);
	VelmoraPlatformBuilder& WithNetworkingOptions(std::optional<PlatformNetworkingOptions> networkingOptions = {});
	VelmoraPlatformBuilder& WithPlayer(std::string accountId);
	// The public id is the account's; the others tell the platform nothing.
	VelmoraPlatformBuilder& WithPlayer(const std::string& privateId, std::string publicId, const std::string& name);
	VelmoraPlatformBuilder& WithTelemetry(TelemetryOptions telemetryOptions);
	VelmoraPlatformBuilder& WithTrackingTransparencyOptions(TrackingTransparencyOptions trackingTransparencyOptions);

	// The optional services. A form without options takes the service's defaults.
	VelmoraPlatformBuilder& WithABTest();
	VelmoraPlatformBuilder& WithABTest(ABTestOptions abTestOptions);
	VelmoraPlatformBuilder& WithAdjust(std::string token);
	VelmoraPlatformBuilder& WithAdjust(std::string token, AdjustOptions adjustOptions);
	VelmoraPlatformBuilder& WithAnalytics();
	VelmoraPlatformBuilder& WithAnalytics(AnalyticsOptions analyticsOptions);
	VelmoraPlatformBuilder& WithAnalytics(std::string halvexAppId);
	VelmoraPlatformBuilder& WithAnalytics(std::string halvexAppId, AnalyticsOptions analyticsOptions);
	VelmoraPlatformBuilder& WithAudience(AudienceOptions audienceOptions);
	VelmoraPlatformBuilder& WithChat();
	VelmoraPlatformBuilder& WithChat(ChatOptions chatOptions);
	VelmoraPlatformBuilder& WithChatManagement(ChatManagementOptions chatManagementOptions);
	VelmoraPlatformBuilder& WithClans(ClansOptions clansOptions);
	VelmoraPlatformBuilder& WithConfiguration(ConfigurationOptions configurationOptions);
	VelmoraPlatformBuilder& WithCrossPromo();
	VelmoraPlatformBuilder& WithDeepLink();
	VelmoraPlatformBuilder& WithFriends(FriendsOptions friendsOptions);
	VelmoraPlatformBuilder& WithLeaderboards();
	// No service itself: popups, audiences and player journeys need it.
	VelmoraPlatformBuilder& WithLiveOps(LiveOpsOptions liveOpsOptions);
	VelmoraPlatformBuilder& WithMailbox();
	VelmoraPlatformBuilder& WithMailbox(MailboxOptions mailboxOptions);
	VelmoraPlatformBuilder& WithMetagameConnection(std::string host, std::int32_t port, std::string stack);
	VelmoraPlatformBuilder& WithMetagameConnection(
		std::string host, std::int32_t port, std::string stack, MetagameConnectionOptions connectionOptions);
	VelmoraPlatformBuilder& WithNotificationCenter(NotificationCenterOptions notificationCenterOptions);
	VelmoraPlatformBuilder& WithPlayerJourney(PlayerJourneyOptions playerJourneyOptions);
	VelmoraPlatformBuilder& WithPlaytest();
	VelmoraPlatformBuilder& WithPlaytest(PlaytestOptions playtestOptions);
	VelmoraPlatformBuilder& WithPopupOffers(PopupOffersOptions popupOffersOptions);
	VelmoraPlatformBuilder& WithRemoteConfig();
	VelmoraPlatformBuilder& WithRemoteConfig(RemoteConfigOptions remoteConfigOptions);
	VelmoraPlatformBuilder& WithSingular();
	VelmoraPlatformBuilder& WithStore(StoreOptions storeOptions);
	VelmoraPlatformBuilder& WithUserReport();
	VelmoraPlatformBuilder& WithWallet(WalletOptions walletOptions);

	// Throws when a platform exists already or the player's id is no UUID. Nothing is left behind then.
	std::shared_ptr<IVelmoraPlatform> Build();
	static bool isAlreadyBuilt();

private:
	using StepFunction = std::function<void(PlatformBuild& build)>;
	// Replaces what an earlier call gave for this step.
	VelmoraPlatformBuilder& AddStep(BuildStep step, StepFunction function);
	void BuildServices(PlatformBuild& build) const;

	PlatformBuildOptions options;
	std::map<BuildStep, StepFunction> steps;
	std::vector<AuthenticationResultHandler> authenticationResultHandlers;
};

} // namespace Velmora
