/*
 * Spreads one critter's data over the parts of an information block: texts are set here, while
 * rarity, symbols and stars are drawn by their own components. It is a snapshot and must be set
 * again after a change.
 */
#include "game/critters/screens/information/CharacterInformationView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CritterSymbols.h"
#include "game/critters/screens/information/RankStars.h"
#include "game/critters/screens/information/RarityTag.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void CharacterInformationView::List(Members& m) {
	m("critterName", critterName)("critterRarity", critterRarity).Optional("critterLevel", critterLevel);
	m("symbols", symbols)("rankStars", rankStars);
}

void CharacterInformationView::SetCharacter(const NewCharacterHandler& critter) {
	critterName->SetText(critter.name());
	critterRarity->Show(critter.rarity());
	// Templates may leave this label out, so it is the one reference that is checked.
	if (critterLevel) critterLevel->SetText(LevelText(critter));
	symbols->Show(critter);
	rankStars->Show(critter.rank());
}

std::string LevelText(const NewCharacterHandler& critter) {
	// Both numbers count from 0 in the data: level 8 of a maximum of 19 becomes 9 and 20.
	return Localizer::Localize("level_of_maximum_label", critter.level() + 1, critter.maxLevel() + 1).text();
}

} // namespace critters
