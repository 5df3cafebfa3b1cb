/*
 * Assembles the platform SDK from the game's settings and turns each sign-in result into a call on
 * the game's handler. Build sets the Korvane log level and resets the authentication state before
 * the builder runs, so the new platform starts without leftovers. The builder keeps a callback
 * that leads to HandleAuthentication, which passes on either a failure or a signed-in player.
 * NotificationOptions supplies the channels that the notification center is built with.
 */
#include "game/app/PlatformManager.h"

#include "game/account/PlatformAuthenticationHandler.h"
#include "game/logging/AppLogger.h"
#include "game/rules/Defines.h"
#include "game/save/LocalSaveHandler.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/account/AuthenticationRoutes.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/configuration/ConfigurationOptions.h"
#include "velmora/platform/connection/StaticKorvaneBinding.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/notifications/NotificationCenterOptions.h"

namespace critters {

std::shared_ptr<IVelmoraPlatform> PlatformManager::Build(std::shared_ptr<PlatformAuthenticationHandler> handler) {
	StaticKorvaneBinding::SetLogLevel(Defines::KorvaneLogLevel());
	PlatformAuthenticationHandler::ResetAuthentication();
	PlatformLoggerOptions loggerOptions;
	loggerOptions.logLevel = PlatformLogLevel::Warn;
	PlatformAccountManagerOptions accountOptions;
	accountOptions.facebookOptions = FacebookOptions{{}, std::vector<std::string>{"email", "public_profile"}};
	ConfigurationOptions configurationOptions;
	// With no configuration host there is nothing to fetch from, so the fetch at start is switched
	// off.
	configurationOptions.disableFetchOnInit = PlatformServiceHosts::FromSettings().configurationHost.empty();
	VelmoraPlatformOptions options = Defines::Options();
	// This is a plain function pointer, so the lookup needs no save object to exist when the
	// platform asks for it.
	options.findLostAccountId = &LocalSaveHandler::FindLastSavedAccountId;
	return VelmoraPlatformBuilder(options)
		.WithAnalytics()
		.WithSingular()
		.WithLeaderboards()
		.WithPlaytest()
		.WithNotificationCenter(NotificationOptions())
		.WithLoggerOptions(loggerOptions)
		.WithConfiguration(configurationOptions)
		.WithAccountManagerOptions(accountOptions)
		.WithAuthenticationResultHandler([handler](const auto& platform, const PlatformAuthenticationResult& result) {
			// The lambda holds its own shared pointer, so the handler lives at least as long as
			// the callback.
			HandleAuthentication(handler, platform, result);
		})
		.Build();
}

void PlatformManager::HandleAuthentication(const std::shared_ptr<PlatformAuthenticationHandler>& handler,
	const std::shared_ptr<IVelmoraPlatform>& platform, const PlatformAuthenticationResult& result) {
	// The error is tested first and wins over a player. A result with neither changes nothing.
	if (result.error) {
		const std::string reason = Format("{0} : {1}", result.error->message, result.error->code);
		// Without a configured server the game is meant to run offline, so this is not an error.
		if (AuthenticationRoutes::HasAddress())
			AppLogger::Error(reason);
		else
			AppLogger::Debug(reason);
		// The flag is true only for TokenLost, so the handler can tell a lost token from other
		// failures.
		handler->Failed(result.error->code == PlatformAccountError::TokenLost);
	} else if (result.player) {
		platform->account->LoadAssociatedProviders({}, {});
		handler->Authenticate(result);
	}
}

NotificationCenterOptions PlatformManager::NotificationOptions() {
	std::vector<NotificationChannel> channels;
	const auto add = [&channels](const char* id, const char* name, const char* description) {
		// The reference is good only until the next emplace_back, which may move the vector's
		// elements. Each call fills its channel completely before another is added.
		NotificationChannel& channel = channels.emplace_back();
		channel.id = id;
		channel.name = name;
		channel.description = description;
	};
	add("general", "General", "General game notifications");
	add("store", "Store", "Notifications about discounts and promotions");
	add("news", "News", "News and updates");
	add("afk", "Rewards", "What your critters found while you were away");
	add("charm", "Charms", "Free charms that wait for you");
	return NotificationCenterOptions(std::move(channels));
}

} // namespace critters
