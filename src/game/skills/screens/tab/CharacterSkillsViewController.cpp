/*
 * Connects the selected critter's skills to the button grid and, depending on the view type, to a
 * header with tooltips or to a details panel. Selecting a critter binds its events and fills the
 * grid; later changes redraw the grid and select the current slot again without opening a tooltip.
 * A pressed slot goes to SelectSkill, which explains the skill and records the slot, and the
 * unlock button acts on that record. A purchase runs as an animation or in a popup; selection is
 * ignored meanwhile, and both ways finish in OnPurchaseEnded.
 */
#include "game/skills/screens/tab/CharacterSkillsViewController.h"

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/data/IRemoteConfig.h"
#include "game/events/MouseClickedEvent.h"
#include "game/features/IUIStateWriter.h"
#include "game/requests/IBrokerReader.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/skills/CritterSkillSlotSystemRepository.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/skills/screens/tab/CritterHeaderView.h"
#include "game/skills/screens/tab/SkillDetailsPanel.h"
#include "game/skills/screens/tab/SkillPurchaseMotion.h"
#include "game/store/screens/OORPopupHelper.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "velmora/base/events/WhileAlive.h"

namespace critters {

CharacterSkillsViewController::CharacterSkillsViewController(std::shared_ptr<ICharacterSelectionHandler> selection,
	std::shared_ptr<MenuTabViewController> menuBar, Ref<CharacterSkillsView> view, CharacterSkillsViewType viewType,
	ViewControllerContext& context)
	: CharacterInfoBaseViewController(std::move(selection), context, view),
	  menuTabViewController(menuBar),
	  viewType(viewType) {
	// The critter's bindings form a part of their own, so they can be dropped at a change of
	// selection while the controller's other bindings stay.
	disposables.AddPart(characterDisposables);
}

void CharacterSkillsViewController::SetupView() {
	skillButtonGridViewController = Own(
		viewControllerFactory.Create<CharacterSkillButtonGridViewController>(view->skillButtonGrid));
	// Created after the grid's controller, which it receives as an argument.
	purchaseMotion = Own(resolver.Create<SkillPurchaseMotion>(view, skillButtonGridViewController));
	const auto& buttons = skillButtonGridViewController->skillButtons();
	for (std::uint8_t slot = 0; slot < buttons.size(); ++slot)
		disposables.Add(buttons[slot]->onSelect().Bind(this, [this, slot] { Set(slot); }));

	disposables.Add({
		view->onSkillUnlockPressed().Bind(this, &CharacterSkillsViewController::UnlockSelectedSkill),
		view->onTraitButtonPressed().Bind(this, &CharacterSkillsViewController::PresentAffinityPopup),
		purchaseMotion->onSkillRevealed().Bind(this, &CharacterSkillsViewController::UpdateView),
		purchaseMotion->onEnded().Bind(this, &CharacterSkillsViewController::OnPurchaseEnded),
		// Raised also when the selection becomes empty, in which case the rest of the view is not updated.
		selectedCharacterBinder().Bind(this,
			[this](const Critter&) {
				// Otherwise events from the previous critter would go on redrawing this view.
				characterDisposables.Dispose();
				view->HideSkillPopupTooltip();
			}),
	});
	if (IsInDefaultView()) SetupCompactView();
}

void CharacterSkillsViewController::SetupCompactView() {
	// The hand of a tutorial may be pointing at the open tooltip.
	const auto isCovered = [this] { return popupFactory.popupStack()->hasActivePopups(); };
	const auto onPress = [this, isCovered](const Vector3& position) {
		if (!isCovered()) view->OnMouseClicked(position);
	};
	const auto onTransition = [this, isCovered](TransitionType type) {
		using enum TransitionType;
		// Entering from the left or right keeps the tooltip while a popup is active, whereas
		// BossFight closes it in either case.
		const bool isNextWave = type == EnterLeft || type == EnterRight;
		if (type == BossFight || (isNextWave && !isCovered())) view->HideSkillPopupTooltip();
	};
	// The experience bar's button is used without a check, so the default view must have a header.
	disposables.Add({GetXpBarButton()->clicked().Bind(this, &CharacterSkillsViewController::OnClickXpButton),
		MouseClickedEvent::Bind(this, onPress),
		resolver.Reference<IGameplayReader>().onTransitionBinder().Bind(this, onTransition)});
}

void CharacterSkillsViewController::Enable() {
	CharacterInfoBaseViewController::Enable();
	// This concerns the details panel and does nothing in a view without one. The floating
	// tooltips are closed in Disable.
	if (view) view->HideTooltip();
}

void CharacterSkillsViewController::Disable() {
	CharacterInfoBaseViewController::Disable();
	if (view) view->HideSkillPopupTooltip();
}

void CharacterSkillsViewController::OnCharacterSelected(const Critter& critter) {
	BindSkills(critter);
	skillButtonGridViewController->SetupSkillButtons(critter);
	// The default view waits for a press before it explains a skill, while the other fills its
	// panel with the first slot at once.
	if (IsInDefaultView())
		BindHeader(critter);
	else
		SelectSkill(0, false);
}

void CharacterSkillsViewController::BindHeader(const Critter& critter) {
	CritterHeaderView* header = view->header.get();
	// Captures a plain pointer, because a shared one stored in the critter's own events would keep
	// the critter alive through itself.
	const auto redraw = [header, shown = critter.get()] { header->UpdateCritterInformation(*shown); };
	const auto onLevelChanged = [header, redraw](std::uint8_t) {
		header->LevelUpAnimation();
		redraw();
	};
	// The immediate call for maxXp draws the header for the new critter. The level is bound
	// without one, so that merely selecting a critter does not play the level-up animation.
	characterDisposables.Add({
		critter->currentLevel().Bind(header, onLevelChanged),
		critter->maxXp().BindAndInvoke(header, [redraw](std::int64_t) { redraw(); }),
		critter->currentXp().Bind(header, &CritterHeaderView::UpdateXpInformation),
		critter->powerScore().Bind(header, &CritterHeaderView::UpdatePower),
		critter->upgradeHints().canUpgradeRankBinder().BindAndInvoke(header, &CritterHeaderView::SetEvolutionAvailable),
	});
}

void CharacterSkillsViewController::BindSkills(const Critter& critter) {
	characterDisposables.Add(critter->currentLevel().Bind(this, [this](std::uint8_t) { UpdateView(); }));
	// An entry is null if the slot has no skill.
	for (const auto& skill : critter->skills()) {
		if (skill)
			characterDisposables.Add(skill->skillChanged().Bind(this, &CharacterSkillsViewController::UpdateView));
	}
}

// Opens no tooltip, since a skill may change while another screen covers the tab.
void CharacterSkillsViewController::UpdateView() {
	if (!view) return;
	skillButtonGridViewController->SetupSkillButtons(selectedCharacter());
	// In the default view this call ends at the levelUp test, so only the grid is refreshed. In
	// the other view it draws the panel again for the same slot.
	SelectSkill(value(), true);
}

void CharacterSkillsViewController::SelectSkill(std::uint8_t slot, bool levelUp) {
	const Critter critter = selectedCharacter();
	if (!critter || isPurchasing()) return;
	if (!IsInDefaultView())
		view->Present(slot, {GetSkillUnlockCost(slot), GetSkillUnlockLevel(slot)}, critter);
	else if (levelUp || slot >= critter->skills().size() || !PresentTooltip(slot, critter))
		return;

	// Recorded only after PresentTooltip, which compares the pressed slot with the previous one.
	// If slot 2 were recorded first, pressing it while slot 0 shows a tooltip of the same type
	// would close that tooltip instead of moving it.
	selectedSkill.Set(slot);
	if (const auto skill = SkillInSlot(*critter, slot)) uiStateCache.SetSelectedSkill(skill->sharedInformation());
}

bool CharacterSkillsViewController::PresentTooltip(std::uint8_t slot, const Critter& critter) {
	const auto skill = SkillInSlot(*critter, slot);
	// An empty slot has nothing to explain but still becomes the selected one.
	if (!skill) return true;
	// The type is the tooltip this skill would use now. After a purchase it changes from
	// SkillUnlock to SkillInfo, so selecting the same slot again opens the new explanation.
	const auto type = skill->isPurchased() ? SkillTooltipType::SkillInfo : SkillTooltipType::SkillUnlock;
	if (slot == value() && view->IsOpen(type)) {
		view->HideSkillPopupTooltip(type);
		return false;
	}

	if (skill->isPurchased()) {
		view->PresentSkillTooltip(slot, critter);
	} else if (skill->availableForPurchase()) {
		view->PresentSkillUnlockTooltip(slot, *critter, GetSkillUnlockCost(slot));
	} else if (skill->state() == SkillInstanceState::Locked) {
		view->PresentSkillLockedTooltip(slot, GetSkillUnlockLevel(slot));
	}
	return true;
}

std::int64_t CharacterSkillsViewController::GetSkillUnlockCost(std::int32_t slot) const {
	// Until the free skill has been taken, the cost is 0 for every slot, not just the first.
	if (!resolver.Reference<ITutorialReader>().freeSkillPurchased()) return 0;
	return resolver.Reference<Economy>().SkillUnlockCost(slot);
}

std::int32_t CharacterSkillsViewController::GetSkillUnlockLevel(std::int32_t slot) const {
	// The repository counts levels from 0 and the result counts from 1, so a stored 4 becomes 5.
	return resolver.Reference<CritterSkillSlotSystemRepository>().GetLevelToUnlockSkill(slot) + 1;
}

// Covers both ways of purchasing: the flag stands for the popup, and the motion reports its own
// state.
bool CharacterSkillsViewController::isPurchasing() const { return isUnlockPopupOpen || purchaseMotion->isPlaying(); }

void CharacterSkillsViewController::UnlockSelectedSkill() {
	const Critter critter = selectedCharacter();
	const std::uint8_t slot = value();
	const auto skill = critter ? SkillInSlot(*critter, slot) : nullptr;
	// Prevents a double tap from paying twice.
	if (!skill || !skill->availableForPurchase() || isPurchasing()) return;
	// The cost is worked out again at the press, not taken from what the tooltip or panel
	// displays.
	if (!resolver.Reference<IBrokerReader>().Has(ItemType::SoftCurrency, GetSkillUnlockCost(slot)))
		return OORPopupHelper::Show(popupFactory, ItemType::SoftCurrency, PopupShowBehavior::HideAll);

	// Only OnPurchaseEnded enables the panel's button again, so each way of purchasing has to
	// reach it.
	view->SwitchSkillUnlockButton(false);
	view->HideSkillInfo();
	if (remoteConfig.featureFlags().newSkillUnlockMotion)
		purchaseMotion->Play(critter, slot);
	else
		OldSkillUnlock(critter, slot);
}

void CharacterSkillsViewController::OldSkillUnlock(const Critter& critter, std::uint8_t slot) {
	isUnlockPopupOpen = true;
	disposables.Add(popupFactory.CreateSkillUnlockPopup(critter, slot)->onDismissComplete().Bind(this, [this, slot] {
		// Cleared before OnPurchaseEnded, whose call to SelectSkill would otherwise return early
		// because a purchase still seems to be running.
		isUnlockPopupOpen = false;
		OnPurchaseEnded(slot);
	}));
}

void CharacterSkillsViewController::OnPurchaseEnded(std::uint8_t slot) {
	// The popup or motion may end when the view no longer exists.
	if (!view) return;
	view->SwitchSkillUnlockButton(true);
	const Critter critter = selectedCharacter();
	const auto skill = critter ? SkillInSlot(*critter, slot) : nullptr;
	// Nothing is selected if the skill was not purchased or the tab has been disabled in the
	// meantime; the button is enabled again in both cases.
	if (skill && skill->isPurchased() && enabled()) SelectSkill(slot, false);
}

void CharacterSkillsViewController::PresentAffinityPopup() { popupFactory.CreateTraitAffinityPopup(); }

void CharacterSkillsViewController::OnClickXpButton() {
	const Critter critter = selectedCharacter();
	if (!critter || !uiStateCache.crittersRemovalEnabled().value()) return;
	// At the maximum level the button offers a rank instead: level 9 of 9 leads to the Rank tab, 8
	// of 9 to the Level tab. The callback keeps this value, so the tab it opens matches the label
	// shown, even if the level changes while the tooltip is open.
	const bool isRankUp = critter->level() == critter->maxLevel();
	view->PresentGenericButtonTooltip({.textKey = isRankUp ? "evolve_label" : "level_up_label",
		.onButtonClicked = WhileAlive(this, [this, isRankUp] { OpenTrainTab(isRankUp); }),
		.buttonStyle = isRankUp ? UIButtonStyle::Green : UIButtonStyle::Blue});
}

void CharacterSkillsViewController::OpenTrainTab(bool isRankUp) {
	// Empty if there is no menu bar, as on the new-game screen, or if it has been destroyed.
	const auto menuBar = menuTabViewController.lock();
	if (!menuBar) return;
	// Set before the tab is selected, so that the arguments are in place when it opens.
	uiStateCache.SetUpgradeTabArguments(
		{.autoSelectCharacter = true, .targetTab = isRankUp ? UpgradeTab::Rank : UpgradeTab::Level});
	menuBar->SelectTab(MenuTabType::Train);
}

Ref<UiButton> CharacterSkillsViewController::GetSkillButton(std::int32_t slot) const {
	// The result is null if the grid has no button for the slot, so callers must check it.
	const auto button = skillButtonGridViewController->FindButton(slot);
	return button ? button->selectionButton : nullptr;
}

Ref<UiButton> CharacterSkillsViewController::GetXpBarButton() const {
	return view->header ? view->header->xpContainerButton : nullptr;
}

} // namespace critters
