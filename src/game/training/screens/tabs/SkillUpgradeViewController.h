#pragma once

#include "game/roster/RosterService.h"
#include "game/training/screens/tabs/BaseUpgradeViewController.h"
#include "game/training/screens/tabs/SkillUpgradeView.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class LoadOverlayViewController;

// The skill tab, on which each sacrificed critter of the same species raises a random skill by one rank. The backend
// draws the skill, so the tab waits for its answer.
class SkillUpgradeViewController final : public BaseUpgradeViewController {
public:
	using Upgrades = std::shared_ptr<const std::vector<UpgradedSkill>>;

	SkillUpgradeViewController(Ref<SkillUpgradeView> view, UpgradeTabContext context,
		LoadOverlayViewController& loadOverlay, CancellationToken disposeToken)
		: BaseUpgradeViewController(view, std::move(context)),
		  view(view),
		  loadOverlay(loadOverlay),
		  disposeToken(std::move(disposeToken)) {}

	// Raised with the upgraded skills, ordered by slot.
	IEventBinder<Upgrades>& onUpgradeCompleted() { return upgradeCompleted; }

	void Present(Critter critter) override;
	void Unbind() override;
	bool CanSelectOffering(const UpgradeOffering& offering) override;
	void Select(const UpgradeOffering& offering) override;

private:
	static constexpr std::int32_t NoSkill = -1;

	void EvaluateUpgradeableSkills();
	// Selecting the skill that is shown closes its tooltip.
	void SetSelectedSkill(std::int32_t skillIndex);
	void Upgrade() override;
	Task<> UpgradeSkillAsync(CancellationToken cancellation);
	std::int64_t currentCost() const;

	const Ref<SkillUpgradeView> view;
	LoadOverlayViewController& loadOverlay;
	const CancellationToken disposeToken;
	bool requesting = false;
	std::int32_t maxSkillUpgrades = 0;
	std::int32_t presentedSkillIndex = NoSkill;
	BindableEvent<Upgrades> upgradeCompleted;
};

} // namespace critters
