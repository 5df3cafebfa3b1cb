#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

class NewCharacterHandler;

// Offers a skill for purchase, or says which level its slot waits for.
class SkillUnlockTooltip final : public BaseTooltip {
public:
	Ref<UiButton> skillUnlockButton;

	void PresentSkillUnlockTooltip(const Vector3& position, const NewCharacterHandler& critter, std::int64_t skillCost);
	void PresentSkillLockedTooltip(const Vector3& position, std::int32_t levelRequirement);
	// In place of any earlier one. The tooltip hides after it.
	void AddCallback(std::function<void()> onSkillUnlockPressed);

	void List(Members& m) override;

private:
	void ShowForm(bool isLocked, const Vector3& position);

	Ref<Label> skillUnlockText;
	Ref<Object> skillLockedPanel;
	Ref<Label> skillLockedText;
};

// Labels a button that buys a skill.
void ShowSkillPrice(UiButton& button, std::int64_t skillCost);
