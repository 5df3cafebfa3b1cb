/*
 * Registers the settings client and service as singletons.
 */
#include "game/settings/RegisterSettings.h"

#include "game/settings/OfflineSettingsClient.h"
#include "game/settings/SettingsService.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterSettings(Scope& scope) {
	// One object serves both interfaces, so the client that is initialized also holds the
	// settings.
	scope.Singleton<OfflineSettingsClient>().As<ISettingsClient, IClient>();
	scope.Singleton<SettingsService>();
}

} // namespace critters
