#include "game/training/screens/tabs/SkillUpgradeViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/logging/AppLogger.h"
#include "game/roster/screens/LearnSkillHint.h"
#include "game/rules/Defines.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "velmora/base/ScopeExit.h"

namespace critters {

namespace {

constexpr double RequestTimeoutSeconds = 10;

} // namespace

void SkillUpgradeViewController::Present(Critter critter) {
	AppLogger::BreadCrumb("SkillUpgradeViewController Present");
	BaseUpgradeViewController::Present(critter);
	bindings.Add({view->onSkillSelected().Bind(this, &SkillUpgradeViewController::SetSelectedSkill),
		view->skillTooltip->onClose().Bind(this, [this] { SetSelectedSkill(NoSkill); })});
	view->Setup(critter, 0, "skill_up_label");
	EvaluateUpgradeableSkills();
	view->SetAvailableCritters(1);
}

void SkillUpgradeViewController::Unbind() {
	AppLogger::BreadCrumb("SkillUpgradeViewController Unbind");
	BaseUpgradeViewController::Unbind();
	if (view && presentedSkillIndex != NoSkill) SetSelectedSkill(NoSkill);
}

void SkillUpgradeViewController::EvaluateUpgradeableSkills() {
	maxSkillUpgrades = 0;
	for (const auto& skill : selectedCharacter->skills()) {
		if (skill && skill->isPurchased()) maxSkillUpgrades += std::max(0, Defines::MaxSkillRank - skill->skillRank());
	}
	view->SetupSkillUpgrade(maxSkillUpgrades);
}

void SkillUpgradeViewController::SetSelectedSkill(std::int32_t skillIndex) {
	if (skillIndex != NoSkill && !selectedCharacter->skills()[skillIndex]->isPurchased()) {
		Refuse(LearnSkillHintKey(*selectedCharacter, context.rosterCache));
		return;
	}
	presentedSkillIndex = skillIndex == presentedSkillIndex ? NoSkill : skillIndex;
	if (presentedSkillIndex == NoSkill)
		view->DeselectSkills();
	else
		view->SelectSkill(presentedSkillIndex);
}

bool SkillUpgradeViewController::CanSelectOffering(const UpgradeOffering& offering) {
	const std::size_t openSlots = std::min(offerings.size(), static_cast<std::size_t>(maxSkillUpgrades));
	if (!IsSelected(offering) && firstEmptySlot() >= openSlots) return false;
	return BaseUpgradeViewController::CanSelectOffering(offering);
}

void SkillUpgradeViewController::Select(const UpgradeOffering& offering) {
	BaseUpgradeViewController::Select(offering);
	view->SetButtonCost(currentCost());
	// Closes the tooltip, which covers the slots.
	if (presentedSkillIndex != NoSkill) SetSelectedSkill(NoSkill);
}

std::int64_t SkillUpgradeViewController::currentCost() const {
	return std::int64_t{context.economy.SkillUpCost(selectedCharacter->rarity())} * placedCount();
}

void SkillUpgradeViewController::Upgrade() {
	if (!requesting && placedCount() > 0 && CanAfford(currentCost())) UpgradeSkillAsync(disposeToken).Forget();
}

Task<> SkillUpgradeViewController::UpgradeSkillAsync(CancellationToken cancellation) {
	requesting = true;
	const Token operation = loadOverlay.AddOperation(TimeSpan::FromSeconds(RequestTimeoutSeconds));
	const ScopeExit finish([&] {
		operation->Dispose();
		requesting = false;
	});
	auto upgrades = co_await context.rosterService.UpgradeCharacterSkills(
		selectedCharacter, placedOfferings(), cancellation);
	upgradeCompleted.Set(std::make_shared<const std::vector<UpgradedSkill>>(std::move(upgrades)));
}

} // namespace critters
