/*
 * Fills one party slot of the rewards popup from progress that was calculated beforehand. It
 * compares the member's current level with the coming one to choose between the plain, the
 * level-up and the maximum look.
 */
#include "game/afk/screens/AfkPartySlotView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardView.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/assets/Palette.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Slider.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void AfkPartySlotView::List(Members& m) {
	m("card", card)("xpBar", xpBar)("xpBarFill", xpBarFill)("xpBarLabel", xpBarLabel);
	m("auxTag", auxTag)("auxLabel", auxLabel);
}

void AfkPartySlotView::Setup(const AfkCritterProgress& progress, std::int64_t gainedXp) {
	object().SetActive(progress.critter != nullptr);
	if (!progress.critter) return;
	card->SetCharacter(progress.critter);
	card->SetLevel(progress.level);

	// At the highest level the bar is full and the gained experience is hidden. Below it, the tag
	// appears only if a level is gained, as from 5 to 6.
	const bool isAtMaximum = progress.level >= progress.critter->maxLevel();
	xpBar->SetValue(isAtMaximum ? 1 : progress.xpBarRatio);
	xpBarFill->SetTint(Palette::Get(isAtMaximum ? "xp-max" : "xp"));
	xpBarLabel->object().SetActive(!isAtMaximum);
	xpBarLabel->SetText(Format(Culture::Player, "+ {0:N0} xp", gainedXp));
	auxTag->object().SetActive(isAtMaximum || progress.critter->level() < progress.level);
	auxTag->SetTint(Palette::Get(isAtMaximum ? "action" : "highlight"));
	Localizer::ApplyLocalization(auxLabel, isAtMaximum ? "max_level_label" : "level_up_label");
}

} // namespace critters
