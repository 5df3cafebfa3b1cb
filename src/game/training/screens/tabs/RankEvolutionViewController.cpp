#include "game/training/screens/tabs/RankEvolutionViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/logging/AppLogger.h"
#include "game/roster/RosterService.h"
#include "game/rules/Defines.h"
#include "velmora/base/text/Format.h"

namespace critters {

void RankEvolutionViewController::Present(Critter critter) {
	BaseUpgradeViewController::Present(critter);
	view->Setup(critter, cost(), "rank_up_label");
	AppLogger::BreadCrumb("RankEvolutionViewController Present");
	FollowExperience([this] { OnCharacterUpdate(); });
}

void RankEvolutionViewController::Unbind() {
	BaseUpgradeViewController::Unbind();
	currentViewMode = ViewMode::Undefined;
	AppLogger::BreadCrumb("RankEvolutionViewController Unbind");
}

RankEvolutionViewController::ViewMode RankEvolutionViewController::fittingViewMode() const {
	if (selectedCharacter->rank() >= Defines::MaxCritterRank) return ViewMode::MaxRank;
	return selectedCharacter->level() < selectedCharacter->maxLevel() ? ViewMode::LowLevel : ViewMode::RankUpgrade;
}

std::int32_t RankEvolutionViewController::neededOfferings() const { return selectedCharacter->rank() + 1; }

std::int64_t RankEvolutionViewController::cost() const {
	return fittingViewMode() == ViewMode::MaxRank ? 0 : context.economy.RankUpCost(selectedCharacter->rank());
}

void RankEvolutionViewController::OnCharacterUpdate() {
	view->UpdateXpBar();
	const ViewMode mode = fittingViewMode();
	if (std::exchange(currentViewMode, mode) == mode) return;
	if (mode == ViewMode::LowLevel)
		view->SetupLowLevel();
	else if (mode == ViewMode::MaxRank)
		view->SetupMaxRank(*selectedCharacter);
	else
		view->SetupEvolution(
			selectedCharacter->maxLevel(), context.economy.MaxLevelPerRank(selectedCharacter->rank() + 1));
	AppLogger::BreadCrumb(Format("RankEvolutionViewController {0} ViewMode", mode));
}

bool RankEvolutionViewController::CanSelectOffering(const UpgradeOffering& offering) {
	const std::string& name = selectedCharacter->name();
	if (fittingViewMode() == ViewMode::MaxRank) return Refuse("critter_max_rank_label", {name});
	if (fittingViewMode() == ViewMode::LowLevel)
		return Refuse("critter_must_level_up_text", {name, std::to_string(selectedCharacter->maxLevel() + 1)});
	if (!IsSelected(offering) && placedCount() >= neededOfferings()) return false;
	return BaseUpgradeViewController::CanSelectOffering(offering);
}

void RankEvolutionViewController::Select(const UpgradeOffering& offering) {
	BaseUpgradeViewController::Select(offering);
	RefreshUpgradeButton();
	AppLogger::BreadCrumb(
		Format("RankEvolutionViewController Select Offering: {0} {1}", offering.consumable(), offering.name()));
}

void RankEvolutionViewController::RefreshUpgradeButton() {
	view->SetUpgradeButtonState(placedCount() == neededOfferings());
	AppLogger::BreadCrumb(Format("RankEvolutionViewController RefreshUpgradeButton {0}", placedCount()));
}

void RankEvolutionViewController::Upgrade() {
	if (placedCount() < neededOfferings()) {
		return AppLogger::Exception(
			InvalidOperationException("[Client] Attempting to rank up without sufficient offerings"));
	}
	if (!CanAfford(cost())) return;
	bool isNewEvolution = false;
	context.rosterService.UpgradeCharacterRank(selectedCharacter, placedOfferings(), isNewEvolution);
	upgradeCompleted.Set(isNewEvolution);
}

} // namespace critters
