#pragma once

#include "game/critters/screens/information/CharacterInfoBaseViewController.h"
#include "game/skills/screens/tab/CharacterSkillsView.h"
#include "game/skills/screens/tab/ISkillSelectionHandler.h"
#include "game/ui/controllers/ViewControllerFactory.h"

namespace critters {

class CharacterSkillButtonGridViewController;
class IUIStateWriter;
class SkillPurchaseMotion;

// The skills tab. It shows the selected critter's skills, explains the one that is pressed, and lets the player
// purchase available ones. The experience bar leads to the training screen.
class CharacterSkillsViewController final : public CharacterInfoBaseViewController<CharacterSkillsView>,
											public ISkillSelectionHandler {
public:
	// The new-game screen provides its own view and has no menu bar.
	CharacterSkillsViewController(std::shared_ptr<ICharacterSelectionHandler> selection,
		std::shared_ptr<MenuTabViewController> menuBar, Ref<CharacterSkillsView> view, CharacterSkillsViewType viewType,
		ViewControllerContext& context);

	// Replaces Load if a view was passed to the constructor.
	void Setup() { ForceInitialize(disposeToken()); }
	void Enable() override;
	void Disable() override;
	bool IsInDefaultView() const { return viewType == CharacterSkillsViewType::Default; }

	// Does not change when another critter is selected.
	IEventBinder<std::uint8_t>& selectedSkillBinder() override { return selectedSkill; }
	void Set(std::uint8_t slot) override { SelectSkill(slot, false); }
	// With levelUp, no tooltip is opened. Does nothing while a purchase is being animated.
	void SelectSkill(std::uint8_t slot, bool levelUp);

	void UnlockSelectedSkill();
	// The first skill of the game is free.
	std::int64_t GetSkillUnlockCost(std::int32_t slot) const;
	std::int32_t GetSkillUnlockLevel(std::int32_t slot) const;
	void PresentAffinityPopup();
	void OpenTrainTab(bool isRankUp);

	// For tutorials, which point at these elements.
	Ref<UiButton> GetSkillButton(std::int32_t slot) const;
	Ref<UiButton> GetSkillUnlockButton() const { return view->SkillUnlockButton(IsInDefaultView()); }
	Ref<UiButton> GetXpBarButton() const;
	Ref<UiButton> GetTooltipButton() const { return view->genericButtonTooltip->button; }
	void HideTooltip() { view->HideSkillPopupTooltip(); }

private:
	void SetupView() override;
	void SetupCompactView();
	void OnCharacterSelected(const Critter& critter) override;
	void BindHeader(const Critter& critter);
	void BindSkills(const Critter& critter);
	void UpdateView();
	// Returns false if the press has only closed the slot's tooltip.
	bool PresentTooltip(std::uint8_t slot, const Critter& critter);
	bool isPurchasing() const;
	void OldSkillUnlock(const Critter& critter, std::uint8_t slot);
	void OnPurchaseEnded(std::uint8_t slot);
	void OnClickXpButton();

	IUIStateWriter& uiStateCache = Inject();
	const std::weak_ptr<MenuTabViewController> menuTabViewController;
	const CharacterSkillsViewType viewType;
	std::shared_ptr<CharacterSkillButtonGridViewController> skillButtonGridViewController;
	std::shared_ptr<SkillPurchaseMotion> purchaseMotion;
	bool isUnlockPopupOpen = false;
	Disposables characterDisposables; // the bindings to the selected critter and its skills
	BindableEvent<std::uint8_t> selectedSkill;
};

} // namespace critters
