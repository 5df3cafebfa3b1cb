/*
 * Instantiates the battle scene without a parent, passing it this factory's scope.
 */
#include "game/ui/controllers/ViewControllerFactory.h"

#include "velmora/engine/scene/Templates.h"

namespace critters {

Object& ViewControllerFactory::InstantiateGameState() {
	return Templates::Get(gameStateControllerTemplate.address)->Instantiate(nullptr, &resolver);
}

} // namespace critters
