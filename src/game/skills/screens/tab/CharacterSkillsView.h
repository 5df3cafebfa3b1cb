#pragma once

#include "game/critters/screens/information/CharacterInfoBaseView.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridView.h"
#include "game/ui/tooltips/GenericButtonTooltip.h"

namespace critters {

class CharacterSkillsRevealConfig;
class CritterHeaderView;
class NewCharacterHandler;
class SkillDetailsPanel;
class SkillRouletteMotionView;
class SkillTooltip;
class SkillUnlockTooltip;
struct SkillOffer;

ENUM(SkillTooltipType, SkillInfo, SkillUnlock, All);

// A critter's skill buttons with their explanations. The template "CharacterSkillsView" has a header and uses tooltips;
// "NewGameSkillsView" has a fixed panel instead.
class CharacterSkillsView final : public CharacterInfoBaseView {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	Ref<CharacterSkillButtonGridView> skillButtonGrid;
	Ref<SkillRouletteMotionView> skillRouletteMotionView;
	Ref<CharacterSkillsRevealConfig> revealConfig;
	Ref<SkillTooltip> skillPopupTooltip;
	Ref<SkillUnlockTooltip> skillUnlockTooltip;
	Ref<GenericButtonTooltip> genericButtonTooltip;
	// Each template has one of these two.
	Ref<CritterHeaderView> header;
	Ref<SkillDetailsPanel> detailsPanel;

	IEventBinder<>& onSkillUnlockPressed() { return skillUnlockPressed; }
	IEventBinder<>& onTraitButtonPressed() { return traitButtonPressed; }

	// For the panel. They do nothing if there is none.
	void Present(std::int32_t slot, const SkillOffer& offer, const Critter& critter);
	void HideSkillInfo();
	void HideTooltip();
	void SwitchSkillUnlockButton(bool pressable);
	// The button in the tooltip if compact is true, otherwise the one in the panel.
	Ref<UiButton> SkillUnlockButton(bool compact) const;

	// For the tooltips, which appear above the button of the slot.
	void PresentSkillTooltip(std::int32_t slot, const Critter& critter);
	void PresentSkillUnlockTooltip(std::int32_t slot, const NewCharacterHandler& critter, std::int64_t cost);
	void PresentSkillLockedTooltip(std::int32_t slot, std::int32_t level);
	// Shown above the experience bar.
	void PresentGenericButtonTooltip(const GenericButtonArgs& args);
	// False also during the closing animation.
	bool IsOpen(SkillTooltipType type) const;
	void HideSkillPopupTooltip(SkillTooltipType type = SkillTooltipType::All);
	// Closes the tooltips if the press is neither on a tooltip nor on a skill.
	void OnMouseClicked(const Vector3& position);

	void List(Members& m) override;
	void OnCreated() override;

private:
	// Closes the other tooltip first.
	void Open(BaseTooltip& tooltip);
	Vector2 PlaceAbove(std::int32_t slot) const;

	Ref<UiButton> traitButton;
	Ref<BaseTooltip> openTooltip;
	BindableEvent<> skillUnlockPressed;
	BindableEvent<> traitButtonPressed;
};

} // namespace critters
