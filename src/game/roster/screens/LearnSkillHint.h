#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/IRosterReader.h"

namespace critters {

// Tells where a skill is purchased: below the battle, where only the party can be selected.
inline std::string LearnSkillHintKey(const NewCharacterHandler& critter, const IRosterReader& roster) {
	return roster.CharacterIsInParty(critter.uniqueId()) ? "learn_skill_in_battle_toast" : "learn_skill_in_party_toast";
}

} // namespace critters
