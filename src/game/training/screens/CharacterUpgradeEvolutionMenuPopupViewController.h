#pragma once

#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupView.h"
#include "game/training/screens/tabs/LevelUpgradeViewController.h"
#include "game/training/screens/tabs/SkillUpgradeViewController.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class CharacterUpgradeGridHandler;
class IUIStateWriter;
class RankEvolutionViewController;

// The training popup. The player first picks a critter from the grid (selection mode), then offers it other critters
// and consumables in one of three tabs. The tabs have the rules and make the requests; this switches between them,
// opens the popup with the result, and returns to selection mode.
class CharacterUpgradeEvolutionMenuPopupViewController final
	: public AnimatedPopupViewController<CharacterUpgradeEvolutionMenuPopupView> {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// The critter counts only when the UI state asks to open on it.
	CharacterUpgradeEvolutionMenuPopupViewController(Critter selectedCharacter, ViewControllerContext& context);

	// Null in selection mode.
	const Critter& selectedCharacter() const { return selectedCharacter_; }

	// For tutorials. They find only cells that the grid has built, and are null otherwise.
	Ref<IClickable> GetEvolutionTabButton() const;
	Ref<IClickable> GetFirstEvolvableCharacterCard(std::int32_t maxRank) const;
	Ref<IClickable> GetCardOf(const Critter& critter) const;
	// The first of the highest rank.
	std::pair<Critter, Ref<IClickable>> GetCharacterToUpgradeXp() const;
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
	UpgradeTab presentedTab = UpgradeTab::Undefined; // whose panel is shown
	UpgradeTab lastPresentedTab = UpgradeTab::Level; // which the player chose; it outlasts selection mode
	OrderingMode orderingMode = OrderingMode::Rank;
};
