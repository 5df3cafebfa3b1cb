#pragma once

#include "game/app/AppDependencies.h"
#include "velmora/engine/tasks/Task.h"

#include <string>
#include <vector>

namespace critters {

struct FeatureFlags;

// Initializes, in this order: app settings, platform, remote configuration with the game's data, language, platform
// services or their substitutes, and advertisements.
class AppDependenciesInitializer : public AppDependencies {
public:
	// The preference that overrides the device's language.
	static constexpr const char* LanguagePreference = "language_override";

	explicit AppDependenciesInitializer(std::shared_ptr<PlatformAuthenticationHandler> handler) {
		authenticationHandler = std::move(handler);
	}

	// dataSources are the addresses of the available data sets. Exceptions are passed on.
	Task<> Initialize(std::vector<std::string> dataSources, CancellationToken cancellation);

	// Uses English unless the player's preference or the device selects another language.
	static std::string ChooseLanguage(const FeatureFlags& featureFlags, const std::string& deviceLanguage);

private:
	static void SetUpApp();
	Task<> PrepareScopeDependencies(std::vector<std::string> dataSources, CancellationToken cancellation);
	void SignInAgain();
	Task<> LoadLanguage();
	void ChoosePlatformModules();
	Task<> InitializeAds();
};

} // namespace critters
