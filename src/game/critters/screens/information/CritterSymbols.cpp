/*
 * Chooses the gender sprite itself and leaves role and traits to the shared icon tables, which
 * switch prepared objects on and off.
 */
#include "game/critters/screens/information/CritterSymbols.h"

#include "game/critters/NewCharacterHandler.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

void CritterSymbols::List(Members& m) {
	m("genderIcon", genderIcon)("maleGenderIcon", maleGenderIcon)("femaleGenderIcon", femaleGenderIcon);
	m("roleIcons", roleIcons)("traitIcons", traitIcons);
}

void CritterSymbols::Show(const NewCharacterHandler& critter) {
	// There are just two sprites: every value other than Male gets the female one.
	genderIcon->SetSprite(critter.gender() == Gender::Male ? maleGenderIcon : femaleGenderIcon);
	ShowRole(roleIcons, critter.role());
	traitIcons->Show(critter.traits());
}

} // namespace critters
