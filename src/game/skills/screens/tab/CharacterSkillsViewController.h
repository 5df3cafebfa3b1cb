#pragma once

#include "game/critters/screens/information/CharacterInfoBaseViewController.h"
#include "game/skills/screens/tab/CharacterSkillsView.h"
#include "game/skills/screens/tab/ISkillSelectionHandler.h"
#include "game/ui/controllers/ViewControllerFactory.h"

class CharacterSkillButtonGridViewController;
class IUIStateWriter;
class SkillPurchaseMotion;

// The skills tab: shows the selected critter's skills, explains the one that is pressed, sells those that are up for
// purchase, and leads from the experience bar to training.
class CharacterSkillsViewController final : public CharacterInfoBaseViewController<CharacterSkillsView>,
											public ISkillSelectionHandler {
public:
	// The first-run screen has no menu bar, and brings its own view.
	CharacterSkillsViewController(std::shared_ptr<ICharacterSelectionHandler> selection,
		std::shared_ptr<MenuTabViewController> menuBar, Ref<CharacterSkillsView> view, CharacterSkillsViewType viewType,
		ViewControllerContext& context);

	// In place of Load, for a view that was given.
	void Setup() { ForceInitialize(disposeToken()); }
	void Enable() override;
	void Disable() override;
	bool IsInDefaultView() const { return viewType == CharacterSkillsViewType::Default; }

	// It stays when another critter is selected.
	IEventBinder<std::uint8_t>& selectedSkillBinder() override { return selectedSkill; }
	void Set(std::uint8_t slot) override { SelectSkill(slot, false); }
	// After a level-up it opens no tooltip. Nothing happens while a purchase is being revealed.
	void SelectSkill(std::uint8_t slot, bool levelUp);

	void UnlockSelectedSkill();
	// The first skill of the game is free.
	std::int64_t GetSkillUnlockCost(std::int32_t slot) const;
	void PresentAffinityPopup();
	void OpenTrainTab(bool isRankUp);

	// What lessons point at.
	Ref<UiButton> GetSkillButton(std::int32_t slot) const;
	Ref<UiButton> GetSkillUnlockButton() const { return view->SkillUnlockButton(IsInDefaultView()); }
	Ref<UiButton> GetXpBarButton() const;
	Ref<UiButton> GetTooltipButton() const { return view->genericButtonTooltip->button; }

private:
	void SetupView() override;
	void SetupCompactView();
	void OnCharacterSelected(const Critter& critter) override;
	void BindHeader(const Critter& critter);
	void BindSkills(const Critter& critter);
	void UpdateView();
	// False when the press only closed the slot's tooltip.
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
