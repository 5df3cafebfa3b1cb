#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// The boss's name in the player's language. A custom name is a localization key; species names are localized already.
inline std::string BossName(const NewCharacterHandler& boss) {
	return boss.customName.empty() ? boss.name() : Localizer::Localize(boss.customName).text();
}

} // namespace critters
