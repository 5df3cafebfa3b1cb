#pragma once

#include "platform/core/options/PlatformEnvironment.h"

#include <functional>
#include <optional>
#include <string>

namespace Velmora {

// What kind of build this is, and so which services it talks to when nobody says otherwise.
struct PlatformEnvironmentEvaluator {
	bool isDevelopment = false;
	bool isStaging = false;
	bool isAlpha = false;
	bool isProduction = false;
	bool isRetailBuild = true;

	PlatformEnvironment DetermineEnvironment() const;
};

// Which game asks for a platform, and which services it is to talk to.
struct VelmoraPlatformOptions {
	explicit VelmoraPlatformOptions(std::optional<std::string> projectId = "dummy-token-id",
		std::optional<PlatformEnvironment> environment = {}, bool shouldSkipAuthentication = false,
		const PlatformEnvironmentEvaluator& evaluator = {})
		: projectId(std::move(projectId)),
		  environment(environment ? *environment : evaluator.DetermineEnvironment()),
		  shouldSkipAuthentication(shouldSkipAuthentication) {}

	// Older name of the project's id.
	const std::optional<std::string>& gameTokenId() const { return projectId; }
	void SetGameTokenId(std::string id) { projectId = std::move(id); }

	std::optional<std::string> projectId; // under which the platform knows the game
	PlatformEnvironment environment;
	bool shouldSkipAuthentication;
	// Asked when the platform's own files have lost the player's account id: a game knows it from its save. Empty when
	// it does not.
	std::function<std::string()> findLostAccountId;
};

} // namespace Velmora
