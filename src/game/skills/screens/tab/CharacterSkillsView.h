#pragma once

#include "game/critters/screens/information/CharacterInfoBaseView.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridView.h"
#include "game/ui/tooltips/GenericButtonTooltip.h"

class CharacterSkillsRevealConfig;
class CritterHeaderView;
class NewCharacterHandler;
class SkillDetailsPanel;
class SkillRouletteMotionView;
class SkillTooltip;
class SkillUnlockTooltip;

ENUM(SkillTooltipType, SkillInfo, SkillUnlock, All);

// A critter's row of skill buttons and what explains them. The template "CharacterSkillsView" has a header and answers
// with tooltips; "NewGameSkillsView" has a fixed panel instead.
class CharacterSkillsView final : public CharacterInfoBaseView {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	Ref<CharacterSkillButtonGridView> skillButtonGrid;
	Ref<SkillRouletteMotionView> skillRouletteMotionView;
	Ref<CharacterSkillsRevealConfig> revealConfig;
	Ref<SkillTooltip> skillPopupTooltip;
	Ref<SkillUnlockTooltip> skillUnlockTooltip;
	Ref<GenericButtonTooltip> genericButtonTooltip;
	// A template has one of these two.
	Ref<CritterHeaderView> header;
	Ref<SkillDetailsPanel> detailsPanel;

	IEventBinder<>& onSkillUnlockPressed() { return skillUnlockPressed; }
	IEventBinder<>& onTraitButtonPressed() { return traitButtonPressed; }

	// The panel. Without one, these do nothing.
	void Present(std::int32_t slot, std::int64_t cost, const Critter& critter);
	void HideSkillInfo();
	void HideTooltip();
	void SwitchSkillUnlockButton(bool pressable);
	// The tooltip's, or the panel's.
	Ref<UiButton> SkillUnlockButton(bool compact) const;

	// Tooltips, each above the button of its slot.
	void PresentSkillTooltip(std::int32_t slot, const Critter& critter);
	void PresentSkillUnlockTooltip(std::int32_t slot, const NewCharacterHandler& critter, std::int64_t cost);
	void PresentSkillLockedTooltip(std::int32_t slot, std::int32_t level);
	// Above the experience bar.
	void PresentGenericButtonTooltip(const GenericButtonArgs& args);
	// Whether that one is open. One that shrinks away no longer is.
	bool IsOpen(SkillTooltipType type) const;
	void HideSkillPopupTooltip(SkillTooltipType type = SkillTooltipType::All);
	// A press anywhere but on a tooltip or a skill closes the tooltips.
	void OnMouseClicked(const Vector3& position);

	void List(Members& m) override;
	void OnCreated() override;

private:
	// At most one is open.
	void Open(BaseTooltip& tooltip);
	Vector2 PlaceAbove(std::int32_t slot) const;

	Ref<UiButton> traitButton;
	Ref<BaseTooltip> openTooltip;
	BindableEvent<> skillUnlockPressed;
	BindableEvent<> traitButtonPressed;
};
