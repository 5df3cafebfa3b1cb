/*
 * Explains skill slots in one of two ways: in a fixed details panel, or in tooltips placed above
 * the slot's button. The member openTooltip holds the single tooltip that counts as open. Each
 * presentation of a tooltip goes through Open, which hides a different one first, and a tooltip
 * that closes by itself reports back to the same hiding method. Presses on the unlock and trait
 * buttons are only passed on as events for an owner to handle.
 */
#include "game/skills/screens/tab/CharacterSkillsView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/skills/screens/tab/CharacterSkillsRevealConfig.h"
#include "game/skills/screens/tab/CritterHeaderView.h"
#include "game/skills/screens/tab/SkillDetailsPanel.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/skills/screens/tooltips/SkillUnlockTooltip.h"
#include "game/skills/screens/unlock/SkillRouletteMotionView.h"
#include "game/ui/tooltips/TooltipPosition.h"
#include "velmora/engine/Log.h"

namespace critters {

void CharacterSkillsView::List(Members& m) {
	CharacterInfoBaseView::List(m);
	m("skillButtonGrid", skillButtonGrid)("skillRouletteMotionView", skillRouletteMotionView);
	m("skillPopupTooltip", skillPopupTooltip)("skillUnlockTooltip", skillUnlockTooltip);
	m("genericButtonTooltip", genericButtonTooltip).Optional("revealConfig", revealConfig);
	m.Optional("header", header).Optional("detailsPanel", detailsPanel).Optional("traitButton", traitButton);
}

void CharacterSkillsView::OnCreated() {
	CharacterInfoBaseView::OnCreated();
	// An assigned config comes first, then one found through the object, then a new one with the
	// default times. The member is therefore set once this method has run.
	if (!revealConfig) revealConfig = object().Find<CharacterSkillsRevealConfig>();
	if (!revealConfig) {
		revealConfig = &object().Add<CharacterSkillsRevealConfig>();
		Log::Information(
			"[CharacterSkillsView] Auto-created CharacterSkillsRevealConfig component on " + object().name());
	}

	// Shared by the buttons in the tooltip and the panel. The tooltip is closed before the event
	// is raised, so handlers already find none open.
	const auto unlock = [this] {
		HideSkillPopupTooltip();
		skillUnlockPressed.Trigger();
	};
	skillUnlockTooltip->AddCallback(unlock);
	if (detailsPanel) detailsPanel->skillUnlockButton->clicked().Bind(this, unlock);
	if (traitButton) traitButton->clicked().Bind(this, [this] { traitButtonPressed.Trigger(); });
	for (BaseTooltip* tooltip : std::initializer_list<BaseTooltip*>{
			 skillPopupTooltip.get(), skillUnlockTooltip.get(), genericButtonTooltip.get()})
		tooltip->onClose().Bind(this, [this] { HideSkillPopupTooltip(); });
}

void CharacterSkillsView::Present(std::int32_t slot, const SkillOffer& offer, const Critter& critter) {
	const auto skill = critter ? SkillInSlot(*critter, slot) : nullptr;
	// A missing critter or an empty slot clears the panel instead of leaving the previous skill in
	// it.
	if (!detailsPanel || !skill) return HideSkillInfo();
	detailsPanel->Present(offer, critter, skill);
	// Settles the grid's layout before PointAt uses the slot's button as its target.
	skillButtonGrid->object().transform().rectangle()->SettleNow();
	detailsPanel->PointAt(skillButtonGrid->skillButtons.at(slot)->object());
}

void CharacterSkillsView::HideSkillInfo() {
	if (detailsPanel) detailsPanel->HideSkillInfo();
}

void CharacterSkillsView::HideTooltip() {
	if (detailsPanel) detailsPanel->HideTooltip();
}

void CharacterSkillsView::SwitchSkillUnlockButton(bool pressable) {
	if (detailsPanel) detailsPanel->skillUnlockButton->SetInteractable(pressable);
}

Ref<UiButton> CharacterSkillsView::SkillUnlockButton(bool compact) const {
	// Asking for the panel's button requires a view with a panel; this is not checked here.
	return compact ? skillUnlockTooltip->skillUnlockButton : detailsPanel->skillUnlockButton;
}

Vector2 CharacterSkillsView::PlaceAbove(std::int32_t slot) const {
	return skillButtonGrid->skillButtons.at(slot)->tooltipPosition();
}

void CharacterSkillsView::PresentSkillTooltip(std::int32_t slot, const Critter& critter) {
	Open(*skillPopupTooltip);
	skillPopupTooltip->Present(SkillInSlot(*critter, slot), critter, PlaceAbove(slot));
}

void CharacterSkillsView::PresentSkillUnlockTooltip(
	std::int32_t slot, const NewCharacterHandler& critter, std::int64_t cost) {
	Open(*skillUnlockTooltip);
	skillUnlockTooltip->PresentSkillUnlockTooltip(PlaceAbove(slot), critter, cost);
}

void CharacterSkillsView::PresentSkillLockedTooltip(std::int32_t slot, std::int32_t level) {
	Open(*skillUnlockTooltip);
	skillUnlockTooltip->PresentSkillLockedTooltip(PlaceAbove(slot), level);
}

void CharacterSkillsView::PresentGenericButtonTooltip(const GenericButtonArgs& args) {
	Open(*genericButtonTooltip);
	// Requires a header, because the tooltip is placed by its experience bar.
	genericButtonTooltip->PresentGenericButtonTooltip(
		TooltipPositionAbove(*header->xpContainerButton->rectangle()), args);
}

void CharacterSkillsView::Open(BaseTooltip& tooltip) {
	// The same tooltip is not hidden when it moves to another slot: going from one purchased skill
	// to the next only gives it new content and a new position.
	if (openTooltip.get() != &tooltip) HideSkillPopupTooltip();
	openTooltip = &tooltip;
}

bool CharacterSkillsView::IsOpen(SkillTooltipType type) const {
	if (type == SkillTooltipType::All) return static_cast<bool>(openTooltip);
	// A locked skill counts as SkillUnlock, since its required level is shown in the same tooltip
	// as the offer. The generic button tooltip is matched only by All.
	return type == SkillTooltipType::SkillInfo ? openTooltip == skillPopupTooltip : openTooltip == skillUnlockTooltip;
}

void CharacterSkillsView::HideSkillPopupTooltip(SkillTooltipType type) {
	// The member is emptied before Hide runs, so a close event raised by Hide finds nothing open
	// and does not hide the tooltip a second time.
	if (IsOpen(type)) std::exchange(openTooltip, nullptr)->Hide();
}

void CharacterSkillsView::OnMouseClicked(const Vector3& position) {
	if (!openTooltip || openTooltip->body->ContainsScreenPoint(position.flat())) return;
	const auto isPressed = [&](const auto& button) {
		return button->selectionButton->rectangle()->ContainsScreenPoint(position.flat());
	};
	// Presses on skill buttons are left to their select handlers. If the tooltip were closed here
	// first, the controller would find none open and show it again, so a second press on a slot
	// could not close it.
	if (std::ranges::none_of(skillButtonGrid->skillButtons, isPressed)) HideSkillPopupTooltip();
}

} // namespace critters
