#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "platform/localization/Localizer.h"

// In the player's language. A boss's own name is a text key; the name of a species is translated with the data.
inline std::string BossName(const NewCharacterHandler& boss) {
	return boss.customName.empty() ? boss.name() : Velmora::Localizer::Localize(boss.customName).text();
}
