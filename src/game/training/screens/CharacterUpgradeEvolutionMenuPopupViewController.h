#pragma once

#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupView.h"
#include "game/training/screens/tabs/LevelUpgradeViewController.h"
#include "game/training/screens/tabs/SkillUpgradeViewController.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class CharacterUpgradeGridHandler;
class IUIStateWriter;
class RankEvolutionViewController;

// Runs the training popup. The player first selects a critter from the grid (selection mode), and then offers it other
// critters and consumables on one of three tabs. The tabs validate and send the requests. This class switches between
// them, shows the result, and returns to selection mode.
class CharacterUpgradeEvolutionMenuPopupViewController final
	: public AnimatedPopupViewController<CharacterUpgradeEvolutionMenuPopupView> {
public:
	NAMED(CharacterUpgradeEvolutionMenuPopupViewController);
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// The critter is used only if the UI state asks to open the popup with a selection.
	CharacterUpgradeEvolutionMenuPopupViewController(Critter selectedCharacter, ViewControllerContext& context);

	// Null in selection mode.
	const Critter& selectedCharacter() const { return selectedCharacter_; }

	// The elements that tutorials highlight; null when the grid has not created them.
	Ref<IClickable> GetEvolutionTabButton() const;
	Ref<IClickable> GetFirstEvolvableCharacterCard(std::int32_t maxRank) const;
	Ref<IClickable> GetCardOf(const Critter& critter) const;
	// The first critter of the highest rank.
	std::pair<Critter, Ref<IClickable>> GetCharacterToUpgradeXp() const;
	// Counted from the least valuable one, so that lessons spare what is rare.
	Ref<IClickable> GetConsumableCard(std::int32_t index) const;
	Ref<IClickable> GetUpgradeButton() const;

private:
	Task<> PreLoad(CancellationToken cancellation) override;
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> OnClose(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return SoftCurrencyOnly; }

	void CreateTabs();
	void BindView();
	BaseUpgradeViewController& ControllerOf(UpgradeTab tab) const;
	void PresentTab(UpgradeTab tab);
	void OnTargetCharacterSelected(const Critter& critter);
	void SelectCharacter(Critter critter);
	void UnselectCharacter();
	void NextOrderingMode();
	void EvaluateNotifications();

	void OnRankUpgraded(bool isNewEvolution);
	void OnLevelUpgraded(const LevelUpgradeViewController::Result& result);
	void OnSkillUpgraded(const SkillUpgradeViewController::Upgrades& upgrades);
	void FinishUpgrade();

	RosterService& rosterService;
	IRosterReader& rosterCache;
	IUIStateWriter& uiStateCache;
	const std::shared_ptr<UpgradeOfferings> offerings = std::make_shared<UpgradeOfferings>();
	std::shared_ptr<CharacterUpgradeGridHandler> gridHandler;
	std::shared_ptr<RankEvolutionViewController> rankUpgradeViewController;
	std::shared_ptr<LevelUpgradeViewController> levelUpgradeViewController;
	std::shared_ptr<SkillUpgradeViewController> skillUpgradeViewController;
	Critter selectedCharacter_;
	Disposables characterDisposables;
	UpgradeTab presentedTab = UpgradeTab::Undefined; // the tab whose panel is shown
	UpgradeTab lastPresentedTab = UpgradeTab::Level; // the player's last choice, which selection mode keeps
	OrderingMode orderingMode = OrderingMode::Rank;
};

} // namespace critters
