#include "game/settings/RegisterSettings.h"

#include "engine/injection/Container.h"
#include "game/settings/OfflineSettingsClient.h"
#include "game/settings/SettingsService.h"

namespace critters {

void RegisterSettings(Scope& scope) {
	scope.Singleton<OfflineSettingsClient>().As<ISettingsClient, IClient>();
	scope.Singleton<SettingsService>();
}

} // namespace critters
