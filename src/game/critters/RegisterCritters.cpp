/*
 * Declares in the scope which critter and equipment services exist, each as a singleton. It passes
 * no constructor arguments or instances; the container is told the types only.
 */
#include "game/critters/RegisterCritters.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CritterServices.h"
#include "game/critters/NewStatsHelper.h"
#include "game/critters/StatsMultiplierHandler.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterCritters(Scope& scope) {
	scope.Singleton<StatsMultiplierHandler>();
	scope.Singleton<EquipmentBalanceManager>();
	scope.Singleton<EquipmentInfoManager>();
	scope.Singleton<EquipmentFactory>();
	scope.Singleton<NewStatsHelper>();
	scope.Singleton<CritterServices>();
	// Registered under the interface as well, so code that asks for ICharacterFactory doesn't need
	// to know the concrete class.
	scope.Singleton<CharacterFactory>().AlsoAs<ICharacterFactory>();
}

} // namespace critters
