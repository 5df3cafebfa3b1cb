#include "game/training/screens/tabs/UpgradeXpBar.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/math/Share.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Slider.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void UpgradeXpBar::List(Members& m) {
	m("xpBarLabel", xpBarLabel)("xpBarLevelLabel", xpBarLevelLabel)("xpSlider", xpSlider);
	m("xpUpgradeSlider", xpUpgradeSlider)("defaultXpBarColor", defaultXpBarColor)("maxedXpBarColor", maxedXpBarColor);
}

void UpgradeXpBar::Show(const NewCharacterHandler& critter) {
	Preview(critter, critter.level(), critter.currentXp().value(), critter.maxXp().value());
	xpUpgradeSlider->SetValue(0);
	if (critter.level() < critter.maxLevel()) return;
	xpSlider->SetValue(1);
	xpSlider->fill->SetTint(maxedXpBarColor);
}

void UpgradeXpBar::Preview(
	const NewCharacterHandler& critter, std::int32_t level, std::int64_t xp, std::int64_t maxXp) {
	const bool reachesCap = level >= critter.maxLevel();
	Localizer::ApplyLocalization(xpBarLevelLabel, "level_of_maximum_label", level + 1, critter.maxLevel() + 1);
	if (reachesCap)
		Localizer::ApplyLocalization(xpBarLabel, "max_level_label");
	else
		xpBarLabel->SetText(Format("XP: {0}/{1}", ToGroupedString(xp), ToGroupedString(maxXp)));
	xpUpgradeSlider->SetValue(reachesCap ? 1 : Share(xp, maxXp));
	xpSlider->SetValue(level > critter.level() ? 0 : Share(critter.currentXp().value(), critter.maxXp().value()));
	xpSlider->fill->SetTint(defaultXpBarColor);
}

} // namespace critters
