#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

namespace critters {

class NewCharacterHandler;

// Offers a skill for purchase, or shows the level that unlocks its slot.
class SkillUnlockTooltip final : public BaseTooltip {
public:
	Ref<UiButton> skillUnlockButton;

	void PresentSkillUnlockTooltip(const Vector3& position, const NewCharacterHandler& critter, std::int64_t skillCost);
	void PresentSkillLockedTooltip(const Vector3& position, std::int32_t levelRequirement);
	// Replaces a previous callback. The tooltip hides after the call.
	void AddCallback(std::function<void()> onSkillUnlockPressed);

	void List(Members& m) override;

private:
	void ShowForm(bool isLocked, const Vector3& position);

	Ref<Label> skillUnlockText;
	Ref<Object> skillLockedPanel;
	Ref<Label> skillLockedText;
};

// Shows the price on a button that purchases a skill.
void ShowSkillPrice(UiButton& button, std::int64_t skillCost);

} // namespace critters
