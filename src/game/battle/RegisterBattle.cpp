/*
 * Registers the status condition manager, the fighter services and the enemy factory as singletons
 * of the given scope. The factory also answers requests for IEnemyManager.
 */
#include "game/battle/RegisterBattle.h"

#include "game/battle/feedback/StatusConditionManager.h"
#include "game/battle/fighters/EnemyFactory.h"
#include "game/battle/fighters/FighterServices.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterBattle(Scope& scope) {
	scope.Singleton<StatusConditionManager>();
	scope.Singleton<FighterServices>();
	scope.Singleton<EnemyFactory>().AlsoAs<IEnemyManager>();
}

} // namespace critters
