#pragma once

#include "velmora/platform/core/Result.h"

#include <functional>
#include <optional>
#include <vector>

namespace velmora {

struct FacebookOptions {
	std::function<void()> initializationHandler = {};
	std::optional<std::vector<std::string>> loginPermissions = {};
};

struct GooglePlayGamesOptions {
	bool enableAutoAssociation = false; // link the games service to the account after login without asking
	std::function<void(const Result<>&)> onAutoAssociationCompleted = {};
};

struct GameCenterOptions {
	bool enableAutoAssociation = false;
	std::function<void(const Result<>&)> onAutoAssociationCompleted = {};
};

// Options for signing in.
struct PlatformAccountManagerOptions {
	// Deprecated in favour of the one in FacebookOptions, which wins when both are set.
	std::function<void()> facebookInitializationHandler = {};
	std::optional<FacebookOptions> facebookOptions = {};
	std::optional<GameCenterOptions> gameCenterOptions = {};
	std::optional<GooglePlayGamesOptions> googlePlayGamesOptions = {};
	// The host then calls CreateOrAuthenticate itself, and learns the outcome from its callback alone.
	bool disableAutomaticAuthentication = false;
};

} // namespace velmora
