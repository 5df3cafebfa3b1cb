/*
 * Displays one critter's level, power, XP and lock state, and switches the lower half between the
 * normal region and the battle stats. Setup stores the shared handler and fills the view through
 * the same setters that the host can call later for single changes. SetLevel and SetXpValue read
 * the stored handler, so Setup must come first. Setup does not call SetRank, SetNotification or
 * SetUpgradeButtonState, nor does it change which lower half is shown.
 */
#include "game/training/screens/CharacterTrainView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInformationView.h"
#include "game/critters/screens/information/RankStars.h"
#include "game/critters/screens/stats/DynamicStatsView.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/ui/Slider.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void CharacterTrainView::List(Members& m) {
	CharacterInfoBaseView::List(m);
	m("information", information)("rankStars", rankStars)("characterImage", characterImage);
	m("characterLevelLabel", characterLevelLabel)("characterPowerValueLabel", characterPowerValueLabel);
	m("xpValueLabel", xpValueLabel)("xpSlider", xpSlider)("upgradeButton", upgradeButton)("lockButton", lockButton);
	m("dynamicStatsButton", dynamicStatsButton)("dynamicStatsCloseLayout", dynamicStatsCloseLayout);
	m("notificationPip", notificationPip)("lockedLayout", lockedLayout)("unlockedLayout", unlockedLayout);
	m("bottomRegion", bottomRegion)("dynamicStatsView", dynamicStatsView);
}

void CharacterTrainView::OnCreated() {
	CharacterInfoBaseView::OnCreated();
	// Only asks for the opposite state. The layouts change when SetLockState is called, so a
	// request that is not granted leaves the view as it was.
	lockButton->clicked().Bind(this, [this] { lockPressed.Set(!locked); });
	dynamicStatsButton->clicked().Bind(this, &CharacterTrainView::SwitchDynamicStats);
}

void CharacterTrainView::Setup(std::shared_ptr<NewCharacterHandler> critter) {
	// The parameter is empty after the move, so everything below reads the member.
	character = std::move(critter);
	dynamicStatsView->Setup(character);
	information->SetCharacter(*character);
	characterImage->SetProvider(character);
	SetPowerScore(character->powerScore().value());
	SetLevel(character->level());
	// The maximum must be set before the value, because SetXpValue divides by it; otherwise the
	// bar would use the previous critter's maximum.
	SetMaxXpValue(character->maxXp().value());
	SetXpValue(character->currentXp().value());
	SetLockState(character->locked());
}

void CharacterTrainView::SetLevel(std::int32_t level) {
	// Levels count from 0 but are shown from 1: level 4 with a maximum of 9 appears as 5/10.
	Localizer::ApplyLocalization(
		characterLevelLabel, "small_level_label", Format("{0}/{1}", level + 1, character->maxLevel() + 1));
}

void CharacterTrainView::SetXpValue(std::int64_t value) {
	// Covers a critter at its highest level and also a maximum of 0 or less, which keeps the
	// division below from dividing by zero.
	if (character->level() >= character->maxLevel() || maxXpValue <= 0) {
		Localizer::ApplyLocalization(xpValueLabel, "xp_max_label");
		return xpSlider->SetValue(xpSlider->maximum());
	}
	xpValueLabel->SetText(Format("XP: {0}/{1}", ToGroupedString(value), ToGroupedString(maxXpValue)));
	// Both sides are converted first, as integer division would drop the fraction: 50 of 200 gives
	// 0.25.
	xpSlider->SetValue(static_cast<float>(value) / static_cast<float>(maxXpValue));
}

void CharacterTrainView::SetPowerScore(float powerScore) {
	// The cast cuts off the fraction instead of rounding, so 1234.9 is shown as 1234.
	characterPowerValueLabel->SetText(ToGroupedString(static_cast<std::int64_t>(powerScore)));
}

void CharacterTrainView::SetRank(std::int32_t rank) { rankStars->Show(rank); }

void CharacterTrainView::SetLockState(bool isLocked) {
	// Remembered because the lock button requests the opposite of this value.
	locked = isLocked;
	lockedLayout->SetActive(locked);
	unlockedLayout->SetActive(!locked);
}

void CharacterTrainView::SetDynamicStatsState(bool state) {
	// SwitchDynamicStats inverts this flag, so the three objects below should change only together
	// with it.
	showingDynamic = state;
	bottomRegion->SetActive(!state);
	dynamicStatsView->object().SetActive(state);
	dynamicStatsCloseLayout->SetActive(state);
}

} // namespace critters
