#pragma once

#include "velmora/platform/core/options/PlatformEnvironment.h"

#include <functional>
#include <optional>
#include <string>

namespace velmora {

// Chooses the default environment by the kind of build.
struct PlatformEnvironmentEvaluator {
	bool isDevelopment = false;
	bool isStaging = false;
	bool isAlpha = false;
	bool isProduction = false;
	bool isRetailBuild = true;

	PlatformEnvironment DetermineEnvironment() const;
};

// Identifies the game, and selects the service environment.
struct VelmoraPlatformOptions {
	explicit VelmoraPlatformOptions(std::optional<std::string> projectId = "dummy-token-id",
		std::optional<PlatformEnvironment> environment = {}, bool shouldSkipAuthentication = false,
		const PlatformEnvironmentEvaluator& evaluator = {})
		: projectId(std::move(projectId)),
		  environment(environment ? *environment : evaluator.DetermineEnvironment()),
		  shouldSkipAuthentication(shouldSkipAuthentication) {}

	// Deprecated name of projectId.
	const std::optional<std::string>& gameTokenId() const { return projectId; }
	void SetGameTokenId(std::string id) { projectId = std::move(id); }

	std::optional<std::string> projectId; // the game's id on the platform's services
	PlatformEnvironment environment;
	bool shouldSkipAuthentication;
	// Recovers the player's account id when the SDK's own files are lost, usually from the game's save. Returns an
	// empty text when the id is not known.
	std::function<std::string()> findLostAccountId;
};

} // namespace velmora
