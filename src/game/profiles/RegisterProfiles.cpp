/*
 * Registers the caches, client and service of the player profiles with the injection scope, under
 * the interfaces by which other code asks for them.
 */
#include "game/profiles/RegisterProfiles.h"

#include "game/profiles/IPlayerProfileReader.h"
#include "game/profiles/IPlayerProfileWriter.h"
#include "game/profiles/IPlayerProfilesReader.h"
#include "game/profiles/IPlayerProfilesWriter.h"
#include "game/profiles/PlayerProfileCache.h"
#include "game/profiles/PlayerProfilesCache.h"
#include "game/profiles/service/IPlayerProfileClient.h"
#include "game/profiles/service/PlayerProfileClient.h"
#include "game/profiles/service/PlayerProfileService.h"
#include "game/requests/IClient.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

// When the layout of the metadata changes, register its MetadataPatch here, after the earlier ones.
void RegisterProfiles(Scope& scope) {
	// A single instance stands behind both interfaces, so an edit through the writer reaches
	// everyone who is bound to the reader. Separate instances would leave readers with a profile
	// that never changes.
	scope.Singleton<PlayerProfileCache>().As<IPlayerProfileReader, IPlayerProfileWriter>();
	scope.Singleton<PlayerProfilesCache>().As<IPlayerProfilesReader, IPlayerProfilesWriter>();
	scope.Singleton<PlayerProfileClient>().As<IPlayerProfileClient, IClient>();
	scope.Singleton<PlayerProfileService>().AlsoAs<IInitializableFeature>();
}

} // namespace critters
