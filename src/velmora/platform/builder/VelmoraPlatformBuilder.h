#pragma once

#include "velmora/platform/builder/BuildStep.h"
#include "velmora/platform/builder/PlatformBuildOptions.h"
#include "velmora/platform/core/AuthenticationResults.h"

#include <map>

namespace velmora {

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

// Builds the platform: call the With... setters for the services and options that you want, then Build once. Calling a
// setter again replaces its earlier options; only authentication result handlers add up. Build starts the player's
// authentication but does not wait for it.
//
// The setter of an optional service is defined in that service's own library. So the builder depends on none of them,
// and a game links only the services that it uses.
class VelmoraPlatformBuilder {
public:
	explicit VelmoraPlatformBuilder(std::optional<VelmoraPlatformOptions> platformOptions);

	// Core services
	VelmoraPlatformBuilder& WithAccountManagerOptions(
		std::optional<PlatformAccountManagerOptions> accountManagerOptions = {});
	VelmoraPlatformBuilder& WithAuthenticationResultHandler(AuthenticationResultHandler handler);
	VelmoraPlatformBuilder& WithCustomStoragePath(std::string storagePath);
	VelmoraPlatformBuilder& WithLoggerOptions(PlatformLoggerOptions loggerOptions);
	VelmoraPlatformBuilder& WithNetworkingOptions(std::optional<PlatformNetworkingOptions> networkingOptions = {});
	VelmoraPlatformBuilder& WithPlayer(std::string accountId);
	// The public id is used as account id; the other two are ignored.
	VelmoraPlatformBuilder& WithPlayer(const std::string& privateId, std::string publicId, const std::string& name);
	VelmoraPlatformBuilder& WithTelemetry(TelemetryOptions telemetryOptions);
	VelmoraPlatformBuilder& WithTrackingTransparencyOptions(TrackingTransparencyOptions trackingTransparencyOptions);

	// Optional services. Overloads without options use the defaults.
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
	// Shared options of popups, audiences and player journeys, which require it. Not a service itself.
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

	// Keep the pointer: the platform ends with its last holder. Throws when a platform already exists, the player's id
	// is no UUID, or a setting or a shipped file is missing or wrong; and a FileException when the stored player may
	// not be read, since another one would begin anew. It then leaves nothing behind.
	std::shared_ptr<IVelmoraPlatform> Build();
	static bool isAlreadyBuilt();

private:
	using StepFunction = std::function<void(PlatformBuild& build)>;
	// A step that was added before is replaced.
	VelmoraPlatformBuilder& AddStep(BuildStep step, StepFunction function);
	void BuildServices(PlatformBuild& build) const;

	PlatformBuildOptions options;
	std::map<BuildStep, StepFunction> steps;
	std::vector<AuthenticationResultHandler> authenticationResultHandlers;
};

} // namespace velmora
