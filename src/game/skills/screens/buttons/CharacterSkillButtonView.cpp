/*
 * Shows one skill as a button that is disabled, locked, for sale or enabled. A caller first resets
 * the button and then sets a look, or lets ShowSkill do both. While a skill is being tracked,
 * OnUpdate copies its remaining cooldown to the mask, except during a pause. Clicks are passed on
 * through the selected event.
 */
#include "game/skills/screens/buttons/CharacterSkillButtonView.h"

#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/SkillRevealAnimation.h"
#include "game/ui/tooltips/TooltipPosition.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void CharacterSkillButtonView::List(Members& m) {
	// revealAnimation is the one optional field, so its uses check for null; the other components
	// are used without a check.
	m("selectionButton", selectionButton).Optional("revealAnimation", revealAnimation);
	m("icon", icon)("coolDownMask", coolDownMask)("ring", ring);
	m("activeRingColor", activeRingColor)("passiveRingColor", passiveRingColor);
	m("disabledLayout", disabledLayout)("lockedLayout", lockedLayout)("enabledLayout", enabledLayout);
	m("purchaseLayout", purchaseLayout)("selectionStateMask", selectionStateMask);
	m("skillRankLabel", skillRankLabel)("skillUnlockLevelLabel", skillUnlockLevelLabel);
}

void CharacterSkillButtonView::OnCreated() {
	selectionButton->clicked().Bind(this, [this] { selected.Trigger(); });
}

void CharacterSkillButtonView::HideLooks() {
	SwitchMany({disabledLayout, lockedLayout, enabledLayout, purchaseLayout}, false);
}

// Clearing the skill keeps OnUpdate from filling the mask again with the cooldown of the previous
// skill.
void CharacterSkillButtonView::ResetLayout() {
	skill = nullptr;
	coolDownMask->SetEnabled(false);
	UpdateCooldown(0);
	HideLooks();
	selectionButton->SetInteractable(false);
}

// Drops the existing selection handlers, so callers must bind theirs after this call. The result
// is true if the skill is purchased or can be purchased, and false if it is locked or null,
// although a locked button still reacts to clicks.
bool CharacterSkillButtonView::ShowSkill(const NewSkillHandler* shownSkill) {
	ResetLayout();
	ClearSelectionHandlers();
	object().SetActive(shownSkill != nullptr);
	if (!shownSkill) return false;
	SetIconProvider(shownSkill->iconProvider());
	SetPassive(shownSkill->information().isPassive());
	if (shownSkill->isPurchased())
		SetEnabledLayout(shownSkill->skillRank());
	else if (shownSkill->availableForPurchase())
		SetPurchaseLayout();
	else
		SetLockedLayout(shownSkill->levelToUnlock());
	return shownSkill->isPurchased() || shownSkill->availableForPurchase();
}

void CharacterSkillButtonView::SetLockedLayout(std::int32_t level) {
	lockedLayout->SetActive(true);
	selectionButton->SetInteractable(true);
	// Levels count from zero, so level 4 is shown as 5.
	Localizer::ApplyLocalization(skillUnlockLevelLabel, "label_skill_slot_level", level + 1);
}

void CharacterSkillButtonView::SetPurchaseLayout() {
	purchaseLayout->SetActive(true);
	selectionButton->SetInteractable(true);
}

// Hides the other looks itself, so it can directly follow the purchase look without ResetLayout.
// The mask is enabled but empty until OnUpdate has a cooldown to show. Ranks count from zero, so
// rank 0 is shown as 1.
void CharacterSkillButtonView::SetEnabledLayout(std::int32_t rank, bool playReveal) {
	HideLooks();
	enabledLayout->SetActive(true);
	selectionButton->SetInteractable(true);
	coolDownMask->SetEnabled(true);
	UpdateCooldown(0);
	skillRankLabel->SetText(std::to_string(rank + 1));
	if (playReveal && revealAnimation) revealAnimation->PlayRevealAnimation();
}

void CharacterSkillButtonView::SetIconProvider(std::shared_ptr<IAsyncSpriteProvider> provider) {
	icon->SetProvider(std::move(provider));
}

void CharacterSkillButtonView::SetPassive(bool isPassive) {
	ring->SetTint(isPassive ? passiveRingColor : activeRingColor);
}

Vector2 CharacterSkillButtonView::tooltipPosition() const {
	return TooltipPositionAbove(*selectionButton->rectangle());
}

void CharacterSkillButtonView::UpdateCooldown(float fraction) { coolDownMask->SetFillAmount(fraction); }

void CharacterSkillButtonView::OnUpdate() {
	// The fill stays unchanged during a pause. The update that ends the pause only enables the
	// mask; the next one brings the fill up to date.
	if (cooldownPauseTimer > 0) {
		cooldownPauseTimer -= static_cast<float>(Clock().frameTime);
		if (cooldownPauseTimer <= 0) coolDownMask->SetEnabled(true);
		return;
	}
	// The mask shows the share that is left: 3 remaining out of 12 fills a quarter. Testing the
	// total first avoids a division by zero for skills without a cooldown.
	if (skill && skill->totalCooldown > 0) UpdateCooldown(skill->cooldownTimer / skill->totalCooldown);
}

void CharacterSkillButtonView::ShowCoverImage() {
	if (revealAnimation) return revealAnimation->ShowCoverImage();
	Log::Warning(
		"[CharacterSkillButtonView] RevealAnimation is null on " + object().name() + ". Cannot show cover image.");
}

// Silent without an animation, unlike ShowCoverImage, since there is then no cover to remove.
void CharacterSkillButtonView::HideCoverImage() {
	if (revealAnimation) revealAnimation->HideCoverImage();
}

} // namespace critters
