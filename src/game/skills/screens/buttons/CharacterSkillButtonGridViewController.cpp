/*
 * Fills a row of skill buttons by index: the button at a position shows the critter's skill in the
 * slot with the same number. SetupSkillButtons visits the buttons, and SetupButton chooses the
 * look from the skill's state. The reveal and the cooldown pause reach a single button through
 * FindButton, which turns a bad index into null.
 */
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/CritterSkillSlotSystemRepository.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/SkillRevealAnimation.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"

namespace critters {

std::shared_ptr<NewSkillHandler> SkillInSlot(const NewCharacterHandler& critter, std::int32_t slot) {
	return slot >= 0 && slot < std::ssize(critter.skills()) ? critter.skills()[slot] : nullptr;
}

CharacterSkillButtonGridViewController::CharacterSkillButtonGridViewController(
	Ref<CharacterSkillButtonGridView> view, ViewControllerContext& context)
	: ViewController(context, view), slotRepository(resolver.Reference<CritterSkillSlotSystemRepository>()) {}

Ref<CharacterSkillButtonView> CharacterSkillButtonGridViewController::FindButton(std::int32_t index) const {
	return index >= 0 && index < std::ssize(skillButtons()) ? skillButtons()[index] : nullptr;
}

// The loop runs over the buttons, not the skills. If there are more buttons than skills,
// SkillInSlot gives null for the rest and they get the disabled look.
void CharacterSkillButtonGridViewController::SetupSkillButtons(const std::shared_ptr<NewCharacterHandler>& critter) {
	if (!critter) return;
	for (std::int32_t slot = 0; slot < std::ssize(skillButtons()); ++slot)
		SetupButton(slot, SkillInSlot(*critter, slot));
}

void CharacterSkillButtonGridViewController::SetupButton(
	std::int32_t slot, const std::shared_ptr<NewSkillHandler>& skill) {
	CharacterSkillButtonView& button = *skillButtons()[slot];
	// Must come first: the locked and purchase layouts only switch their own look on, so the look
	// of the previous skill would otherwise remain visible.
	button.ResetLayout();
	switch (skill ? skill->state() : SkillInstanceState::Undefined) {
	// The level is passed on as counted from zero; SetLockedLayout adds 1 for display.
	case SkillInstanceState::Locked: return button.SetLockedLayout(slotRepository.GetLevelToUnlockSkill(slot));
	case SkillInstanceState::AvailableForPurchase: return button.SetPurchaseLayout();
	case SkillInstanceState::Available:
		button.SetEnabledLayout(skill->skillRank());
		button.SetIconProvider(skill->iconProvider());
		button.SetPassive(skill->information().isPassive());
		return button.TrackCooldown(skill);
	default: return button.SetDisabledLayout();
	}
}

// A bad index is a warning and a button without an animation is an error; neither stops the
// caller. With four buttons, index 4 is reported with the valid range 0-3.
void CharacterSkillButtonGridViewController::PlayRevealAnimation(std::int32_t skillIndex) {
	const auto button = FindButton(skillIndex);
	if (!button) {
		return Log::Warning(
			Format("[CharacterSkillButtonGridViewController] Invalid skillIndex: {0}. Valid range: 0-{1}", skillIndex,
				std::ssize(skillButtons()) - 1));
	}
	if (button->revealAnimation) return button->revealAnimation->PlayRevealAnimation();
	Log::Error(Format("[CharacterSkillButtonGridViewController] SkillRevealAnimation component not found on button at "
					  "index {0} ({1}). It belongs on the button and in its revealAnimation field.",
		skillIndex, button->object().name()));
}

void CharacterSkillButtonGridViewController::PauseCooldown(std::int32_t skillIndex, float seconds) {
	// Unlike PlayRevealAnimation, this ignores a bad index without a message.
	if (const auto button = FindButton(skillIndex)) button->PauseCooldown(seconds);
}

} // namespace critters
