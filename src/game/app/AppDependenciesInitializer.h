#pragma once

#include "engine/tasks/Task.h"
#include "game/app/AppDependencies.h"

#include <string>
#include <vector>

struct FeatureFlags;

// Brings up, one after another: the app's settings, the platform, the game's configuration with its data, the language,
// the platform's services or their substitutes, and the advertisements.
class AppDependenciesInitializer : public AppDependencies {
public:
	// The preference that decides against the device's language.
	static constexpr const char* LanguagePreference = "language_override";

	explicit AppDependenciesInitializer(std::shared_ptr<PlatformAuthenticationHandler> handler) {
		authenticationHandler = std::move(handler);
	}

	// The data sources are addresses of data sets. Throws what goes wrong.
	Task<> Initialize(std::vector<std::string> dataSources, CancellationToken cancellation);

	// English, unless the device or the player's own preference says otherwise.
	static std::string ChooseLanguage(const FeatureFlags& featureFlags, const std::string& deviceLanguage);

private:
	static void SetUpApp();
	Task<> PrepareScopeDependencies(std::vector<std::string> dataSources, CancellationToken cancellation);
	Task<> LoadLanguage();
	void ChoosePlatformModules();
	Task<> InitializeAds();
};
