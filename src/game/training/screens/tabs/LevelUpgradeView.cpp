#include "game/training/screens/tabs/LevelUpgradeView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/training/screens/tabs/UpgradeXpBar.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void LevelUpgradeView::List(Members& m) {
	BaseUpgradeView::List(m);
	m("fromLevelText", fromLevelText)("toLevelText", toLevelText)("levelUpgradeText", levelUpgradeText);
	m("xpBar", xpBar)("disableOnMaxLevel", disableOnMaxLevel);
}

void LevelUpgradeView::SetMaxLevel(bool canRankUp) {
	slots->OpenFirst(0);
	SetAuxState(false);
	SetButtonCost(0);
	SwitchMany(disableOnMaxLevel, false);
	xpBar->Show(*selectedCharacter);
	Localizer::ApplyLocalization(levelUpgradeText,
		canRankUp ? "critter_low_rank_max_level_label" : "critter_max_level_label", selectedCharacter->name());
}

void LevelUpgradeView::UpdateXpBar(std::uint8_t targetLevel, std::int64_t targetXp, std::int64_t targetMaxXp) {
	SwitchMany(disableOnMaxLevel, true);
	Localizer::ApplyLocalization(fromLevelText, "level_value_label", selectedCharacter->level() + 1);
	Localizer::ApplyLocalization(toLevelText, "level_value_label", targetLevel + 1);
	Localizer::ApplyLocalization(levelUpgradeText, "level_upgrade_text");
	xpBar->Preview(*selectedCharacter, targetLevel, targetXp, targetMaxXp);
}

void LevelUpgradeView::LockSlots(std::span<const bool> lockedSlots) {
	for (std::size_t slot = 0; slot < lockedSlots.size(); ++slot)
		slots->slots.at(slot)->SetAvailability(!lockedSlots[slot]);
}

} // namespace critters
