/*
 * Switches each icon of a table on or off, so no state remains from the critter shown before.
 */
#include "game/critters/screens/information/TraitIcon.h"

#include "velmora/engine/scene/Object.h"

namespace critters {

void ShowTraits(const std::vector<TraitIcon>& icons, Traits traits) {
	for (const auto& [trait, icon] : icons)
		icon->SetActive(trait == Traits::Neutral ? traits == Traits::Neutral : HasFlag(traits, trait));
}

void ShowRole(const std::vector<RoleIcon>& icons, CharacterRole role) {
	for (const RoleIcon& entry : icons) entry.icon->SetActive(entry.role == role);
}

} // namespace critters
