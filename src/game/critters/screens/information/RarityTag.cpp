/*
 * Colours the pill and labels it with the rarity's localized name; both derive from the same
 * value, so they can't disagree.
 */
#include "game/critters/screens/information/RarityTag.h"

#include "velmora/engine/picture/Image.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void RarityTag::List(Members& m) { m("pill", pill)("label", label); }

void RarityTag::Show(Rarity rarity) {
	pill->SetTint(ToColor(rarity));
	Localizer::ApplyLocalization(label, ToLocalizationKey(rarity));
}

} // namespace critters
