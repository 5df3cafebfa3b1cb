/*
 * Registers the equipment classes in a scope as singletons.
 */
#include "game/equipment/RegisterEquipment.h"

#include "game/equipment/EquipmentService.h"
#include "game/equipment/EquipmentsCache.h"
#include "game/equipment/OfflineEquipmentClient.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterEquipment(Scope& scope) {
	// Both interfaces lead to the same cache, so readers see what writers change.
	scope.Singleton<EquipmentsCache>().As<IEquipmentsWriter, IEquipmentsReader>();
	scope.Singleton<OfflineEquipmentClient>().As<IEquipmentClient, IClient>();
	scope.Singleton<EquipmentService>();
}

} // namespace critters
