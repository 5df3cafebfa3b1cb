/*
 * Registers the concrete stat panels and cells as component types, each under its class name.
 */
#include "game/critters/screens/stats/CharacterBarStatsView.h"
#include "game/critters/screens/stats/CharacterStatsView.h"
#include "game/critters/screens/stats/DynamicStatCell.h"
#include "game/critters/screens/stats/DynamicStatsView.h"
#include "game/critters/screens/stats/StatBarView.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// BaseStatsView and BaseStatCell are left out because they are abstract and cannot be
// instantiated. CharacterStatCell arrives through the header of CharacterStatsView. A new concrete
// component of this folder needs its own entry here.
void RegisterStatComponents() {
	ComponentTypes::Add<CharacterBarStatsView>("CharacterBarStatsView");
	ComponentTypes::Add<CharacterStatCell>("CharacterStatCell");
	ComponentTypes::Add<CharacterStatsView>("CharacterStatsView");
	ComponentTypes::Add<DynamicStatCell>("DynamicStatCell");
	ComponentTypes::Add<DynamicStatsView>("DynamicStatsView");
	ComponentTypes::Add<StatBarView>("StatBarView");
}

} // namespace critters
